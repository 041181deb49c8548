/*
 * Puts whole units through damage, death, revival, set-up and driving, and checks their health and
 * flags afterwards. A test spawns its units, often with a round figure of health, and hurts them
 * by hit, which hands back the outcome of a shot, or by splash, which hands back nothing. Events
 * are counted in local variables. A fall, a revival or a drive takes time, so frames must run, 60
 * to a second, before its result can be checked. Game state is shared by the units, so a test that
 * changes it midway sets it back before it goes on.
 */
#include "battle/attacks/BaseAttack.h"
#include "battle/units/BarCharacter.h"
#include "battle/units/BaseEnemy.h"
#include "BattleTest.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "support/Allocations.h"

namespace {

constexpr DataTypeResource Kettlebug{RES_type::Char_Player, 0};
constexpr DataTypeResource Pepperpot{RES_type::Char_Player, 1};
constexpr DataTypeResource Hobnail{RES_type::Char_Player, 3};
constexpr DataTypeResource Tumblecart{RES_type::Char_Player, 4};
constexpr DataTypeResource Tinpot{RES_type::Char_Enemy, 0};
constexpr DataTypeResource WaspCart{RES_type::Char_Enemy, 1};
constexpr DataTypeResource Lobber{RES_type::Char_Enemy, 2};
constexpr DataTypeResource Fizzcart{RES_type::Char_Enemy, 3};
constexpr DataTypeResource Doorman{RES_type::Char_Enemy, 4};
// An enemy by its type although it is a mini-boss, so the driving test doesn't raise its gravity
// as it does for Char_Boss.
constexpr DataTypeResource SergeantAnvil{RES_type::Char_Enemy, 12};
constexpr DataTypeResource GravyDan{RES_type::Char_Boss, 0};
constexpr DataTypeResource AuntSawmill{RES_type::Char_Boss, 1};

class UnitTest : public BattleTest {
 protected:
  static BaseTank& enemy(const DataTypeResource& type, std::shared_ptr<Stats> stats = nullptr, float x = 0) {
    return spawn({.type = type, .stats = std::move(stats), .team = ETeam::Enemy, .x = x});
  }
  static std::shared_ptr<Stats> health(int value) {
    return std::make_shared<Stats>(Stats{.health = value, .damage = 100});
  }
  // Without armour, misses and critical hits in the way.
  static ProjectileInfor shot(int damage) { return {.damage = damage, .pureDamage = true, .trueStrike = true}; }
  // The result is empty when the unit can't be hurt at all. Tests that read it with -> rely on the
  // unit being open to damage at that moment.
  static std::optional<DataCBAttack> hit(BaseCharacter& unit, ProjectileInfor infor) {
    return unit.TakeDamage(infor, {1, 0}, 0, false);
  }
  static void splash(BaseCharacter& unit, int damage) { unit.TakeDamage(damage, {}, 0, false); }

