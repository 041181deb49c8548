#pragma once

#include "engine/Random.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "quests/events/EventManager.h"
#include "support/GameTest.h"
#include "support/WatchAds.h"

// A player at the games of luck: all of them are open to him, he owns next to nothing, and he sits through every ad.
class DrawsTest : public GameTest {
 protected:
  static constexpr DataTypeResource Gems{RES_type::Gem, 0}, Gold{RES_type::Gold, 0};
  static constexpr DataTypeResource ticket(std::int16_t id) { return {RES_type::TicketPlayMode, id}; }

  DrawsTest()
      : GameTest([] {
          shortcuts::skipTutorial();
          shortcuts::reachLevel(31);
        }) {
    watchAds();
  }

  engine::Random luck{13};  // for the rules that a test asks itself

  static void setHeld(const DataTypeResource& type, int amount) { give(type, amount - held(type)); }
  static int items() { return static_cast<int>(ItemManager::Instance()->ListItemOwn.size()); }
  static const DB_Item& newestItem() {
    const auto all = ItemManager::Instance();
    return all->GetDbItem(
        std::ranges::max(all->ListItemOwn, {}, [](const DataItemRef& item) { return item->id; })->type);
  }

  // An event that runs for a week from now. Halloween's has the prizes of its board: cell i gives i + 1 gems.
  void startEvent(EEventName name, EEventPosition position) {
    constexpr std::int64_t Week = 7 * 86'400'000;
    DB_Event event{
        .id = "test_" + std::to_string(now()), .name = name, .position = position, .startTime = now() - 1000};
    event.endActiveTime = event.endPreviewTime = Week;
    std::vector<DB_EventGift>& prizes = event.gifts.emplace_back(GroupEventGift{EEventGiftName::Vip}).data;
    for (int cell = 0; cell < 16; ++cell) {
      prizes.push_back({.require = cell == 4 ? 6 : cell == 0 ? 7 : cell % 3, .data = {{Gems, cell + 1}}});
    }
    EventManager::Instance()->AddEventData({event});
    EventManager::Instance()->SaveDataEvent();
    UIManager::Instance()->RefreshUI();
  }

  // Waits for the reward screen and leaves it, past any new tank.
  void takeReward() {
    ASSERT_TRUE(runUntil([] { return isOpen(UIName::ReceiveGift); }, 20));
    for (int page = 0; page < 10 && isOpen(UIName::ReceiveGift); ++page) {
      run(1);
      go({shows("New/Continue") ? "New/Continue" : shows("Many") ? "Many/Continue" : "Few/Window/Continue"});
    }
  }
};
