#include "data/DataManager.h"
#include "data/modes/BossSecretDataManager.h"
#include "data/Receipt.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "framework/MGTime.h"
#include "framework/store/SaveTogether.h"
#include "quests/events/EventManager.h"
#include "sdk/analytics/LogServer.h"

// What the player collects in an event, and what he takes for it.

namespace {

bool collects(const DB_Event& event, int idCollection) {
  return event.idCollection == idCollection && event.GetStatus(MGTime::GetUtcTime()) != EEventStatus::Close;
}

}

// ---- Progress

void EventManager::AddProgress(std::int16_t idCollection, int value, bool isAdd) {
  bool isCounted = false;
  for (const DB_Event& event : listEvent) {
    if (!collects(event, idCollection)) continue;
    AddProgressTo(event, value, isAdd);
    isCounted = true;
  }
  if (!isCounted && isAdd && value > 0) KeepUncounted(idCollection, value);
}

void EventManager::KeepUncounted(std::int16_t idCollection, int amount) {
  Receipt all{.gifts = away.uncounted};
  all.Add({.gifts = {{{RES_type::EventCollection, idCollection}, amount}}});
  away.uncounted = all.gifts;
  SaveDataEvent();
}

// The first level of a pass is a present, which must not swallow what was earned.
void EventManager::CountUncounted() {
  if (away.uncounted.empty()) return;
  const SaveTogether together;
  for (const DataResource& items : std::exchange(away.uncounted, {})) {
    for (const DB_Event& event : listEvent) {
      const bool isPass = event.name == EEventName::BattlePass && !event.Steps().empty();
      if (isPass && collects(event, items.type.id)) RaiseProgress(event, event.Steps().front().require);
    }
    AddProgress(items.type.id, items.amount, true);
  }
  SaveDataEvent();
}

void EventManager::AddProgress(const std::string& id, int value, bool isAdd) {
  const auto event = std::ranges::find(listEvent, id, &DB_Event::id);
  if (event != listEvent.end()) AddProgressTo(*event, value, isAdd);
}

void EventManager::AddProgressTo(const DB_Event& event, int value, bool isAdd) {
  DataEventUser& record = GetDataEventUser(event);
  const bool isCapped = isAdd && value >= 1 && IsLimitCollectDaily(event);
  const int amount = isCapped ? std::min(value, LIMIT_ITEM_DAILY - record.collectDaily) : value;
  if (isCapped && amount <= 0) return;
  if (isCapped || !isAdd) record.collectDaily = static_cast<std::int16_t>(record.collectDaily + amount);
  record.progress = isAdd ? engine::addSaturated(record.progress, amount) : value;
  SaveDataEventUser(event.id);
}

void EventManager::RaiseProgress(const DB_Event& event, int to) {
  if (GetProgress(event) >= to) return;
  GetDataEventUser(event).progress = to;
  SaveDataEventUser(event.id);
}

int EventManager::GetProgress(const DB_Event& event) const {
  if (event.name == EEventName::GuildBoss) return GetDameDealBossGuild(event.id);
  if (event.name == EEventName::Halloween) return BossSecretDataManager::Instance()->DbBossSecret(event.id).damage;
  return RecordOf(event.id).progress;
}

bool EventManager::IsLimitCollectDaily(const DB_Event& event) {
  return event.limitDaily >= 1 || event.name == EEventName::Fill || event.name == EEventName::Exchange;
}

bool EventManager::CanCollectDaily(const DB_Event& event, int curCollection) {
  return !IsLimitCollectDaily(event) || curCollection < (event.limitDaily > 0 ? event.limitDaily : LIMIT_ITEM_DAILY);
}

std::string EventManager::GetSpriteColletion(std::int16_t idCollection) {
  return DataManager::Instance()->GetSprite(DataTypeResource{RES_type::EventCollection, idCollection});
}

std::vector<DataResourceRdAmount> EventManager::GetItemDropInGame(GameMode gamemode) {
  std::vector<DataResourceRdAmount> items;
  if (gamemode != GameMode::Campain && gamemode != GameMode::Dungeon) return items;
  for (const EEventName name : {EEventName::Fill, EEventName::Exchange}) {
    const DB_Event* const event = GetEventData(name, EEventPosition::Monthly);
    if (!event || event->GetStatus(MGTime::GetUtcTime()) != EEventStatus::Active) continue;
    if (!CanCollectDaily(*event, GetCollectInDay(event->id))) continue;
    const bool isBonus = GetTimeLeftOfBonus(event->id) > 0;
    DataResourceRdAmount& item = items.emplace_back();
    item.type = {RES_type::EventCollection, event->idCollection};
    item.minAmount = isBonus ? 15 : 3;
    item.maxAmount = isBonus ? 20 : 6;
    item.amount = engine::Random::shared().whole(item.minAmount, item.maxAmount);
  }
  return items;
}

