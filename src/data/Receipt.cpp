#include "data/Receipt.h"

#include "data/GameManager.h"
#include "data/GiftReceiver.h"
#include "data/GiftScreen.h"
#include "framework/ui/UIManager.h"

namespace {

// From a battle's beginning until its result opens.
bool IsFighting() {
  const GameState state = GameManager::Instance()->gameState;
  return state != GameState::MENU && (state != GameState::GAMEOVER || !UIManager::Instance()->GetLastUiActive());
}

// What a slow store or ad brings in a battle is seen once the player has left the battle and its result.
engine::Routine ShowInTurn(std::function<void()> show) {
  while (!UIManager::Instance()->IsFree()) {
    if (IsFighting()) co_await engine::Until([] { return GameManager::Instance()->gameState == GameState::MENU; });
    co_await engine::NextFrame();
  }
  show();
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
  screens->start(ShowInTurn(
      [type, onClosed = std::move(onClosed), shown = hasList ? gifts : std::vector<DataResource>{}, tanks = newTanks] {
        UIManager::Instance()->ShowUI<GiftScreen>(UIName::ReceiveGift, onClosed)->ShowGift(type, shown, tanks);
      }));
}
