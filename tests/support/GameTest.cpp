/*
 * Drives the running game for a test by pressing controls, restarting it and reaching into its
 * managers. The constructor waits for the player before `prepare` changes him, and for home only
 * after that. The restarts hand over to Driver and then wait for home again, so a test can go on
 * pressing straight away.
 */
#include "support/GameTest.h"

#include <fstream>

#include "engine/Files.h"
#include "framework/ui/UIManager.h"

GameTest::GameTest(const std::function<void()>& prepare, const Options& options) : Driver(options) {
  shortcuts::waitForPlayer(*this);
  prepare();
  shortcuts::waitForHome(*this);
}

void GameTest::go(std::initializer_list<std::string_view> controls) {
  constexpr float Patience = 6, Glance = 0.1f, ToAct = 0.6f;  // seconds
  for (const std::string_view control : controls) {
    for (float waited = 0;; waited += Glance) {
      try {
        press(control);
        break;
      } catch (const CantDo&) {
        // The waited seconds are counted anew for each control; once they pass 6, the last CantDo
        // goes on to the test.
        if (waited > Patience) throw;
        run(Glance);
      }
    }
    run(ToAct);
  }
}

void GameTest::restart() {
  Driver::restart();
  shortcuts::waitForHome(*this);
}

void GameTest::killAndRestart(const std::function<void()>& meanwhile) {
  Driver::killAndRestart(meanwhile);
  shortcuts::waitForHome(*this);
}

void GameTest::restartNextDay(int days) {
  sleep(std::chrono::milliseconds(std::chrono::days(days)).count());
  restart();
}

bool GameTest::isOpen(UIName screen) {
  return bool(UIManager::Instance()->GetUiActive(screen));
}

void GameTest::give(const DataTypeResource& type, int amount) {
  hub().AddRes(type, amount, "test");
  UIManager::Instance()->RefreshUI();
}

void GameTest::damageTheCampaign() {
  engine::Files::close();
  for (const char* const name : {"data_campain.eddaa", ".data_campain.eddaa.previous"}) {
    std::ofstream(engine::Files::folder() / name) << "torn";
  }
  expectError("data_campain");
}
