#pragma once

#include "framework/ui/UIManager.h"
#include "platform/local/LocalStore.h"
#include "quests/events/EventManager.h"
#include "shop/packs/IAPManager.h"
#include "support/GameTest.h"

// A player who looks at offers and buys things.
class ShoppingTest : public GameTest {
 protected:
  using GameTest::GameTest;

  static constexpr DataTypeResource Gems{RES_type::Gem, 0}, Gold{RES_type::Gold, 0};
  static constexpr std::int64_t Hour = 3'600'000, Day = 24 * Hour;

  static IAPManager& packs() { return *AbsIAPManager::Find().as<IAPManager>(); }
  static engine::LocalStore& store() { return static_cast<engine::LocalStore&>(engine::Store::current()); }
  static int gems() { return hub().GetRes(Gems); }

  bool showsOffer() { return !packs().holdPopupPack->allBelow<UIBase>().empty(); }

  // Presses a price, agrees in the store, and looks at what has come.
  void buy(std::string_view price) {
    go({price, "Store/Window/Yes"});
    closeRewards();
  }

  void closeRewards() {
    while (isOpen(UIName::ReceiveGift)) go({"CONTINUE"});
  }

  // An event that has begun an hour ago and shows this tank.
  void startEvent(EEventName name, EEventPosition position, std::int16_t tank) {
    EventManager::Instance()->AddEventData({{.id = "event_" + std::to_string(tank),
                                             .name = name,
                                             .position = position,
                                             .startTime = now() - Hour,
                                             .endActiveTime = 10 * Day,
                                             .endPreviewTime = 10 * Day,
                                             .preview = {RES_type::Char_Player, tank}}});
    EventManager::Instance()->SaveDataEvent();
  }
};
