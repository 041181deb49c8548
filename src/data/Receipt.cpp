#include "data/Receipt.h"

#include "data/GiftReceiver.h"
#include "data/GiftScreen.h"
#include "framework/ui/UIManager.h"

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
  screens->ShowAbove(
      [type, onClosed = std::move(onClosed), shown = hasList ? gifts : std::vector<DataResource>{}, tanks = newTanks] {
        UIManager::Instance()->ShowUI<GiftScreen>(UIName::ReceiveGift, onClosed)->ShowGift(type, shown, tanks);
      });
}
