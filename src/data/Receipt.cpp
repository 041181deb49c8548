#include "data/Receipt.h"

#include "data/GameManager.h"
#include "data/GiftReceiver.h"
#include "data/GiftScreen.h"
#include "framework/ui/UIManager.h"

namespace {

bool IsIn(GameState state) {
  return GameManager::Instance()->gameState == state;
}

engine::Routine ShowInMenus(std::function<void()> show) {
  co_await engine::Until([] { return IsIn(GameState::MENU); });
  UIManager::Instance()->ShowAbove(std::move(show));
}

}

void Receipt::Add(const Receipt& other) {
  for (const DataResource& gift : other.gifts) {
    if (gift.IsItem()) {
      gifts.push_back(gift);  // each item has a cell of its own on the reward screen
    } else {
      GiftReceiver::addSameGift(gifts, gift);
    }
  }
  newTanks.insert(newTanks.end(), other.newTanks.begin(), other.newTanks.end());
}

void Receipt::Show(ETypeReceiveGiftt type, std::function<void()> onClosed) const {
  const bool hasList = type != ETypeReceiveGiftt::none && type != ETypeReceiveGiftt::unlockUnit && !gifts.empty();
  const auto screens = UIManager::Instance();
  if (!screens || (!hasList && newTanks.empty())) {
    if (type != ETypeReceiveGiftt::none && onClosed) onClosed();
    return;
  }
  std::function<void()> show = [type, onClosed = std::move(onClosed),
                                shown = hasList ? gifts : std::vector<DataResource>{}, tanks = newTanks] {
    UIManager::Instance()->ShowUI<GiftScreen>(UIName::ReceiveGift, onClosed)->ShowGift(type, shown, tanks);
  };
  // What a slow store or ad brings during a battle would cover it, and the foes would fire on.
  if (IsIn(GameState::PLAYING)) {
    screens->start(ShowInMenus(std::move(show)));
  } else {
    screens->ShowAbove(std::move(show));
  }
}
