/*
 * Puts every row of the player tank table into staged fights, on either side, and judges the
 * skills by the health a passive dummy loses. forEveryTank walks the table, begin clears the field
 * and spawns tank and dummy for one row, and the tests then give orders, let frames pass and read
 * dealt(). Since rows share one world within a test, begin has to come before tank or dummy is
 * used. The queue tests at the end place their own units and shots instead.
 */
#include "battle/attacks/BaseAttack.h"
#include "battle/BattleTest.h"
#include "battle/bullets/Projectile.h"
#include "battle/StepWatch.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Line.h"
#include "engine/drawing/Particles.h"
#include "records/Const.h"

namespace {

// Every tank of the brigade, on either side, against a dummy that stands still and can't be beaten.
class RosterTest : public BattleTest, public testing::WithParamInterface<ETeam> {
 protected:
  static constexpr DataTypeResource TallTank{RES_type::Char_Player, 18};
  // Both the health the dummy starts with and the number from which dealt() counts down.
  static constexpr int Endless = 100'000'000;

  // The globe skills fall only where a level has a player.
  RosterTest() { LevelManager::Instance()->currentLevel = &engine::World::create("Level").add<LevelBase>(); }

  // The trace adds the row's name to a failure message, which would otherwise not tell which tank
  // of the loop it belongs to.
  void forEveryTank(const std::function<void(const DataBaseCharacter&)>& check) {
    for (const DataBaseCharacter& row : hub().dbCharacter().dataPlayer) {
      SCOPED_TRACE(row.name);
      check(row);
    }
  }

  // On an empty field, as far from the dummy as the tank likes to stand.
  void begin(const DataBaseCharacter& row) {
    LevelBase& level = *LevelManager::Instance()->currentLevel;
    for (BaseCharacter* const unit : engine::World::findAll<BaseCharacter>()) unit->object().destroy();
    // The list of children is copied first, because destroying a child may change the list that is
    // being walked.
    for (engine::Object* const part : std::vector(level.object().children())) part->destroy();
    frames(1);
    const bool isFriendly = GetParam() == ETeam::Friendly;
    tank = &spawn({.type = row.resType, .team = GetParam(), .level = 55});
    // DicMove gives the side. A maxRangeMove of 20 puts the dummy at 23, or at -23 for a tank that
    // faces left; from 24 upwards the distance stays at 27.
    const float away = std::min(27.f, tank->maxRangeMove + 3) * static_cast<float>(tank->DicMove);
    dummy = &spawn({TallTank, nullptr, isFriendly ? ETeam::Enemy : ETeam::Friendly, away});
    for (const auto& skill : dummy->autoSkillCf) skill->isUnlock = false;
    // The assignment inside the call raises the maximum and the current health to the same number,
    // so dealt() starts at 0.
    dummy->CurrentHealth(dummy->stats->health = Endless);
    dummy->stats->damage = 0;
    (isFriendly ? dummy : tank)->SetGravityScale(5);
    // The player of the level is the friendly unit, which is the dummy when the tank fights as an
    // enemy.
    level.player = isFriendly ? tank : dummy;
  }
  // The total since begin, not since the last look. A test that needs a span has to keep an
  // earlier value and compare.
  int dealt() const { return Endless - dummy->CurrentHealth(); }
  // At 60 frames a second, 1.1 becomes 66 frames. The cast drops a remainder, so less than a
  // sixtieth of a second is no frame at all.
  static void seconds(float time) { frames(static_cast<int>(time * 60)); }

  // Orders the special once and then the main gun every 6 frames; automatic skills that are
  // unlocked join in by themselves. A time of 0.2 makes two rounds, 12 frames.
  void fireEverything(float time) {
    tank->SpecialSkill();
    for (float gone = 0; gone < time; gone += 0.1f, seconds(0.1f)) tank->Attack(0);
  }

