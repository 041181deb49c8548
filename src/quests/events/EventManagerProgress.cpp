// What the player collects in an event, and what he takes for it.
#include "data/DataManager.h"
#include "data/Receipt.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "framework/MGTime.h"
#include "quests/events/BossSecretDataManager.h"
#include "quests/events/EventManager.h"
#include "quests/mail/MailManager.h"
#include "sdk/analytics/LogServer.h"

namespace {

bool collects(const DB_Event& event, int idCollection) {
  return event.idCollection == idCollection && event.GetStatus(MGTime::GetUtcTime()) != EEventStatus::Close;
}

constexpr int MailOfEvent = 0;

// The mail with a pass's left gifts is numbered by the day on which the pass began: no two begin on the same.
int mailIdOf(const DB_Event& pass) {
  return static_cast<int>(pass.startTime / MGTime::Day);
}

std::string idOfUncounted(int idCollection) {
  return "uncounted_" + std::to_string(idCollection);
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

// Items that come while no event collects them, such as stamps between two months' passes, wait for the next one.
void EventManager::KeepUncounted(std::int16_t idCollection, int amount) {
  DataEventUser& record = WaitingRecord(idCollection);
  record.progress = engine::addSaturated(record.progress, amount);
  SaveDataEventUser(record.id);
}

// A payment may take longer than the pass for which it was made.
void EventManager::UnlockNextVip(std::int16_t idCollection) {
  DataEventUser& record = WaitingRecord(idCollection);
  record.unlockVip = true;
  SaveDataEventUser(record.id);
  CountUncounted();
}

// Items that wait for the next event have a record of their own, so that they travel with the account.
DataEventUser& EventManager::WaitingRecord(std::int16_t idCollection) {
  DataEventUser& record = DefaultDataEvent(idOfUncounted(idCollection));
  away.waiting[record.id] = std::numeric_limits<std::int64_t>::max();
  SaveDataEvent();
  return record;
}

void EventManager::CountUncounted() {
  for (const DB_Event& event : listEvent) {
    const std::string id = idOfUncounted(event.idCollection);
    const DataEventUser waiting = RecordOf(id);
    if ((waiting.progress == 0 && !waiting.unlockVip) || !collects(event, event.idCollection)) continue;
    Forget(id);
    // The first level of a pass is a present, which must not swallow what was earned.
    const bool isPass = event.name == EEventName::BattlePass && !event.Steps().empty();
    if (isPass) RaiseProgress(event, event.Steps().front().require);
    if (isPass && waiting.unlockVip) SetUnlockVip(event.id, true);
    AddProgress(event.idCollection, waiting.progress, true);
    SaveDataEvent();
  }
}

void EventManager::AddProgress(const std::string& id, int value, bool isAdd) {
  if (const DB_Event* const event = GetEventData(id, false)) AddProgressTo(*event, value, isAdd);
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
  if (event.name == EEventName::Halloween) return BossSecretDataManager::Instance()->GetDamage(event.id);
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
  return RecordOf(gift.idEvent).GetAmountUsed(gift.type, gift.idGift);
}

void EventManager::SetGiftState(const DB_EventGift& gift, bool stateGift, bool isSetAmountUsed, int AmountUsed,
                                bool isAdd) {
  DataEventUser& record = DefaultDataEvent(gift.idEvent);
  record.SetGiftState(gift.type, gift.idGift, stateGift);
  if (isSetAmountUsed) record.SetAmountUsed(gift.type, gift.idGift, AmountUsed, isAdd);
  SaveDataEventUser(gift.idEvent);
}

bool EventManager::IsUsedUp(const DB_Event& event, const DB_EventGift& gift) const {
  return event.name == EEventName::Exchange ? GetAmountUsed(gift) >= gift.limitAmount : IsClaim(gift);
}

bool EventManager::CanClaim(const DB_Event& event, const DB_EventGift& gift) const {
  using enum EEventGiftName;
  const bool isTrackOpen = gift.type == Normal || (gift.type == Vip && IsUnlockVip(event.id));
  return isTrackOpen && IsDone(event, gift) && !IsUsedUp(event, gift);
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
  std::vector<DataResource> rewards;
  bool hasClaimed = false;
  for (const DB_EventGift& gift : gifts) {
    if (!CanClaim(*event, gift)) continue;
    DataEventUser& record = GetDataEventUser(*event);
    record.SetGiftState(gift.type, gift.idGift, true);
    if (event->name == EEventName::Exchange) {
      record.SetAmountUsed(gift.type, gift.idGift, 1, true);
      record.progress -= gift.require;
    }
    hasClaimed = true;
    rewards.insert(rewards.end(), gift.data.begin(), gift.data.end());
  }
  if (!hasClaimed) return false;
  SaveDataEventUser(event->id);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::fixed_ui, LogServer::Event(event->name), rewards);
  return true;
}

// A pass has no day for collecting, and its premium gifts are paid for. So what is left of them comes by mail.
void EventManager::MailLeftGifts(const DB_Event& event) const {
  const bool isOver = event.CloseTime() <= MGTime::GetUtcTime();  // else the clock was set back
  if (event.name != EEventName::BattlePass || !isOver) return;
  Receipt left;
  for (const DB_EventGift& step : GetClaimable(event)) left.Add({.gifts = step.data});
  if (left.gifts.empty()) return;
  MailManager::Instance()->CreateMailLocal(MailOfEvent, mailIdOf(event),
                                           {.idIconLeft = 1,
                                            .desLeft = "event_pass",
                                            .title = "event_pass_left",
                                            .des = "event_pass_left_des",
                                            .gifts = left.gifts});
}

// A pass whose left gifts were mailed may not have ended after all: the clock was wrong, or the server has prolonged
// it. The mail is taken back then.
void EventManager::TakeLeftGiftsBack(const DB_Event& event) {
  if (event.name != EEventName::BattlePass) return;
  if (!MailManager::Instance()->TakeBackMailLocal(MailOfEvent, mailIdOf(event))) return;
  for (const DB_EventGift& step : GetClaimable(event)) SetGiftState(step, true, false, 0, false);
}

void EventManager::SetUnlockVip(const std::string& idEvent, bool isUnlock) {
  DefaultDataEvent(idEvent).unlockVip = isUnlock;
  SaveDataEventUser(idEvent);
}

// ---- Packs

void EventManager::SetBuyEventPack(const DB_Event& event, PackType type, std::int16_t purchase, bool isAdd) {
  GetDataEventUser(event).SetPurchasePackEvent(type, purchase, isAdd);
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

bool EventManager::HasNoti(std::string_view id) {
  const DB_Event* const event = GetEventData(id);
  return event && HasNotiEvent(*event);
}

bool EventManager::HasNotiTabEvent() const {
  return std::ranges::any_of(listEvent, [this](const DB_Event& event) {
    const bool isOpen = event.GetStatus(MGTime::GetUtcTime()) != EEventStatus::Close;
    return isOpen && std::ranges::count(listPositionInUIEvent, event.position) > 0 && HasNotiEvent(event);
  });
}
