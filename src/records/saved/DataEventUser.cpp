/*
 * Keeps a player's progress in one event as lists searched by key: gifts by track and then by
 * step, packs by type, boss attacks by boss. Getters change nothing and fall back to defaults,
 * while setters first create the entry they need and then replace or add to its number.
 */
#include "records/saved/DataEventUser.h"

#include "engine/At.h"
#include "engine/Numbers.h"

DESCRIBE(StateGiftEvent, void, id, state, amountUsed)
DESCRIBE(DataEventGiftUser, void, type, state)
DESCRIBE(DataEventGuildBoss, void, dameAttack, countAttackBossDaily)
DESCRIBE(DataEventPack, void, type, purchase)
DESCRIBE(DataEventUser, void, id, idCollection, unlockVip, progress, hasView, collectDaily, lastTimeWatchAds,
         purchaseEvent, giftState, guildBoss)

namespace {

// The first entry with that key, which is appended if there is none.
template <class Entry, class Key>
Entry& entryOf(std::vector<Entry>& list, Key Entry::* key, Key value) {
  const auto known = std::ranges::find(list, value, key);
  if (known != list.end()) return *known;
  // Appending can move the list's storage, so references taken from the same list earlier must not
  // be used afterwards.
  list.emplace_back().*key = value;
  return list.back();
}

// Both arguments share one type, so the new value must have exactly the field's type: an int won't
// compile against an int16_t field.
template <class Number>
void change(Number& number, Number v, bool isAdd) {
  // The sum stops at the type's limit instead of wrapping round: 32767 plus 1 stays 32767 in an
  // int16_t.
  number = isAdd ? engine::addSaturated(number, v) : v;
}

DataEventGuildBoss& made(std::shared_ptr<DataEventGuildBoss>& guildBoss) {
  if (!guildBoss) guildBoss = std::make_shared<DataEventGuildBoss>();
  return *guildBoss;
}

}

// ---- Steps

StateGiftEvent DataEventUser::GetGift(EEventGiftName typeGift, std::int16_t idGift) const {
  const auto* const track = engine::findBy(giftState, typeGift, &DataEventGiftUser::type);
  // A missing track or step ends in a default StateGiftEvent, whose id is 0 and not idGift. The
  // result is a copy, so changing it doesn't touch the record.
  const auto* const step = track ? engine::findBy(track->state, idGift, &StateGiftEvent::id) : nullptr;
  return step ? *step : StateGiftEvent();
}

StateGiftEvent& DataEventUser::SetDefaultGift(EEventGiftName typeGift, std::int16_t idGift) {
  // The inner call finds or adds the track, the outer one the step within it.
  return entryOf(entryOf(giftState, &DataEventGiftUser::type, typeGift).state, &StateGiftEvent::id, idGift);
}

bool DataEventUser::IsClaim(EEventGiftName typeGift, std::int16_t idGift) const {
  return GetGift(typeGift, idGift).state == 1;
}

int DataEventUser::GetAmountUsed(EEventGiftName typeGift, std::int16_t idGift) const {
  return GetGift(typeGift, idGift).amountUsed;
}

void DataEventUser::SetGiftState(EEventGiftName typeGift, std::int16_t idGift, bool state) {
  // True is stored as 1, the value that IsClaim looks for.
  SetDefaultGift(typeGift, idGift).state = state;
}

void DataEventUser::SetAmountUsed(EEventGiftName typeGift, std::int16_t idGift, int v, bool isAdd) {
  change(SetDefaultGift(typeGift, idGift).amountUsed, v, isAdd);
}

// ---- The guild's bosses

int DataEventUser::GetCountAttackGuildBossDaily(std::int16_t bossId) const {
  return guildBoss ? ValueOf(guildBoss->countAttackBossDaily, bossId) : 0;
}

void DataEventUser::SetCountAttackGuildBossDaily(std::int16_t bossId, int v, bool isAdd) {
  // The boss record is made on the first write; until then the getters answer 0.
  change(ValueIn(made(guildBoss).countAttackBossDaily, bossId), v, isAdd);
}

void DataEventUser::SetDameAttackBossGuild(int v, bool isAdd) {
  change(made(guildBoss).dameAttack, v, isAdd);
}

// ---- Packs

int DataEventUser::GetPurchasePackEvent(PackType type) const {
  const auto bought = std::ranges::find(purchaseEvent, type, &DataEventPack::type);
  return bought == purchaseEvent.end() ? 0 : bought->purchase;
}

void DataEventUser::SetPurchasePackEvent(PackType type, std::int16_t purchase, bool isAdd) {
  change(entryOf(purchaseEvent, &DataEventPack::type, type).purchase, purchase, isAdd);
}
