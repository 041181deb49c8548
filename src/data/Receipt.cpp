#include "data/Receipt.h"

#include "data/GameManager.h"
#include "data/GiftReceiver.h"
#include "data/GiftScreen.h"
#include "framework/ui/UIManager.h"

namespace {

bool IsIn(GameState state) {
  return GameManager::Instance()->gameState == state;
}
bool IsFighting() {
  return IsIn(GameState::PLAYING) || IsIn(GameState::PAUSE);
}
bool AreOthersShown() {
  return bool(UIManager::Instance()->GetUiActive(UIName::ReceiveGift));
}

void ShowInTurn(const std::function<void()>& show);

// A slow store or ad may bring gifts in a battle, which would go on behind them.
engine::Routine ShowLater(std::function<void()> show) {
  if (IsFighting()) co_await engine::Until([] { return IsIn(GameState::MENU); });
  co_await engine::Until([] { return !AreOthersShown(); });
  ShowInTurn(show);
}

void ShowInTurn(const std::function<void()>& show) {
  UIManager::Instance()->ShowAbove([show] {
    if (!IsFighting() && !AreOthersShown()) return show();
    UIManager::Instance()->start(ShowLater(show));
  });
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
  ShowInTurn(
      [type, onClosed = std::move(onClosed), shown = hasList ? gifts : std::vector<DataResource>{}, tanks = newTanks] {
        UIManager::Instance()->ShowUI<GiftScreen>(UIName::ReceiveGift, onClosed)->ShowGift(type, shown, tanks);
      });
}
