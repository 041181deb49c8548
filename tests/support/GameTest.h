#pragma once

#include <gmock/gmock.h>

#include "data/DataManager.h"
#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "records/enums/Screens.h"
#include "support/WatchLog.h"

// The whole game, started as a player starts it, with files of its own. A test is its player: it has the driver's
// fingers and eyes, begins at home with the tutorial behind it, and reaches every screen by pressing.
//
//   using WorkshopTest = GameTest;
//   TEST_F(WorkshopTest, AnUpgradeIsKept) {
//     give({RES_type::Gold, 0}, 400);
//     go({"UiMain/Upgrade", "Grow/Upgrade"});
//     restart();
//     EXPECT_EQ(hub().GetCurrentDataUnit()->level, 2);
//   }
class GameTest : public testing::Test, public Driver {
 protected:
  // `prepare` changes the player before he sees home for the first time.
  explicit GameTest(const std::function<void()>& prepare = shortcuts::skipTutorial,
                    const Options& options = shortcuts::plainStart());

  // Presses one control after the other. Each is waited for until a finger can reach it, and has time to act.
  void go(std::initializer_list<std::string_view> controls);

  // Both end at home, with whatever opens above it.
  void restart();
  void killAndRestart(const std::function<void()>& meanwhile = {});
  void restartNextDay(int days = 1);

  static DataManager& hub() { return *DataManager::Instance(); }
  static int held(const DataTypeResource& type) { return hub().GetRes(type); }
  static bool isOpen(UIName screen);
  // The open screens show it at once.
  static void give(const DataTypeResource& type, int amount);

  // Damages what is saved of the campaign, and its spare copy too. The next start finds neither.
  static void damageTheCampaign();
};
