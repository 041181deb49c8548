/*
 * Checks what the hidden effects do to a tank over time, with the registry that the game itself
 * loads. An effect reaches the tank in one of two ways: give has the manager put it on directly,
 * as a unit's own, while hitWith delivers it like the effect of an attack. The tests then step the
 * game frame by frame and compare the tank's numbers with those from before. Expected values rest
 * on the tank's 1000 health and 100 damage.
 */
#include <gmock/gmock.h>

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/support/FreezeHealAttack.h"
#include "battle/drops/DropResManager.h"
#include "battle/units/BarCharacter.h"
#include "BattleTest.h"
#include "engine/Time.h"

namespace {

using enum EHiddenSkill;
using testing::ElementsAre;

// Overwrites three fields of the copy it gets, so a test can't choose them in its record: the
// effect counts as one for the battle, not for the bullets, and its rate of 1 leaves nothing to
// chance.
HiddenStatsRef inBattle(HiddenStats effect) {
  effect.isInGame = true;
  effect.isBulletBuff = false;
  effect.conditionRate = 1;
  return std::make_shared<const HiddenStats>(std::move(effect));
}

// A Kettlebug of 1000 health and 100 damage, under the game's own registry.
class BehavioursTest : public BattleTest {
 protected:
  // Initialized after the base class, whose constructor has by then made the managers and the
  // ground that spawn relies on.
  BaseTank& tank = spawn({.type = {RES_type::Char_Player, 0}});

  // Returns the first behaviour that the manager made. If it made none, at(0) throws and the test
  // fails here rather than later on a missing effect.
  engine::Ref<BaseHiddenStats> give(const HiddenStats& effect) {
    return HiddenStatsManager::Instance()->SpawnHiddenStats(inBattle(effect), tank, *tank.ContainHiddenStats).at(0);
  }
  void hitWith(const HiddenStats& effect) { tank.OnTakeEffectAttack({{effect.hiddenType, {inBattle(effect)}}}); }
  // Rounds to the nearest of 60 frames a second, since a float product such as 0.9f * 60 may fall
  // just short of 54 and would lose a frame if it were cut off.
  static void run(float seconds) { frames(static_cast<int>(std::lround(seconds * 60))); }