// The bonus is for an item, and only the month's events drop it: an ad on another event's page must reach those too.
void EventManager::SetTimeWatchAds(const std::string& id, std::int64_t lastTimeWatchAds) {
  const DB_Event* const watched = GetEventData(id);
  if (!watched) return;
  for (const DB_Event& event : listEvent) {
    if (event.idCollection != watched->idCollection) continue;
    GetDataEventUser(event).lastTimeWatchAds = lastTimeWatchAds;
    SaveDataEventUser(event.id);
  }
}

std::int64_t EventManager::GetTimeLeftOfBonus(const std::string& id) const {
  const std::int64_t left = GetLastTimeWatchAds(id) + TIMESPAN_BONUS_ITEM - MGTime::GetUtcTime();
  return left > TIMESPAN_BONUS_ITEM ? 0 : left;  // a clock that was set back doesn't make it last
}

// ---- Steps

int EventManager::GetAmountUsed(const DB_EventGift& gift) const {
  const StateGiftEvent* const state = RecordOf(gift.idEvent).GetGift(gift.type, gift.idGift);
  return state ? state->amountUsed : 0;
}

void EventManager::SetGiftState(const DB_EventGift& gift, bool stateGift, bool isSetAmountUsed, int AmountUsed,
                                bool isAdd) {
  StateGiftEvent& step = DefaultDataEvent(gift.idEvent).MakeGift(gift.type, gift.idGift);
  step.state = stateGift;
  if (isSetAmountUsed) step.amountUsed = isAdd ? step.amountUsed + AmountUsed : AmountUsed;
  SaveDataEventUser(gift.idEvent);
}

bool EventManager::IsUsedUp(const DB_Event& event, const DB_EventGift& gift) const {
  return event.name == EEventName::Exchange ? GetAmountUsed(gift) >= gift.limitAmount : IsClaim(gift);
}

bool EventManager::CanClaim(const DB_Event& event, const DB_EventGift& gift) const {
  const bool isHis = gift.type == EEventGiftName::Normal || (gift.type == EEventGiftName::Vip && IsUnlockVip(event.id));
  return isHis && GetProgress(event) >= gift.require && !IsUsedUp(event, gift);
}

std::vector<DB_EventGift> EventManager::GetClaimable(const DB_Event& event) const {
  std::vector<DB_EventGift> steps;
  for (const EEventGiftName track : {EEventGiftName::Normal, EEventGiftName::Vip}) {
    std::ranges::copy_if(event.Steps(track), std::back_inserter(steps),
                         [&](const DB_EventGift& step) { return CanClaim(event, step); });
  }
  return steps;
}

bool EventManager::Claim(std::vector<DB_EventGift> gifts) {
  const DB_Event* const event = gifts.empty() ? nullptr : GetEventData(gifts.front().idEvent);
  if (!event) return false;
  const SaveTogether together;
  std::vector<DataResource> rewards;
  bool hasClaimed = false;
  for (const DB_EventGift& gift : gifts) {
    if (!CanClaim(*event, gift)) continue;
    const bool isExchange = event->name == EEventName::Exchange;
    SetGiftState(gift, true, isExchange, 1, true);
    if (isExchange) AddProgressTo(*event, -gift.require, true);
    hasClaimed = true;
    rewards.insert(rewards.end(), gift.data.begin(), gift.data.end());
  }
  if (!hasClaimed) return false;
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::fixed_ui, LogServer::Event(event->name), rewards);
  return true;
}

void EventManager::SetUnlockVip(const std::string& idEvent, bool isUnlock) {
  DefaultDataEvent(idEvent).unlockVip = isUnlock;
  SaveDataEventUser(idEvent);
}

// ---- Packs

void EventManager::SetBuyEventPack(const DB_Event& event, PackType type, std::int16_t purchase, bool isAdd) {
  std::vector<DataEventPack>& packs = GetDataEventUser(event).purchaseEvent;
  const auto known = std::ranges::find(packs, type, &DataEventPack::type);
  DataEventPack& pack = known == packs.end() ? packs.emplace_back(type) : *known;
  pack.purchase = isAdd ? engine::addSaturated(pack.purchase, purchase) : purchase;
  SaveDataEventUser(event.id);
}

bool EventManager::HasBuyEventPack(const std::string& idEvent, PackType type) const {
  return RecordOf(idEvent).GetPurchasePackEvent(type) > 0;
}

// ---- Red dots

bool EventManager::HasNotiEvent(const DB_Event& event) const {
  using enum EEventName;
  return (event.name == Fill || event.name == Exchange || event.name == BattlePass) && !GetClaimable(event).empty();
}

bool EventManager::HasNotiTabEvent() const {
  return std::ranges::any_of(listEvent, [this](const DB_Event& event) {
    const bool isOpen = event.GetStatus(MGTime::GetUtcTime()) != EEventStatus::Close;
    return isOpen && std::ranges::count(listPositionInUIEvent, event.position) > 0 && HasNotiEvent(event);
  });
}