  // Both are replaced by each begin, which destroys the units they referred to before.
  engine::Ref<BaseTank> tank, dummy;
};

INSTANTIATE_TEST_SUITE_P(Sides, RosterTest, testing::Values(ETeam::Friendly, ETeam::Enemy));

TEST_P(RosterTest, EachSkillStandsInItsRowAndEachWeaponHurtsAlone) {
  // These skills hurt nobody: they protect, heal or strengthen, or wait for something.
  const std::set<std::string> harmless{
      "Crank",           "PepperBalls",    "CastIron",   "Leather",      "TrimmedWick",   "SpringFever", "WindUpBee",
      "SoakUp",          "LastBite",       "DeepFreeze", "PolishedNose", "BottledPain",   "Wall",        "BridgeUp",
      "ClosedOnSundays", "FindersKeepers", "Forward",    "FieldKitchen", "OutOfTheAshes", "FifthSpout",  "DoubleDoors",
      "ClosedForGood",   "SecondHelping",  "BakedAgain", "NightWatch",   "WolfHour"};
  // Each skill gets a field of its own, so damage done by the one before can't count for it.
  forEveryTank([&](const DataBaseCharacter& row) {
    for (std::size_t i = 0; i < row.skillInfor.size(); ++i) {
      begin(row);
      // The row lists the main gun first, then the special, then the automatic skills. Entry 3 is
      // therefore autoSkillCf.at(1).
      BaseAttack& skill = *(i == 0   ? tank->skillCf.at(0)
                            : i == 1 ? tank->specialSkillConfig.at(0)
                                     : tank->autoSkillCf.at(i - 2));
      SCOPED_TRACE(skill.object().name);
      EXPECT_EQ(skill.idAttack, row.skillInfor[i].id);
      EXPECT_TRUE(skill.isUnlock);
      EXPECT_TRUE(skill.animationName.empty() || tank->CheckAnimAvailable(skill.animationName));
      // The harmless ones have still had their id, lock and animation checked; just the damage is
      // left out.
      if (harmless.contains(skill.object().name)) continue;

      // The escort could hurt the dummy too, and its damage would pass for that of the skill.
      if (const auto escort = tank->object().child("Escort")) escort->destroy();
      // For the main gun and the special no automatic skill matches, so this locks the whole list.
      for (const auto& other : tank->autoSkillCf) other->isUnlock = other == &skill;
      seconds(1.1f);
      // An automatic skill, from entry 2 on, gets no order and has to fire by itself within the 7
      // seconds.
      if (i == 0) tank->Attack(0);
      if (i == 1) tank->SpecialSkill();
      seconds(7);
      EXPECT_GT(dealt(), 0);
    }
  });
}

// A shot that is thrown high or far must not come down behind him.
TEST_P(RosterTest, EachSpecialHurtsWhoStandsClose) {
  constexpr float Close = 9;
  const std::set<std::string> harmless{"Wall", "Forward"};
  forEveryTank([&](const DataBaseCharacter& row) {
    begin(row);
    // This leaves the lambda, not the test: the loop goes on with the next tank.
    if (harmless.contains(tank->specialSkillConfig.at(0)->object().name)) return;
    if (const auto escort = tank->object().child("Escort")) escort->destroy();
    for (const auto& skill : tank->autoSkillCf) skill->isUnlock = false;
    // Just the distance changes, to 9 in front of the tank; the dummy keeps its height.
    dummy->object().setPosition({Close * static_cast<float>(tank->DicMove), dummy->object().position().y});
    seconds(1.1f);
    tank->SpecialSkill();
    seconds(7);
    EXPECT_GT(dealt(), 0);
  });
}

TEST_P(RosterTest, OldFurrowHitsHarderAtTheStartAndAfterEachOrder) {
  constexpr DataTypeResource OldFurrow{RES_type::Char_Player, 15};
  begin(hub().dbCharacter().GetDatabaseCharacter(OldFurrow));
  // Taken from plainStats(), because the tank's own damage is expected to be doubled in the first
  // second.
  const int usual = plainStats()->damage;
  for (int orders = 0; orders < 3; ++orders) {
    // One round reads the damage after 1 second, doubled, and after 15.5 seconds, back to usual,
    // and then orders the special. So round 0 checks the start, and rounds 1 and 2 check the
    // orders given at the end of the round before.
    seconds(1);
    EXPECT_NEAR(tank->stats->damage, usual * 2, 1) << orders;
    seconds(14.5f);
    EXPECT_EQ(tank->stats->damage, usual) << orders;
    tank->SpecialSkill();
  }
}

// The sling is a kind of gun without flash and sound, so both come from an event of the figure's animation.
TEST_P(RosterTest, TumblecartsSlingFlashes) {
  constexpr DataTypeResource Tumblecart{RES_type::Char_Player, 4};
  begin(hub().dbCharacter().GetDatabaseCharacter(Tumblecart));
  // No order is given here: the first automatic skill has to switch this object on by its own
  // firing.
  const engine::Object& flash = tank->autoSkillCf.at(0)->subFX->object();
  EXPECT_FALSE(flash.active());
  seconds(1);
  EXPECT_TRUE(flash.active());
}

TEST_P(RosterTest, TheComputerFightsWithEachFromAfar) {
  forEveryTank([&](const DataBaseCharacter& row) {
    begin(row);
    // Far beyond the 27 at which begin places the dummy at most.
    dummy->object().setPosition({70.f * static_cast<float>(tank->DicMove), 2.1f});
    tank->InitController(nullptr);
    seconds(20);
    EXPECT_GT(tank->lastTimeSkill, 0);
    EXPECT_GT(dealt(), 600);  // of 2000 that a gun would do which never missed
  });
}

TEST_P(RosterTest, AStepInWhichNothingBeginsAllocatesNothing) {
  StepWatch& watch = engine::World::create("Watch").add<StepWatch>();
  forEveryTank([&](const DataBaseCharacter& row) {
    // The watch is off while begin spawns units and while the first 16 seconds run, since both may
    // allocate.
    watch.switchOn(false);
    begin(row);
    fireEverything(16);  // lists have their size afterwards
    watch.switchOn(true);
    watch.quietSteps = watch.greedySteps = 0;
    fireEverything(4);
    // Without enough quiet steps in the last 4 seconds, about 240 frames, the zero below would
    // prove nothing.
    EXPECT_GT(watch.quietSteps, 40);
    EXPECT_EQ(watch.greedySteps, 0);
  });
}

TEST_P(RosterTest, WhoDiesOrLeavesInTheMiddleOfItsSkillsLeavesNothingBehind) {
  // With reincarnation off, the first ending is a death for good. The other two skip the way
  // through lost health.
  const std::function<void()> ends[] = {[this] { tank->reincarnation = false, tank->SetHealth(0); },
                                        [this] { tank->OnDeathImmediatly(true); },
                                        [this] { tank->object().destroy(); }};
  forEveryTank([&](const DataBaseCharacter& row) {
    for (float time = 0.2f; const auto& end : ends) {
      begin(row);
      seconds(1.1f);
      tank->SetHealth(tank->stats->health * 6 / 10);
      // exchange hands over the old time and stores the next, so the three endings come after 0.2,
      // 0.6 and 1 second of firing.
      fireEverything(std::exchange(time, time + 0.4f));
      int deaths = 0;
      // The callback holds a reference to a local. That works because the tank has to be gone by
      // the end of the round, when a single unit is left.
      tank->OnActionDeath.add([&deaths] { ++deaths; });
      end();
      for (BaseCharacter* const unit : engine::World::findAll<BaseCharacter>()) {
        if (unit->object().name == "BeeCar") unit->object().destroy();  // it is a unit of its own, and fights on
      }
      seconds(5.5f);  // what was in the air has come down
      const int before = dealt();
      seconds(13);
      EXPECT_EQ(dealt(), before);
      // Zero is allowed, as an ending may pass without an announcement, but two would mean that
      // one death was told twice.
      EXPECT_LE(deaths, 1);
      EXPECT_TRUE(engine::World::findAll<Projectile>().empty());
      EXPECT_EQ(engine::World::findAll<BaseCharacter>().size(), 1u);
    }
  });
}

TEST_P(RosterTest, WhoIsSetUpAgainInTheMiddleOfItsSkillsIsAsNew) {
  // The lists are compared exactly and in order. A value that is restored only roughly, a line
  // left over or a skill too many makes them differ.
  const auto numbers = [this] {
    std::vector<float> all{static_cast<float>(tank->stats->damage),
                           tank->DmgTaken(),
                           tank->LifeSteal,
                           tank->slowPercent,
                           tank->RbBody->mass(),
                           float(tank->isStun),
                           static_cast<float>(tank->object().allBelow<engine::Line>().size())};
    for (const BaseAttack* const skill : tank->object().allBelow<BaseAttack>())
      all.insert(all.end(), {skill->delay, skill->dameRate, skill->dameRateSplit, float(skill->totalBullet)});
    return all;
  };
  forEveryTank([&](const DataBaseCharacter& row) {
    begin(row);
    dummy->object().setPosition({200, 2});
    seconds(1.1f);
    const std::vector<float> fresh = numbers();
    for (const bool dies : {false, true}) {
      tank->SetHealth(tank->stats->health / 10);
      fireEverything(0.5f);
      if (dies) {
        // Must be set before the health reaches 0, so that this death leads to a revival, for
        // which the loop below waits.
        tank->reincarnation = true;
        tank->SetHealth(0);
        while (tank->IsDeath) frames(1);
      } else {
        tank->Respawn();
      }
      // The same 1.1 seconds as before fresh was taken, so both lists show the tank at the same
      // age.
      seconds(1.1f);
      EXPECT_EQ(numbers(), fresh) << (dies ? "after a revival" : "for a new stage");
      seconds(15);
    }
  });
}

// ---- Against enemies who queue

using QueueTest = BattleTest;

TEST_F(QueueTest, WhatBurstsAmongTheEnemiesReachesTheSecond) {
  constexpr std::int16_t Cinderstove = 2, Tumblecart = 4, Nettlehop = 6;
  for (const auto& [id, isSpecial] : {std::pair{Tumblecart, false}, {Cinderstove, true}, {Nettlehop, true}}) {
    const auto foe = [](float x) { return &spawn({{RES_type::Char_Enemy, 0}, nullptr, ETeam::Enemy, x}); };
    // The tank comes first, then the two foes, 6.8 apart. The last one is checked.
    const std::array units{&spawn({.type = {RES_type::Char_Player, id}}), foe(18), foe(24.8f)};
    for (const auto& skill : units[0]->autoSkillCf) skill->isUnlock = false;
    frames(70);
    isSpecial ? units[0]->SpecialSkill() : units[0]->Attack(0);
    frames(150);
    EXPECT_LT(units[2]->CurrentHealth(), units[2]->stats->health) << id;
    // The next round spawns at once, without a frame between, so these units have to be gone
    // immediately.
    for (BaseTank* const unit : units) unit->object().destroyNow();
  }
}

TEST_F(QueueTest, EmbersFlareUpUnderASparkAndNotBesideEachOther) {
  const auto shoot = [](const char* path, engine::Vec2 place, engine::Vec2 direction) {
    const auto shot = engine::instantiate<Projectile>(engine::Template::load(path), nullptr, {.position = place});
    shot->Init(direction, 42, engine::LayerMask::of(Const::Layer_Enemies), {.damage = 100}, {});
    return shot;
  };
  std::vector<engine::Ref<Projectile>> embers;
  // Three embers lie 2 apart with no direction. They get 30 frames beside each other before the
  // spark comes.
  for (const float x : {0.f, 2.f, 4.f}) embers.push_back(shoot("Bullets/Cinderstove/Embers", {x, 0}, {}));
  const auto flares = [&embers] {
    return std::ranges::count_if(embers, [](const auto& one) { return one->object().child("Flare")->active(); });
  };
  frames(30);
  EXPECT_EQ(flares(), 0);
  shoot("Bullets/Cinderstove/Cinder", {-10, 3}, {1, 0.1f});
  frames(60);
  EXPECT_EQ(flares(), 3);
}

}
