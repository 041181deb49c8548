#pragma once

#include "battle/lane/LevelCommander.h"
#include "battle/modes/ModeTest.h"
#include "battle/units/CommanderTower.h"
#include "data/modes/CommanderDataManager.h"
#include "data/Receipt.h"
#include "framework/MGTime.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventManager.h"
#include "quests/tasks/QuestManager.h"

// A player for whom the calendar runs: he gets events and login gifts, and with them the offers that they bring. He
// begins on Tuesday, 2 January 2024, at 9 o'clock.
class RewardsTest : public ModeTest {
 protected:
  static constexpr DataTypeResource Gems{RES_type::Gem, 0}, Gold{RES_type::Gold, 0};
  static constexpr DataTypeResource Sugar{RES_type::EventCollection, 0}, Stamps{RES_type::EventCollection, 2};
  static constexpr std::int64_t Day = MGTime::Day, Hour = Day / 24;

  RewardsTest() : ModeTest(prepare, withEvents()) { run(0.2f); }

  static Options withEvents() {
    Options options = shortcuts::plainStart();
    options.preferences["cf_state_request_local_event"] = 1;
    options.preferences["local_server_events"] = 1;
    return options;
  }
  static void prepare() {
    openModes();
    hub().SetIntValue(EKeyInt::idx_day_gift7Day, 0);
  }

  static QuestManager& quests() { return *QuestManager::Instance(); }
  static EventManager& events() { return *EventManager::Instance(); }
  static const DB_Event* eventAt(EEventPosition position) {
    events().UpdateEvent();
    const auto found = std::ranges::find(events().listEvent, position, &DB_Event::position);
    return found == events().listEvent.end() ? nullptr : &*found;
  }
  static void collect(const DataTypeResource& item, int amount) {
    hub().Grant("test", {{item, amount}});
    UIManager::Instance()->RefreshUI();
  }

  void fightUntil(std::string_view result) {
    ASSERT_TRUE(runUntil([&] { return shows("MoveRight") && tank(); }, 10));
    run(2);                           // the curtain opens
    tank()->ImmortalDuration = 1000;  // his tank never grows, and the levels do
    hold("MoveRight");
    EXPECT_TRUE(winUntil(result)) << result;
    release("MoveRight");
  }

  void winInTheTournament() {
    CommanderDataManager::Current().CompleteTutorial();
    go({"Tournament/Open", "Fight"});
    const auto lane = [] { return levels().currentLevel.as<LevelCommander>(); };
    ASSERT_TRUE(runUntil([&] { return lane() && GameManager::Instance()->gameState == GameState::PLAYING; }, 20));
    run(1.1f);
    lane()->enemyTower->Death(true, 0);
    ASSERT_TRUE(runUntil([&] { return shows("UiWinCommander"); }, 10));
  }

  // Leaves the reward screen, past any new tank.
  void takeRewards() {
    for (int page = 0; page < 10 && isOpen(UIName::ReceiveGift); ++page) go({"CONTINUE"});
  }
  // Presses for as long as it brings something. The answer is how often.
  int claimAll(std::string_view control) {
    int claims = 0;
    for (; claims < 100 && tryPress(control); ++claims) takeRewards();
    return claims;
  }
  // Closes what opens by itself, unless the gift of the day is wanted, which lies on top.
  void wakeUp(int days = 1, bool closesGifts = true) {
    restartNextDay(days);
    run(0.5f);
    watchAds();
    if (!closesGifts) return;
    tryPress("UiGift7Day//Close");
    closeOffers();
  }
  void closeOffers() {
    while (tryPress("PackPopups//Close")) {
    }
  }
};
