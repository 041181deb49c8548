#pragma once

#include "battle/lane/LevelCommander.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/CommanderTower.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "driver/LanePlayer.h"
#include "support/FlakyServer.h"
#include "support/GameTest.h"

// A player for whom the tournament is open, on a Tuesday morning.
class CommanderTest : public GameTest {
 protected:
  static constexpr std::int64_t Minute = 60'000, Hour = 60 * Minute, Day = 24 * Hour;

  CommanderTest()
      : GameTest([] {
          shortcuts::skipTutorial();
          shortcuts::reachLevel(13);
          CommanderDataManager::Current().CompleteTutorial();
        }) {}

  static DataCommander& record() { return CommanderDataManager::Data(); }
  static engine::Ref<LevelCommander> lane() { return LevelManager::Instance()->currentLevel.as<LevelCommander>(); }
  static int coins() { return hub().GetRes(RES_type::CommanderCurrency); }

  // The game hears of a jump of the clock on its next frame.
  void pass(std::int64_t milliseconds) { sleep(milliseconds), frame(); }
  void openLobby() { go({"Tournament/Open"}); }
  void waitForPlay() {
    ASSERT_TRUE(runUntil([] { return lane() && GameManager::Instance()->gameState == GameState::PLAYING; }, 20));
    run(1.1f);
  }
  // Ends the running battle at once, and waits for its screen.
  void finish(bool isWon) {
    (isWon ? lane()->enemyTower : lane()->allyTower)->Death(true, 0);
    waitFor(isWon ? "UiWinCommander" : "UiLoseCommander");
  }
  void waitFor(std::string_view shown) {
    ASSERT_TRUE(runUntil([&] { return shows(shown); }, 10)) << shown;
  }

  FlakyServer server;
};
