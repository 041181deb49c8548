#include "records/saved/DataEventUser.h"

DESCRIBE(StateGiftEvent, void, id, state, amountUsed)
DESCRIBE(DataEventGiftUser, void, type, state)
DESCRIBE(DataEventGuildBoss, void, dameAttack, countAttackBossDaily)
DESCRIBE(DataEventPack, void, type, purchase)
DESCRIBE(DataEventUser, void, id, idCollection, unlockVip, progress, hasView, collectDaily, lastTimeWatchAds,
         purchaseEvent, giftState, guildBoss)

const StateGiftEvent* DataEventUser::GetGift(EEventGiftName track, std::int16_t id) const {
  const auto gifts = std::ranges::find(giftState, track, &DataEventGiftUser::type);
  if (gifts == giftState.end()) return nullptr;
  const auto gift = std::ranges::find(gifts->state, id, &StateGiftEvent::id);
  return gift == gifts->state.end() ? nullptr : &*gift;
}

StateGiftEvent& DataEventUser::MakeGift(EEventGiftName track, std::int16_t id) {
  if (const StateGiftEvent* const known = GetGift(track, id)) return const_cast<StateGiftEvent&>(*known);
  auto gifts = std::ranges::find(giftState, track, &DataEventGiftUser::type);
  if (gifts == giftState.end()) gifts = giftState.insert(gifts, {.type = track});
  return gifts->state.emplace_back(StateGiftEvent{.id = id});
}

bool DataEventUser::IsClaim(EEventGiftName track, std::int16_t id) const {
  const StateGiftEvent* const gift = GetGift(track, id);
  return gift && gift->state == 1;
}

int DataEventUser::GetPurchasePackEvent(PackType pack) const {
  const auto bought = std::ranges::find(purchaseEvent, pack, &DataEventPack::type);
  return bought == purchaseEvent.end() ? 0 : bought->purchase;
}
