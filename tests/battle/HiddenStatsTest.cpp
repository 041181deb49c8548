/*
 * Checks how effects get from records to units: through a unit's stats, a shot that hits, or a
 * weapon skill. To see this without the game's behaviours, the fixture puts up a registry with one
 * entry, Haste, whose work shows in the speed of its unit. Most tests spawn a tank with chosen
 * records through kettlebug, set it up or hit it more than once, and check that nothing was added
 * twice.
 */
#include "battle/attacks/BaseAttack.h"
#include "BattleTest.h"

namespace {

// Faster by its amount, for as long as its unit lives.
class Haste : public BaseHiddenStats {
  DESCRIBED(Haste)
  void Initialize(HiddenStatsRef effect, BaseCharacter& unit) override {
    // The base goes first, because owner and hiddenStats are used right after it.
    BaseHiddenStats::Initialize(std::move(effect), unit);
    // Assignment runs from right to left: share takes the amount, then the speed grows by share.
    // Keeping it lets the end take off just what was added.
    owner->moveSpeed += share = hiddenStats->amount;
  }
  // Share becomes 0 as it is taken off, so a second end changes nothing.
  void OnEndHiddenStats() override { owner->moveSpeed -= std::exchange(share, 0); }
  // Counts how often the effect is triggered, apart from the speed, which changes at Initialize.
  // Thus a test can tell putting on from triggering.
  void OnActionHiddenStats() override { ++currentCount; }
  float share = 0;
};
DESCRIBE(Haste, BaseHiddenStats)

HiddenStatsRef record(EHiddenSkill kind, float amount = 0, bool isBulletBuff = false) {
  return std::make_shared<const HiddenStats>(HiddenStats{
      .isInGame = true, .isBulletBuff = isBulletBuff, .hiddenType = kind, .amount = amount, .conditionRate = 1});
}

class HiddenStatsTest : public BattleTest {
 protected:
  // The registry knows the behaviour of a single kind of effect.
  HiddenStatsTest() {
    // The base class has already loaded the game's registry, and this one is made after it for the
    // tests to use. The object is shown again once the entry has its record and the manager its
    // list.
    engine::Object& object = engine::World::create("HiddenStats");
    object.hide();
    Haste& entry = object.add<Haste>();
    entry.hiddenStats = record(EHiddenSkill::Speed);
    object.add<HiddenStatsManager>().ListHiddenStats = {&entry};
    object.show();
  }
  static BaseTank& kettlebug(HiddenStatsMap effects) {
    const auto stats = plainStats();
    stats->DicHiddenStats = std::move(effects);
    return spawn({.type = {RES_type::Char_Player, 0}, .stats = stats});
  }
};

TEST_F(HiddenStatsTest, EachRecordActsOnceHoweverOftenItsUnitIsSetUp) {
  BaseTank& tank = kettlebug({{EHiddenSkill::Speed, {record(EHiddenSkill::Speed, 3), record(EHiddenSkill::Speed, 2)}},
                              {EHiddenSkill::Heal, {record(EHiddenSkill::Heal)}}});
  // Both records act, 3 and 2 on top of a speed of 20. Setting the tank up again must give 25 once
  // more, not 30, with two behaviours on it and not four.
  EXPECT_FLOAT_EQ(tank.moveSpeed, 25);
  EXPECT_EQ(tank.DicBaseHiddenStats.at(EHiddenSkill::Speed).size(), 1u);  // the first record's can be triggered
  EXPECT_TRUE(tank.DicBaseHiddenStats.at(EHiddenSkill::Heal).empty());    // nobody knows how
  tank.Respawn();
  frames(1);
  EXPECT_FLOAT_EQ(tank.moveSpeed, 25);
  EXPECT_EQ(tank.ContainHiddenStats->all<Haste>().size(), 2u);
}

TEST_F(HiddenStatsTest, ShotsCarryTheirEffectsToTheTarget) {
  BaseTank& tank = kettlebug({{EHiddenSkill::KillEnemyRate, {record(EHiddenSkill::KillEnemyRate, 0, true)}},
                              {EHiddenSkill::Speed, {record(EHiddenSkill::Speed, 1)}}});
  // The record marked for bullets goes along with the shot; the speed effect, which isn't, stays
  // with the tank.
  ProjectileInfor shot = tank.SetProjectileInfo(false, true);
  ASSERT_EQ(shot.DicHiddenStats.size(), 1u);
  EXPECT_TRUE(shot.DicHiddenStats.contains(EHiddenSkill::KillEnemyRate));

  BaseTank& target = spawn({.type = {RES_type::Char_Boss, 0}, .team = ETeam::Enemy, .x = 50});
  const float speed = target.moveSpeed;
  // Put in by hand, as the tank's own shot carries no speed effect. The negative amount makes the
  // hit slow its target.
  shot.DicHiddenStats[EHiddenSkill::Speed] = {record(EHiddenSkill::Speed, -4)};
  for (int i = 0; i < 3; ++i) target.TakeDamage(shot, {}, 0, false);
  EXPECT_FLOAT_EQ(target.moveSpeed, speed - 4);                                             // put on it once,
  EXPECT_EQ(target.DicHiddenStatsDebuff.at(EHiddenSkill::Speed).front()->currentCount, 3);  // triggered by each
}

TEST_F(HiddenStatsTest, AnEffectIsHandedOverUnlessItWaitsForItsUnitsOrItsTargetsHealth) {
  using Condition = EHiddenSkillCondition;
  const auto health = [](float amount, Condition condition, float value) {
    return std::make_shared<const HiddenStats>(HiddenStats{
        .hiddenType = EHiddenSkill::HP, .amount = amount, .conditionType = condition, .conditionValue = value});
  };
  BaseTank& tank = kettlebug({{EHiddenSkill::HP,
                               {health(0.5f, Condition::HpRemaining, 0.5f),
                                health(1, Condition::HpEnemyRemaining, 0.5f), health(2, Condition::Time, 7)}}});
  // Returns the amounts in the order in which they are handed over. An effect that waits for a
  // time is handed over too, followed by its seconds, hence the 7 after the 2.
  const auto handed = [&](bool isMe) {
    std::vector<float> seen;
    BaseCharacter::RegisterHiddenStats(
        tank.stats->DicHiddenStats, EHiddenSkill::HP, tank, isMe,
        [&](const HiddenStats& effect) { seen.push_back(effect.amount); },
        [&](float seconds) { seen.push_back(seconds); });
    return seen;
  };
  // Asked for the unit itself, the effect that waits for the unit's own health is held back; asked
  // for the other side, it is the one that waits for the target's health.
  EXPECT_EQ(handed(true), (std::vector<float>{1, 2, 7}));
  EXPECT_EQ(handed(false), (std::vector<float>{0.5f, 2, 7}));

  tank.SetHealth(500);
  tank.ActiveHiddenStatsFirst();
  // The three raises build on each other from the full 1000: half more is 1500, twice that 3000,
  // three times that 9000. Added together first, they would give 4500.
  EXPECT_EQ(tank.CurrentHealth(), 1500 * 2 * 3);
}

TEST_F(HiddenStatsTest, SomeWaitUntilHealthIsLow) {
  BaseTank& tank = kettlebug({});
  Haste& effect = tank.object().add<Haste>();
  effect.Initialize(std::make_shared<const HiddenStats>(HiddenStats{
                        .amount = 0.5f, .conditionType = EHiddenSkillCondition::HpRemaining, .conditionValue = 0.5f}),
                    tank);
  // The limit itself counts: 510 of 1000 is still too much, 500 is low enough.
  tank.SetHealth(510);
  EXPECT_FALSE(effect.CheckActive());
  tank.SetHealth(500);
  EXPECT_TRUE(effect.CheckActive());
  tank.SetHealth(600);
  // The unit has 600 of 1000: half of the missing 400 leads to 800, while half of the whole leads
  // to 1100, which isn't cut at full health.
  EXPECT_FLOAT_EQ(effect.ValueHpWithType(0), 800);   // half of what is missing
  EXPECT_FLOAT_EQ(effect.ValueHpWithType(1), 1100);  // half of all
}

TEST_F(HiddenStatsTest, AWeaponEffectRaisesItsSkillsOnceHoweverOftenItIsAskedFor) {
  BaseTank& tank = kettlebug({{EHiddenSkill::MainWeaponDame, {record(EHiddenSkill::MainWeaponDame, 0.5f)}}});
  const float before = tank.skillCf[0]->dameRate;
  const std::vector<float> others = tank.GetSubRate();
  tank.IncreaseDamage();
  tank.IncreaseDamage();
  EXPECT_FLOAT_EQ(tank.skillCf[0]->dameRate, 1.5f * before);
  EXPECT_EQ(tank.GetSubRate(), others);
}

TEST_F(HiddenStatsTest, ASkillGivesItsUnitOnlyTheKindsThatItLacks) {
  const auto given = [](bool onShoot, float amount) {
    return HiddenStatsInAttack{.OnShoot = onShoot, .HiddenStats = {record(EHiddenSkill::Speed, amount)}};
  };
  BaseTank& tank = kettlebug({});
  BaseAttack& gun = *tank.skillCf[0];
  // The first is meant for shooting and isn't given to the unit. The second adds 2; the third is
  // of the same kind, which the unit has by then, so its 4 never arrives. The second call finds
  // nothing to add either.
  gun.HiddenStatsInAttacks = {given(true, 1), given(false, 2), given(false, 4)};
  const float before = tank.moveSpeed;
  gun.InitHiddenStatsAttack();
  gun.InitHiddenStatsAttack();
  EXPECT_FLOAT_EQ(tank.moveSpeed, before + 2);
}

TEST_F(HiddenStatsTest, ATimedReflectionThrowsDamageBackOnlyInItsWindow) {
  const auto mirror = std::make_shared<const HiddenStats>(HiddenStats{.hiddenType = EHiddenSkill::ReflectTrueDame,
                                                                      .amount = 0.5f,
                                                                      .conditionType = EHiddenSkillCondition::Time,
                                                                      .conditionValue = 1});
  BaseTank& tank = kettlebug({{EHiddenSkill::ReflectTrueDame, {mirror}}});
  BaseTank& shooter = spawn({.type = {RES_type::Char_Player, 0}, .x = 50});
  shooter.spawnTime = 0;
  // Measures by what the shooter loses when the tank is told of a hit of 100. Half of it, 50,
  // comes back inside the window.
  const auto thrownBack = [&] {
    const int before = shooter.CurrentHealth();
    tank.CheckReflectDamage(shooter.SetProjectileInfo(false, false), 100);
    return before - shooter.CurrentHealth();
  };
  EXPECT_EQ(thrownBack(), 0);
  tank.StartReflectDameByTime(-1);
  EXPECT_EQ(thrownBack(), 50);
  // Seventy frames are about 1.17 s, just past the window of one second.
  frames(70);
  EXPECT_EQ(thrownBack(), 0);
}

}