  // The whole seconds, from now, at which the value grows.
  static std::vector<int> risesOf(const std::function<int()>& value, int seconds, int before) {
    std::vector<int> rises;
    for (int frame = 0; frame < seconds * 60; ++frame, frames(1)) {
      // Twenty frames of grace let a rise come a little early: frames 40 to 99 count as second 1.
      // A rise already there at frame 0 counts as second 0, which is why the caller reads the
      // starting value before it gives the effect.
      if (value() > before) rises.push_back((frame + 20) / 60);
      before = value();
    }
    return rises;
  }
};

TEST_F(BehavioursTest, ATimedChangeComesAndGoes) {
  tank.stats->critRate = 0.1f;
  tank.stats->dodge = 10;
  tank.stats->amorReduction = 10;
  tank.LifeSteal = 0.05f;
  struct Case {
    EHiddenSkill kind;
    float amount;
    bool isPercent;
    std::function<float()> value;
    float changed;
  };
  // The lambda keeps a reference to the number itself, not a copy, so every call reads the present
  // value. Pass it something that outlives the case, as the tank's fields do.
  const auto whole = [](const auto& number) { return [&number] { return static_cast<float>(number); }; };
  // The expected values are worked out while the table is built, before any effect is on. Whole
  // numbers lose their fraction: 100 damage raised by 0.255 gives 125, and a dodge of 10 raised by
  // 2.9 gives 12. Life steal ends at 0.1, the effect's own amount, not at 0.15 as a sum would.
  const Case cases[] = {
      {Speed, 0.2f, true, whole(tank.moveSpeed), tank.moveSpeed * 1.2f},
      {DmgReduce, -0.25f, true, whole(tank.DmgReduce), 0.75f},
      {CritRate, 0.15f, false, whole(tank.stats->critRate), 0.25f},
      {CritDame, 1, true, whole(tank.stats->critDamage), 150},
      {Accuracy, 0.155f, true, whole(tank.stats->accurate), 115},
      {Dodge, 2.9f, false, whole(tank.stats->dodge), 12},
      {ArmorReduction, 0.59f, true, whole(tank.stats->amorReduction), 15},
      {Lifesteal, 0.1f, true, whole(tank.LifeSteal), 0.1f},
      {Immortal, 0, true, whole(tank.IsUndying), 1},
      {ReflectTrueDame, 0, true, whole(tank.IsReflectDamage), 1},
      {SpreadDameRange, 0.5f, false, whole(tank.skillCf[0]->explodeRadius), tank.skillCf[0]->explodeRadius + 0.5f},
      {AttackSpeed, 0.25f, true, whole(tank.skillCf[0]->delay), tank.skillCf[0]->delay * 0.75f},
      {SpecialSkillCooldown, 5, false, whole(tank.specialSkillConfig[0]->delay), 10},
      {Dame, 0.255f, true, whole(tank.stats->damage), 125},
      {MainWeaponDame, 0.5f, true, whole(tank.skillCf[0]->dameRate), 1.5f},
      {SubWeaponDame, 0.25f, false, whole(tank.autoSkillCf[0]->dameRate), 0.5f},
      {SpecialSkillDame, 1, true, whole(tank.specialSkillConfig[0]->dameRate), 6},
      {IncreaseMainBullet, 2, false, whole(tank.skillCf[0]->totalBullet), 3},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(engine::nameOf(c.kind));
    const float before = c.value();
    // An effect lasts one second, so it is looked at after 0.9 s and again after 1.2 s. The cases
    // share one tank, and a change that stayed would also spoil the starting value of later cases.
    give({.hiddenType = c.kind, .amount = c.amount, .isPercent = c.isPercent, .durationUse = 1});
    run(0.9f);
    EXPECT_FLOAT_EQ(c.value(), c.changed);
    run(0.3f);
    EXPECT_FLOAT_EQ(c.value(), before);
  }
}

// A change is worked out from the number it finds, and its own share is taken back at the end.
// Damage goes from 100 to 150 and 225, and the hit takes a fifth, 45, which leaves 180. After 7 s
// the 45 are back and the first 50 are gone, which makes 175; once the last 75 go it is 100 again.
TEST_F(BehavioursTest, ChangesThatOverlapLeaveNothingBehind) {
  for (const float seconds : {5.0f, 8.0f}) {
    give({.hiddenType = Dame, .amount = 0.5f, .durationUse = seconds});
    give({.hiddenType = Immortal, .durationUse = seconds});
  }
  hitWith({.hiddenType = ReduceTargetDamage, .amount = 0.2f, .durationUse = 6});
  EXPECT_EQ(tank.stats->damage, 180);
  run(7);
  EXPECT_EQ(tank.stats->damage, 175);
  EXPECT_TRUE(tank.IsUndying);
  run(2);
  EXPECT_EQ(tank.stats->damage, 100);
  EXPECT_FALSE(tank.IsUndying);
}

TEST_F(BehavioursTest, ANewSetUpStartsFromTheUnitsOwnNumbers) {
  tank.stats->DicHiddenStats = {
      {Dame, {inBattle({.hiddenType = Dame, .amount = 0.5f})}},
      {DamageByTime, {inBattle({.hiddenType = DamageByTime, .amount = 0.1f, .maxAmount = 1, .coolDown = 1})}}};
  tank.Respawn();
  // Read right after the first set-up, so the next one has to undo both the damage gained in the
  // three seconds and the loss from the hits.
  const int fresh = tank.stats->damage;
  run(3);
  // These hits last 9 s, far longer than the test waits, so it must be the new set-up that ends
  // them.
  for (const EHiddenSkill kind : {SlowEnemy, RootEnemyrate, StunEnemyrate, ReduceTargetDamage})
    hitWith({.hiddenType = kind, .amount = 0.5f, .durationUse = 9});
  tank.Respawn();
  EXPECT_EQ(tank.stats->damage, fresh);
  EXPECT_FALSE(tank.isSlow || tank.isRoot || tank.isStun);
  EXPECT_EQ(tank.slowPercent, 1);
}

TEST_F(BehavioursTest, EachRepeatsInItsOwnWay) {
  struct Case {
    HiddenStats effect;
    std::function<int()> value;
    std::vector<int> seconds;
  };
  const auto health = [&] { return tank.CurrentHealth(); };
  const auto shield = [&] { return tank.barCharacter->IsActiveShield; };
  const auto cleanse = [&] { return bool(tank.IsCleanse); };
  const auto damage = [&] { return tank.stats->damage; };
  // Thirty seconds are watched. A heal of 200 shows five rises from 100 health: 300, 500, 700,
  // 900, then 1000, where it is full. Shield waits out its use and its cooldown, 2 + 3 = 5, while
  // the block with a use of 2 and a cooldown of 5 returns every 5 s. Growing damage stops early
  // when it meets its maximum, as two steps of 0.25 do with 0.5.
  const Case cases[] = {
      {{.hiddenType = Heal, .amount = 0.1f, .times = 2, .durationUse = 3, .coolDown = 10},
       health,
       {1, 2, 3, 15, 16, 17}},
      {{.hiddenType = Heal, .amount = 0.1f, .times = 2, .durationUse = 3, .coolDown = 2}, health, {1, 2, 3}},
      {{.hiddenType = Heal, .amount = 200, .isPercent = false}, health, {1, 2, 3, 4, 5}},
      {{.hiddenType = Shield, .amount = 0.1f, .times = 2, .durationUse = 2, .coolDown = 3}, shield, {0, 5}},
      {{.hiddenType = ShieldBlock, .amount = 3, .times = 2, .durationUse = 2, .coolDown = 5}, shield, {0, 5, 10}},
      {{.hiddenType = ShieldBlock, .amount = 3, .durationUse = 8, .coolDown = 2}, shield, {0, 9, 18, 27}},
      {{.hiddenType = Cleanse, .times = 1, .durationUse = 1, .coolDown = 4}, cleanse, {0, 4, 8}},
      {{.hiddenType = Cleanse, .durationUse = 1, .coolDown = 9}, cleanse, {0, 9, 18, 27}},
      {{.hiddenType = DamageByTime, .amount = 0.1f, .maxAmount = 9, .times = 2, .coolDown = 2}, damage, {0, 2, 4}},
      {{.hiddenType = DamageByTime, .amount = 0.25f, .maxAmount = 0.5f, .coolDown = 2}, damage, {0, 2}},
  };
  for (const Case& c : cases) {
    // The distance from the start of the table is the index of the case, which names it in a
    // failure.
    SCOPED_TRACE(&c - cases);
    // A fresh set-up removes the effect of the case before. Health is lowered after it, as there
    // would be no room to heal otherwise.
    tank.Respawn();
    tank.SetHealth(100);
    const int before = c.value();
    give(c.effect);
    EXPECT_EQ(risesOf(c.value, 30, before), c.seconds);
  }
}

// The heal gives back half of what is missing, not half of the whole: 100 + 900 / 2 = 550, and the
// replay adds 450 / 2 = 225 to make 775.
TEST_F(BehavioursTest, AFactionSkillHealsAtEveryUse) {
  tank.SetHealth(100);
  const auto teaBreak = give({.hiddenType = Heal, .amount = 0.5f, .durationUse = 1});
  run(3);
  EXPECT_EQ(tank.CurrentHealth(), 550);
  teaBreak->OnReplayHiddenStats();
  run(3);
  EXPECT_EQ(tank.CurrentHealth(), 775);
}

TEST_F(BehavioursTest, HealthAtOnceWaitsForItsConditionAndComesOnce) {
  give({.hiddenType = HealOneTimes,
        .amount = 0.5f,
        .conditionType = EHiddenSkillCondition::HpRemaining,
        .conditionValue = 0.3f});
  // The limit is 0.3 of 1000, so 400 stays as it is. At 200 the heal gives half of the missing
  // 800, which makes 600, and the second fall to 200 shows that it is used up.
  for (const auto [left, after] : {std::pair{400, 400}, {200, 600}, {200, 200}}) {
    tank.SetHealth(left);
    frames(2);
    EXPECT_EQ(tank.CurrentHealth(), after);
  }
  give({.hiddenType = HP, .amount = 300, .isPercent = false, .durationUse = 1});
  EXPECT_EQ(tank.CurrentHealth(), 500);
  run(1.2f);
  EXPECT_EQ(tank.CurrentHealth(), 200);  // it was only lent
}

// Two blocks and one block make three hits without loss, and the fourth takes its 300. Both
// shields last far longer than the few frames of this test, so they end by being used up, not by
// time.
TEST_F(BehavioursTest, TwoShieldsBlockOneAfterTheOther) {
  give({.hiddenType = ShieldBlock, .amount = 2, .durationUse = 19});
  give({.hiddenType = ImmuneToDame, .amount = 1, .durationUse = 14});
  tank.UpdateHealth(-10, false, 0, 0);  // healing uses up no block
  std::vector<int> health;
  for (int hit = 0; hit < 4; ++hit, frames(2)) {
    tank.TakeDamage(300, {}, 0, false);
    health.push_back(tank.CurrentHealth());
  }
  EXPECT_THAT(health, ElementsAre(1000, 1000, 1000, 700));
}

TEST_F(BehavioursTest, WhatHoldsAUnitEndsAfterItsLatestHit) {
  const HiddenStats slow{.hiddenType = SlowEnemy, .amount = 0.25f, .durationUse = 4};
  const HiddenStats harder{.hiddenType = SlowEnemy, .amount = 0.5f, .durationUse = 1};
  const HiddenStats root{.hiddenType = RootEnemyrate, .durationUse = 1};
  const HiddenStats stun{.hiddenType = StunEnemyrate, .durationUse = 1};
  // A null hit just lets time pass. The pace is what slowPercent must be after the wait: 1 is full
  // speed, 0.75 a slow of 0.25, and 0 a tank that is rooted or stunned.
  struct Moment {
    const HiddenStats* hit;
    float wait, pace;
  };
  // The moments follow on from each other. The first slow would end at 4 s, but the second comes
  // at 2 s and holds until 6 s, so the tank is still slow at 5 s and free at 6.2 s. In the last
  // three, a slow that arrives under a root shows once the root is over.
  for (const Moment& moment : std::initializer_list<Moment>{{&slow, 2, 0.75f},
                                                            {&slow, 3, 0.75f},
                                                            {nullptr, 1.2f, 1},  // the second adds time, not strength
                                                            {&slow, 0.1f, 0.75f},
                                                            {&harder, 3.8f, 0.75f},  // a short one cuts no long one
                                                            {nullptr, 0.2f, 1},
                                                            {&root, 0.6f, 0},
                                                            {&stun, 0.6f, 0},
                                                            {nullptr, 0.6f, 1},  // the stun outlasts the root
                                                            {&root, 0.1f, 0},
                                                            {&slow, 0.5f, 0},
                                                            {nullptr, 1, 0.75f}}) {
    if (moment.hit) hitWith(*moment.hit);
    run(moment.wait);
    EXPECT_FLOAT_EQ(tank.slowPercent, moment.pace) << "at " << engine::Time::now();
  }

  // The last slow still has more than two seconds to run here, so a pace of 1 means that cleansing
  // lifts what is already on the tank as well as keeping the stun off.
  give({.hiddenType = Cleanse, .durationUse = 1, .coolDown = 99});
  run(0.1f);
  hitWith(stun);
  EXPECT_EQ(tank.slowPercent, 1);
  EXPECT_FALSE(tank.isStun);
}

// A speed-up that comes during a hold changes nothing at first and isn't lost: the pace stays at
// 0.75 or 0, then jumps to 1.5 when the hold ends. Setting the tank up again keeps it, and
// SpeedDown brings the pace back to 1.
TEST_F(BehavioursTest, ATankThatIsHeldHurriesAfterwards) {
  for (const auto& [kind, pace] : {std::pair{SlowEnemy, 0.75f}, {RootEnemyrate, 0.f}}) {
    hitWith({.hiddenType = kind, .amount = 0.25f, .durationUse = 1});
    tank.SpeedUp(1.5f);
    EXPECT_EQ(tank.slowPercent, pace);
    run(1.1f);
    EXPECT_EQ(tank.slowPercent, 1.5f);
    tank.Respawn();
    EXPECT_EQ(tank.slowPercent, 1.5f) << "after its own revival";
    tank.SpeedDown();
    EXPECT_EQ(tank.slowPercent, 1);
  }
}

TEST_F(BehavioursTest, AStunThatEndsInsideAFreezeDoesntWakeTheTank) {
  auto& freeze = engine::World::create("Freeze", &tank.object()).add<FreezeHealAttack>();
  // The freeze takes the place of the tank's automatic skills, and the set-up that follows runs
  // with it in the list.
  tank.autoSkillCf = {&freeze};
  tank.Respawn();
  freeze.isUnlock = true;
  tank.SetHealth(99);
  run(1);
  // The stun comes at 1 s and would be over at 2 s. At 2.5 s the tank must still be held, by the
  // freeze, and at 3.5 s it must be free.
  hitWith({.hiddenType = StunEnemyrate, .durationUse = 1});
  run(1.5f);
  EXPECT_TRUE(tank.isStun);
  EXPECT_EQ(tank.slowPercent, 0);
  run(1);
  EXPECT_FALSE(tank.isStun);
}

TEST_F(BehavioursTest, PoisonRunsItsCourseOnceAndAlwaysEnds) {
  // One dose costs 10 health at 0, 1 and 2 s, which leaves 970. The second hit, at 1.5 s, neither
  // adds a tick nor makes the poison last longer; a hit after the end starts a new course at once.
  const HiddenStats poison{.hiddenType = DameDPS, .amount = 0.1f, .durationUse = 2.5f, .coolDown = 1};
  hitWith(poison);
  EXPECT_EQ(tank.CurrentHealth(), 990);
  run(1.5f);
  hitWith(poison);
  run(5);
  EXPECT_EQ(tank.CurrentHealth(), 970);
  hitWith(poison);
  EXPECT_EQ(tank.CurrentHealth(), 960);

  tank.Respawn();
  // No cooldown is set here. A loss of about 30 fits one health in each of the 30 frames of half a
  // second, with 2 to spare for the frames at either end; poison that never ended would cost far
  // more in 5 s.
  hitWith({.hiddenType = DameDPS, .amount = 0.01f, .durationUse = 0.5f});
  run(5);
  EXPECT_NEAR(tank.CurrentHealth(), 970, 2);
}

TEST_F(BehavioursTest, KillsAddDamageAndOnlyTheCampaignPaysMoreGold) {
  give({.hiddenType = DameOnKillEnemy, .amount = 0.1f});
  // What counts is the growth of the total: one kill, then two more, then none, so damage rises by
  // three times 10. The repeated 3 would show a kill that is paid twice.
  for (const int kills : {1, 3, 3}) {
    LevelManager::Instance()->TotalEnemyKill = kills;
    frames(2);
  }
  EXPECT_EQ(tank.stats->damage, 130);
  GameManager::Instance()->gameMode = GameMode::Commander;
  give({.hiddenType = DameOnKillEnemy, .amount = 0.1f});
  frames(2);
  EXPECT_EQ(tank.stats->damage, 130) << "for a card that is played after three kills";

  const DropResManager& drops = engine::World::create("Loot").add<DropResManager>();
  GameManager::Instance()->gameMode = GameMode::Dungeon;
  // One effect lives through both modes, so it has to look at the mode while it runs and not just
  // when it is given.
  give({.hiddenType = DropGoldRate, .amount = 0.2f});
  frames(2);
  EXPECT_EQ(drops.dropRateGold, 1);
  GameManager::Instance()->gameMode = GameMode::Campain;
  frames(2);
  EXPECT_FLOAT_EQ(drops.dropRateGold, 1.2f);
}

}