  // The key is taken from the record itself, so an effect can't be filed under a kind other than
  // its own.
  static HiddenStatsMap effect(HiddenStats record) {
    const EHiddenSkill kind = record.hiddenType;
    return {{kind, {std::make_shared<const HiddenStats>(std::move(record))}}};
  }
};

// ---- Damage

TEST_F(UnitTest, NothingHurtsAUnitThatCantBeHurt) {
  BaseTank& tank = enemy(Tinpot, health(1000));
  // Each entry can switch its state on and off again, so the states are tried one at a time on the
  // same tank. The last one acts on the whole game, not on the tank.
  const std::vector<std::pair<const char*, std::function<void(bool)>>> states{
      {"just spawned", [&](bool on) { tank.spawnTime = on ? 1.0f : 0.0f; }},
      {"reviving", [&](bool on) { tank.onReincarnation = on; }},
      {"undying", [&](bool on) { tank.IsUndying = on; }},
      {"dead", [&](bool on) { tank.IsDeath = on; }},
      {"paused", [&](bool on) { GameManager::Instance()->gameState = on ? GameState::PAUSE : GameState::PLAYING; }}};
  for (const auto& [name, set] : states) {
    set(true);
    // No result at all is expected here, which is not the same as a result with a damage of 0.
    EXPECT_FALSE(hit(tank, shot(10))) << name;
    splash(tank, 10);
    EXPECT_EQ(tank.CurrentHealth(), 1000) << name;
    set(false);
  }
  // The same shot now costs its full 10. So it was the states that held the damage off, and none
  // of them has stayed on.
  EXPECT_EQ(hit(tank, shot(10))->DamageDeal, 10);
  EXPECT_EQ(tank.CurrentHealth(), 990);
}

TEST_F(UnitTest, ASplitBarCountsHitsWhateverTheirStrength) {
  BaseTank& doorman = enemy(Doorman, health(1001));
  // A fifth of 1001 is 200.2, rounded up to 201. Rounded down, five hits would take 1000 and leave
  // the unit alive with 1.
  EXPECT_EQ(hit(doorman, shot(1))->DamageDeal, 201);
  ProjectileInfor miss;
  // Luck decides when a miss comes, so shots go on until one does. Health is put back after every
  // hit before it, or the doorman would die while waiting.
  doorman.stats->dodge = 100;
  while (!hit(doorman, miss)->IsMiss) doorman.SetHealth(1000);
  // Even the miss takes its 201. It leaves 799 from 1000, or 599 if the first shot already misses,
  // because 1001 - 201 = 800 was left by then.
  EXPECT_LE(doorman.CurrentHealth(), 800);
  doorman.SetHealth(1000);
  doorman.TakeDamage(7, {}, 0, true);  // fire counts as it is
  EXPECT_EQ(doorman.CurrentHealth(), 993);
  doorman.SetHealth(1001);
  // The share is of the maximum, not of what is left: four hits leave 1001 - 804 = 197 and the
  // fifth kills. A fifth of the remainder each time would never get there in five.
  for (int i = 0; i < 5; ++i) splash(doorman, 1);
  EXPECT_TRUE(doorman.IsDeath);
}

TEST_F(UnitTest, LuckComesInStreaks) {
  // Enough health to outlive 200 shots of 1, as a dead unit gives no result to look into.
  BaseTank& tank = enemy(Tinpot, health(100000));
  tank.stats->dodge = 100;
  ProjectileInfor shot{.damage = 1, .accurate = 100};
  for (int i = 0; i < 200; ++i) {
    // The counter stands at 0 right after a dodge, so reading it before the shot tells whether the
    // last one was dodged.
    const bool dodgedBefore = tank.currentShoot2Dodge == 0;
    const bool isMiss = hit(tank, shot)->IsMiss;
    EXPECT_FALSE(dodgedBefore && isMiss);  // the shot after a dodge always hits
    EXPECT_EQ(isMiss, tank.currentShoot2Dodge == 0);
  }
  tank.OnCBProjectile(DataCBAttack{.IsMiss = true});
  tank.OnCBProjectile(DataCBAttack{});
  tank.OnCBProjectile(std::nullopt);
  // A miss, a plain hit and an empty result have gone in by now. A critical hit then puts the
  // counter to 1, not to 0 as a dodge does with the other counter.
  EXPECT_EQ(tank.currentShoot2Crit, 3);
  tank.OnCBProjectile(DataCBAttack{.IsCrit = true});
  EXPECT_EQ(tank.currentShoot2Crit, 1);
}

TEST_F(UnitTest, EffectsOfAShotAddTrueDamageAndFinishTheWeak) {
  struct Case {
    const char* name;
    DataTypeResource victim;
    HiddenStats effect;
    int before, after;
  };
  // The shot itself takes 100 of a maximum of 1000. Half of the hit adds 50, which leaves 850; a
  // tenth of an enemy's health adds 100, which leaves 800; for a boss maxAmount counts instead and
  // adds 20, which leaves 880. The killing effect has its limit at 0.3 * 1000 = 300: from 200 the
  // victim dies, but one that the shot brings from 400 to just 300 lives on.
  const std::vector<Case> cases{
      {"a share of the hit",
       Tinpot,
       {.hiddenType = EHiddenSkill::TrueDame_ToTalDame, .amount = 0.5f, .conditionRate = 1},
       1000,
       850},
      {"a share of an enemy's health",
       Tinpot,
       {.hiddenType = EHiddenSkill::TrueDame_HpEnemyNBoss, .amount = 0.1f, .maxAmount = 0.02f, .conditionRate = 1},
       1000,
       800},
      {"less of a boss's",
       GravyDan,
       {.hiddenType = EHiddenSkill::TrueDame_HpEnemyNBoss, .amount = 0.1f, .maxAmount = 0.02f, .conditionRate = 1},
       1000,
       880},
      {"the end of a weak one",
       Tinpot,
       {.hiddenType = EHiddenSkill::KillEnemyRate, .amount = 0.3f, .conditionRate = 1},
       200,
       0},
      {"not of a strong one",
       Tinpot,
       {.hiddenType = EHiddenSkill::KillEnemyRate, .amount = 0.3f, .conditionRate = 1},
       400,
       300},
  };
  for (const Case& c : cases) {
    BaseTank& victim = enemy(c.victim, health(1000));
    victim.SetHealth(c.before);
    ProjectileInfor infor = shot(100);
    infor.DicHiddenStats = effect(c.effect);
    hit(victim, infor);
    EXPECT_EQ(victim.CurrentHealth(), c.after) << c.name;
    // Every victim is spawned at the same place, so the last one has to go before the next one
    // comes.
    victim.object().destroyNow();
  }
}

TEST_F(UnitTest, AShieldTakesHitsInThePlaceOfHealth) {
  BaseTank& tank = enemy(Tinpot, health(1000));
  int told = 0;
  BaseCharacter::OnTakeDame().add([&](ETeam, RES_type, int damage) { told += damage; });
  tank.barCharacter->ActiveShieldBar(100, HPBarType::NORMAL, 3);
  // The shield has 100 and the hit 150, yet the 50 left over are lost with the shield and don't
  // reach the health.
  splash(tank, 150);
  EXPECT_FALSE(tank.barCharacter->IsActiveShield);
  // A split shield counts hits and not their strength: with 3 it stands three blows of 5000.
  tank.barCharacter->ActiveShieldBar(3, HPBarType::SPLIT, 3);
  for (int i = 0; i < 3; ++i) splash(tank, 5000);
  EXPECT_EQ(tank.CurrentHealth(), 1000);
  EXPECT_EQ(told, 0);
  splash(tank, 5000);
  // Listeners hear what the health really lost, 1000 of the 5000. What the shields took was not
  // told to them.
  EXPECT_EQ(told, 1000);  // never more than there was
}

TEST_F(UnitTest, LifeStealHealsUpToTheMaximum) {
  BaseTank& tank = spawn({.type = Kettlebug, .stats = health(1000)});
  tank.SetHealth(900);
  tank.LifeSteal = 0.5f;
  // Half of 100 gives 50 back. Half of 1000 would lead to 1450 below, so there the maximum of 1000
  // holds.
  tank.OnCBProjectile(DataCBAttack{.DamageDeal = 100});
  EXPECT_EQ(tank.CurrentHealth(), 950);
  tank.OnCBProjectile(DataCBAttack{.DamageDeal = 1000});
  EXPECT_EQ(tank.CurrentHealth(), 1000);
}

// ---- Death and what may come after

TEST_F(UnitTest, AnEnemyDiesOnceAndIsCounted) {
  BaseTank& tank = enemy(Tinpot, health(100));
  int phases = 0, deaths = 0, kills = 0;
  tank.OnSwitchPhase2.add([&] { ++phases; });
  tank.OnDeath.add([&] { ++deaths; });
  GameManager::OnKillUnitInGameplay->add([&](const DataTypeResource& type, int) { kills += type == Tinpot; });
  // Health goes 60, 40, 20. The second phase begins between 60 and 40, and the step to 20 must not
  // begin it again.
  splash(tank, 40);
  EXPECT_EQ(phases, 0);
  splash(tank, 20);
  splash(tank, 20);
  EXPECT_EQ(phases, 1);
  splash(tank, 500);
  // This blow meets a dead tank and must add neither a death nor a kill.
  splash(tank, 500);
  EXPECT_TRUE(tank.IsDeath);
  EXPECT_EQ(deaths, 1);
  EXPECT_EQ(kills, 1);
  // The reference turns false once the object is destroyed. The tank variable can't be asked by
  // then.
  const engine::Ref<engine::Object> object = &tank.object();
  frames(60 * 4);
  EXPECT_TRUE(object);
  frames(60 * 2);
  EXPECT_FALSE(object);
}

TEST_F(UnitTest, WhoRevivesIsAsGoodAsNew) {
  // A mini-boss whose numbers are raised at set-up, and a tank that fires faster; both are slowed for good.
  BaseTank& boss = enemy(SergeantAnvil, health(1000));
  BaseTank& tank =
      spawn({.type = Kettlebug, .stats = std::make_shared<Stats>(Stats{.health = 100, .attackSpeed = 1.5f}), .x = 40});
  // Kept from the first life, to show later that the faster fire is not applied a second time on
  // top of itself.
  const float cooldown = tank.skillCf[0]->delay;
  EXPECT_FLOAT_EQ(cooldown, 0.5f);
  EXPECT_EQ(boss.stats->health, 5000);
  for (BaseTank* const unit : {&boss, &tank}) {
    unit->InitReincarnation();
    unit->OnTakeEffectAttack(
        effect({.isInGame = true, .hiddenType = EHiddenSkill::SlowEnemy, .amount = 0.7f, .conditionRate = 1}));
    // Death is not announced while a revival is still to come, so this handler must stay silent
    // through the first fall.
    unit->OnDeath.add([] { FAIL() << "it only seemed so"; });
    splash(*unit, 1000000);
    EXPECT_FALSE(unit->CanTakeDamage());
  }
  frames(60 * 5);
  EXPECT_TRUE(boss.IsDeath);
  frames(60);
  EXPECT_FALSE(boss.IsDeath);
  // Set-up has raised 1000 to 5000 once. If it ran again on the raised figure, 25000 would stand
  // here.
  EXPECT_EQ(boss.stats->health, 5000);
  EXPECT_EQ(boss.CurrentHealth(), 5000);
  EXPECT_FLOAT_EQ(boss.slowPercent, 1);
  EXPECT_FLOAT_EQ(tank.skillCf[0]->delay, cooldown);
  frames(60);
  EXPECT_NEAR(tank.object().position().y, 2, 0.15f);  // it stands on its wheels as before

  // The next death is a real one and is announced, so the failing handler has to go first.
  tank.OnDeath.clear();
  tank.InitReincarnation();  // once is enough
  splash(tank, 1000000);
  frames(60);
  EXPECT_TRUE(tank.IsDeath);
  EXPECT_FALSE(tank.onReincarnation);
}

TEST_F(UnitTest, WhoIsImmortalStandsOnAtZero) {
  BaseTank& tank = spawn({.type = Kettlebug, .stats = health(100)});
  tank.ImmortalDuration = 1;
  splash(tank, 500);
  EXPECT_TRUE(tank.BeImmortal);
  EXPECT_FALSE(tank.IsDeath);
  // Zero health alone doesn't mean death; IsDeath has to be asked.
  EXPECT_EQ(tank.CurrentHealth(), 0);
}

// ---- Set-up

TEST_F(UnitTest, SkillsOpenWithTheLevelOfTheTank) {
  const auto open = [](int level) {
    const BaseTank& tank = spawn({.type = Kettlebug, .level = level});
    std::vector<bool> unlocked;
    for (const auto& skill : tank.autoSkillCf) unlocked.push_back(skill->isUnlock);
    return unlocked;
  };
  // One, two and three skills are open at levels 1, 11 and 22. Where exactly between these levels
  // a skill opens is not pinned down.
  EXPECT_EQ(open(1), (std::vector{true, false, false}));
  EXPECT_EQ(open(11), (std::vector{true, true, false}));
  EXPECT_EQ(open(22), (std::vector{true, true, true}));
  const BaseTank& tank = spawn({.type = Kettlebug});
  EXPECT_FLOAT_EQ(tank.autoSkillCf[0]->dameRate, 0.25f);
  EXPECT_FLOAT_EQ(tank.autoSkillCf[2]->dameRate, 0.15f);
  EXPECT_FLOAT_EQ(tank.specialSkillConfig[0]->dameRate, 3);
}

// ---- Driving

TEST_F(UnitTest, EveryUnitDrivesAtItsPaceAndClimbsASteepHill) {
  const float rise = std::tan(30 * engine::DegreesToRadians);
  // Flat ground for 70 to each side, then 30 degrees up to a plateau at 30 * 0.577 = 17.3.
  ground->setPoints({{-300, 30 * rise}, {-100, 30 * rise}, {-70, 0}, {70, 0}, {100, 30 * rise}, {300, 30 * rise}});
  struct Case {
    DataTypeResource type;
    float speed;
  };
  for (const auto& [type, speed] : {Case{Kettlebug, 17},
                                    {Pepperpot, 17},
                                    {Hobnail, 17},
                                    {Tinpot, 12},
                                    {WaspCart, 20},
                                    {Lobber, 5},
                                    {Fizzcart, 20},
                                    {Doorman, 9},
                                    {SergeantAnvil, 13},
                                    {GravyDan, 6},
                                    {AuntSawmill, 6}}) {
    SCOPED_TRACE(DataTypeResource::GetKeyRes(type));
    const bool isOurs = type.resType == RES_type::Char_Player;
    const float forward = isOurs ? 1.0f : -1.0f;  // the hill stands on both sides
    BaseTank& tank = spawn({.type = type, .team = isOurs ? ETeam::Friendly : ETeam::Enemy});
    if (type.resType == RES_type::Char_Boss) tank.SetGravityScale(5);
    // The unit first drops to the ground and settles, with its middle 2 above it.
    frames(60);
    EXPECT_NEAR(tank.object().position().y, 2, 0.1f);
    // MoveRight means forward: an enemy drives to the left, hence the sign in the checks.
    tank.MoveRight();
    frames(90);
    EXPECT_NEAR(forward * tank.RbBody->velocity().x, speed, 1.2f);
    // The hill ends at 100, so 110 is well on the plateau. At a pace of 5 that takes 22 seconds on
    // the flat, and 30 leave time for the climb.
    for (int i = 0; i < 60 * 30 && forward * tank.object().position().x < 110; ++i) {
      frames(1);
      // The slope accounts for 30 degrees, and 20 more are left for rocking.
      EXPECT_LT(std::abs(engine::wrap180(tank.object().rotation())), 50);
      EXPECT_LT(std::abs(tank.RbBody->velocity().x), 20.5f);
    }
    EXPECT_GT(tank.object().position().y, 17);

    GameManager::Instance()->gameState = GameState::PAUSE;  // as while a revive is offered
    frames(90);
    EXPECT_NEAR(tank.RbBody->velocity().x, 0, 0.5f);
    GameManager::Instance()->gameState = GameState::PLAYING;
    tank.object().destroyNow();
  }
}

TEST_F(UnitTest, ATankThatRamsACapturedOneIsHeldUp) {
  for (const DataBaseCharacter& row : hub().dbCharacter().dataPlayer) {
    BaseTank& captured = enemy(row.resType, nullptr, 20);
    BaseTank& ours = spawn({.type = Tumblecart});
    ours.MoveRight();
    frames(60 * 4);
    // The captured tank starts 20 ahead and must keep ours at least 4 behind it. The small tilt
    // below shows that ours hasn't climbed it either.
    EXPECT_LT(ours.object().position().x, captured.object().position().x - 4) << row.name;
    EXPECT_LT(std::abs(engine::wrap180(ours.object().rotation())), 10) << row.name;
    for (BaseTank* const tank : {&captured, &ours}) tank->object().destroyNow();
  }
}

TEST_F(UnitTest, DrivingAllocatesNothing) {
  std::vector<BaseTank*> tanks{&spawn({.type = Kettlebug}), &enemy(Tinpot, nullptr, 100),
                               &enemy(GravyDan, nullptr, 150)};
  for (BaseTank* const tank : tanks) tank->MoveRight();
  // What is allocated once at the start falls into this second and isn't counted.
  frames(60);
  const std::size_t before = allocations();
  frames(30);
  EXPECT_EQ(allocations(), before);
}

// ---- All of it

// Drives until it sees somebody, and shoots.
class Duellist : public BaseController {
  DESCRIBED(Duellist)
  void Init(BaseCharacter& unit) override { tank = dynamic_cast<BaseTank*>(&unit); }
  // Stopping comes before the shot, and MoveRight leads each duellist towards the other since it
  // means forward for both teams.
  void FixUpdateController() override {
    const bool isClose = bool(engine::Physics::firstInCircle(tank->object().position(), 30, tank->layerDetect));
    isClose ? tank->StopMove() : tank->MoveRight();
    if (isClose) tank->Attack(0);
  }
  // Set by Init, which must run before the first update, for a unit that is a BaseTank.
  BaseTank* tank = nullptr;
};
DESCRIBE(Duellist, BaseController)

TEST_F(UnitTest, TwoTanksFightUntilOneIsLeft) {
  const auto duellist = [](const char* name) {
    return engine::Ref<BaseController>(&engine::World::create(name).add<Duellist>());
  };
  // They start 80 apart and see only 30 far, so both have to drive before a shot falls.
  BaseTank& ours = spawn({.type = Kettlebug, .x = -40}, duellist("Ours"));
  BaseTank& theirs = spawn({.type = Tinpot, .team = ETeam::Enemy, .x = 40}, duellist("Theirs"));
  int seconds = 0;
  for (; seconds < 60 && !ours.IsDeath && !theirs.IsDeath; ++seconds) frames(60);
  EXPECT_TRUE(theirs.IsDeath);
  // Ours must be hurt too, or the other one never fought back.
  EXPECT_LT(ours.CurrentHealth(), ours.stats->health);
  EXPECT_GT(seconds, 5);
}

}
