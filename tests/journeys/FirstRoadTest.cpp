#include <gtest/gtest.h>

#include "data/DataManager.h"
#include "driver/Driver.h"
#include "support/WatchLog.h"

namespace {

// Does what a control allows, as a player tries things.
bool attempt(Driver& driver, void (Driver::*what)(std::string_view), std::string_view control) {
  try {
    (driver.*what)(control);
    return true;
  } catch (const CantDo&) {
    return false;
  }
}

void holdFor(Driver& driver, std::string_view control, float seconds) {
  if (!attempt(driver, &Driver::hold, control)) return;
  driver.run(seconds);
  attempt(driver, &Driver::release, control);
}

// Somebody who has never played: he keeps shooting, waves the barrel about and drives on now and then.
bool fight(Driver& driver) {
  constexpr int Rounds = 80;
  for (int round = 0; round < Rounds && !driver.shows("UiWinCampain"); ++round) {
    attempt(driver, &Driver::hold, "Shoot");
    holdFor(driver, round % 2 == 0 ? "BarrelUp" : "BarrelDown", 0.35f);
    driver.run(1.2f);
    if (round % 3 == 0) holdFor(driver, "MoveRight", 1.2f);
    attempt(driver, &Driver::press, "Special");
  }
  return driver.shows("UiWinCampain");
}

// The tutorial lets him go once the tank can't grow any more.
int spendInWorkshop(Driver& driver) {
  constexpr int Enough = 30;
  int upgrades = 0;
  for (; upgrades < Enough && !attempt(driver, &Driver::press, "Home"); ++upgrades) {
    attempt(driver, &Driver::press, "UPGRADE");
    driver.run(0.5f);
  }
  return upgrades;
}

// The whole road of a first evening, by pressing what a player presses: from the splash to the second win, and what is
// there the next morning.
TEST(FirstRoadTest, ANewPlayerWinsUpgradesWinsAgainAndKeepsItAll) {
  const TemporaryFolder folder;
  int gold = 0;
  {
    Driver driver({.scene = 0, .data = folder.path()});
    ASSERT_TRUE(driver.runUntil([&] { return driver.shows("CONTINUE") && !driver.shows("Splash"); }, 5));
    driver.press("CONTINUE");
    driver.press("CONTINUE");
    driver.run(1);
    driver.press("PLAY");
    driver.press("Levels/Level");
    driver.press("FIGHT!");
    driver.run(2);
    ASSERT_TRUE(fight(driver));
    driver.run(2);
    driver.press("Ways/Continue");
    driver.run(3);
    driver.press("UPGRADE");
    driver.run(1);
    EXPECT_EQ(spendInWorkshop(driver), 9);
    driver.run(1);

    driver.press("PLAY");
    driver.press("UiSelectLevel/Newest");
    EXPECT_TRUE(driver.shows("LEVEL 2"));
    driver.press("FIGHT!");
    driver.run(2);
    ASSERT_TRUE(fight(driver));
    driver.run(2);
    driver.press("Ways/Continue");
    driver.run(3);
    EXPECT_TRUE(driver.shows("UiMain") && driver.shows("Hand"));  // the tutorial leads on to the shop
    gold = DataManager::Instance()->GetRes(RES_type::Gold);
  }
  Driver driver({.scene = 0, .data = folder.path()});
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("UiMain") && !driver.shows("Splash"); }, 10));
  const auto hub = DataManager::Instance();
  EXPECT_TRUE(gold > 0 && hub->GetRes(RES_type::Gold) == gold);
  EXPECT_EQ(hub->DbCampain->Level, 3);
  EXPECT_EQ(hub->GetCurrentDataUnit()->level, 10);
}

}
