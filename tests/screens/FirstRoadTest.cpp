#include <gtest/gtest.h>

#include <filesystem>

#include "data/DataManager.h"
#include "driver/Driver.h"
#include "WatchLog.h"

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

// The whole road of a first evening: from the splash to a reward that is still there the next morning.
TEST(FirstRoadTest, ANewPlayerWinsTheFirstLevelAndKeepsWhatItGives) {
  const auto folder = std::filesystem::temp_directory_path() / "first-road";
  std::filesystem::remove_all(folder);
  int gold = 0;
  {
    Driver driver({.scene = 0, .data = folder});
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
    EXPECT_TRUE(driver.shows("UiMain"));
    gold = DataManager::Instance()->GetRes(RES_type::Gold);
    EXPECT_GE(gold, 15000);  // enough for the workshop
  }
  Driver driver({.scene = 0, .data = folder});
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("UiMain") && !driver.shows("Splash"); }, 10));
  EXPECT_EQ(DataManager::Instance()->GetRes(RES_type::Gold), gold);
  EXPECT_EQ(DataManager::Instance()->DbCampain->Level, 2);
  std::filesystem::remove_all(folder);
}

}
