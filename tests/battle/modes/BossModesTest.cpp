#include "battle/levels/modes/LevelBattleship.h"
#include "battle/levels/modes/LevelBossSecret.h"
#include "battle/levels/modes/LevelGuildBoss.h"
#include "data/modes/BossSecretDataManager.h"
#include "data/modes/ModeConfigs.h"
#include "data/modes/ShipTrips.h"
#include "ModeTest.h"
#include "progression/drones/DroneManager.h"

namespace {

using testing::ElementsAre;

class ShipTest : public ModeTest {
 protected:
  static DroneManager& drones() { return *DroneManager::Instance(); }
  static LevelBattleship& battle() { return *levels().currentLevel.as<LevelBattleship>(); }
  static int stones() { return hub().GetRes({RES_type::RockDrone, 0}) + hub().GetRes({RES_type::RockDrone, 1}); }

  void sail(std::string_view button) {
    go({button});
    ASSERT_TRUE(runUntil([&] { return shows("Shoot"); }, 20));
  }
  void clearStages(int stages) {
    for (int stage = 0; stage < stages; ++stage) {
      const int reached = battle().stateBoss;
      ASSERT_TRUE(runUntil([&] { return hit(*enemies().at(0), 100), battle().stateBoss > reached; }, 10));
    }
  }
};

TEST_F(ShipTest, EachStageBringsAStoneWhetherTheTankLastsOrNot) {
  give(ShipTrips::Ticket, 1 - ShipTrips::Tickets());
  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");
  tank()->IsUndying = true;
  clearStages(2);
  ASSERT_TRUE(runUntil([&] { return shows("UiEndBattleship"); }, 130));
  killAndRestart();
  EXPECT_EQ(stones(), 2);
  EXPECT_EQ(ShipTrips::Tickets(), 1);

  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Sail");
  clearStages(1);
  ASSERT_TRUE(dieUntil("UiEndBattleship"));
  go({"UiEndBattleship//Continue"});
  EXPECT_EQ(stones(), 3);
  EXPECT_EQ(ShipTrips::Tickets(), 0);
  EXPECT_EQ(text("Best/Stage"), "Stage 2");
}

TEST_F(ShipTest, ASweepRepeatsTheBestTripForEachTicket) {
  drones().SetMaxStageBattleShip(4);
  give(ShipTrips::Ticket, 3 - ShipTrips::Tickets());
  go({"UiMain/Play", "ShipTab", "Ship//Sweep", "UiSweepMode//Max", "UiSweepMode//Previous"});
  go({"UiSweepMode//Start"});
  killAndRestart();
  EXPECT_EQ(stones(), 8);
  EXPECT_EQ(ShipTrips::Tickets(), 1);
}

TEST_F(ShipTest, GivingUpCostsNothing) {
  go({"UiMain/Play", "ShipTab"});
  sail("Ship//Free");
  go({"Pause", "Home"});
  run(10);
  EXPECT_THAT(ends, ElementsAre(LevelPassStatus::EndOther));
  EXPECT_TRUE(drones().IsFreePlayBattleship());
}

using EventBossTest = ModeTest;

TEST_F(EventBossTest, AGuildsBossPaysForTheDamageOfALostFight) {
  GameManager::Instance()->gameMode = GameMode::GuildBoss;
  levels().StartGuildBossLevel(0, 20, ELevelDiff::Hard);
  ASSERT_TRUE(runUntil([] { return !enemies().empty() && enemies().front()->CanTakeDamage(); }, 20));
  const auto boss = enemies().front();
  hit(*boss, 500);
  const int dealt = boss->stats->health - boss->CurrentHealth();
  ASSERT_TRUE(dieUntil("UiWinGuildBoss"));
  EXPECT_GE(std::stoi(text("UiWinGuildBoss//Damage/Number")), dealt);
  go({"UiWinGuildBoss//Continue"});
  EXPECT_FALSE(levels().currentLevel);
  EXPECT_EQ(ends.size(), 1u);
}

TEST_F(EventBossTest, TheHalloweenBossCountsNoMoreDamageThanItHasHealth) {
  GameManager::Instance()->gameMode = GameMode::EventBossSecret;
  levels().StartEventBossSecret(EEventName::Halloween, "autumn");
  waitForTank();
  hold("MoveRight");
  ASSERT_TRUE(winUntil("UIWinHalloween"));
  const int health = EventLevelConfig::LevelsOf(EEventName::Halloween).front().dmgHPLevelEventBoss.hpInLevel;
  killAndRestart();
  EXPECT_EQ(BossSecretDataManager::Instance()->DbBossSecret("autumn").damage, health);
}

}
