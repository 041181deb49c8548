#include "quests/events/EventManager.h"

#include "engine/Numbers.h"
#include "framework/GameManager.h"
#include "framework/MGTime.h"
#include "framework/store/SaveLoadUtil.h"
#include "records/FileNames.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(EventManager, engine::Component, listPositionInUIEvent)

namespace {

constexpr char FILE_DATA_EVENT[] = "dadastuasaer.vade";

std::string fileOf(const std::string& idEvent) {
  return "daetaevsfentuasaer_" + FileNamePart(idEvent) + ".ab";
}

bool isCapped(const DB_Event& event) {
  return event.limitDaily >= 1 || event.name == EEventName::Fill || event.name == EEventName::Exchange;
}

}

void EventManager::onCreated() {
  Singleton::onCreated();
  listEvent = SaveLoadUtil::LoadData<std::vector<DB_Event>>(FILE_DATA_EVENT).value_or(std::vector<DB_Event>{});
  for (const DB_Event& event : listEvent) {
    if (auto record = SaveLoadUtil::LoadData<DataEventUserRef>(fileOf(event.id))) dicDataEventUser[event.id] = *record;
  }
  GameManager::OnNewDay->add(this, &EventManager::OnNewDay);
  GameManager::OnSyncData->add(this, &EventManager::OnSynchData);
}

const DB_Event* EventManager::GetEventData(std::string_view id) {
  UpdateEvent();
  const auto event = std::ranges::find(listEvent, id, &DB_Event::id);
  return event == listEvent.end() ? nullptr : &*event;
}

const DB_Event* EventManager::GetEventData(EEventName name, EEventPosition position) {
  UpdateEvent();
  const auto event =
      std::ranges::find_if(listEvent, [&](const auto& e) { return e.name == name && e.position == position; });
  return event == listEvent.end() ? nullptr : &*event;
}

void EventManager::UpdateEvent() {
  const std::int64_t now = MGTime::GetUtcTime();
  const auto isClosed = [now](const DB_Event& event) { return event.GetStatus(now) == EEventStatus::Close; };
  std::vector<DB_Event> closed;
  std::ranges::copy_if(listEvent, std::back_inserter(closed), isClosed);
  if (closed.empty()) return;
  std::erase_if(listEvent, isClosed);
  SaveDataEvent();
  for (const DB_Event& event : closed) {
    if (dicDataEventUser.erase(event.id)) SaveLoadUtil::DeleteFile(fileOf(event.id));
    GameManager::OnCloseEvent(event.id, event.idCollection, event.name, event.position);
  }
}

void EventManager::AddEventData(const std::vector<DB_Event>& events) {
  for (const DB_Event& event : events) {
    const auto known = std::ranges::find(listEvent, event.id, &DB_Event::id);
    if (known == listEvent.end()) {
      listEvent.push_back(event);
    } else {
      *known = event;
    }
  }
}

std::vector<DataResourceRdAmount> EventManager::GetItemDropInGame(GameMode gamemode) {
  std::vector<DataResourceRdAmount> items;
  if (gamemode != GameMode::Campain && gamemode != GameMode::Dungeon) return items;
  constexpr std::int64_t BonusTime = 600'000;  // ms after an ad in which there is more
  for (const EEventName name : {EEventName::Fill, EEventName::Exchange}) {
    const DB_Event* const event = GetEventData(name, EEventPosition::Monthly);
    const std::int64_t now = MGTime::GetUtcTime();
    if (!event || event->GetStatus(now) != EEventStatus::Active) continue;
    const DataEventUser& record = GetDataEventUser(*event);
    if (record.collectDaily >= LIMIT_ITEM_DAILY) continue;
    const bool isBonus = now - record.lastTimeWatchAds < BonusTime;
    DataResourceRdAmount item;
    item.type = {RES_type::EventCollection, event->idCollection};
    item.minAmount = isBonus ? 15 : 3;
    item.maxAmount = isBonus ? 20 : 6;
    items.push_back(item);
  }
  return items;
}

void EventManager::AddProgress(std::int16_t idCollection, int value, bool isAdd) {
  for (const DB_Event& event : listEvent) {
    if (event.idCollection != idCollection) continue;
    DataEventUser& record = GetDataEventUser(event);
    const bool counts = !isAdd || (value >= 1 && isCapped(event));  // toward the day's limit
    int amount = value;
    if (isAdd && counts) amount = std::min(value, LIMIT_ITEM_DAILY - record.collectDaily);
    if (isAdd && counts && amount <= 0) continue;
    if (counts) record.collectDaily = static_cast<std::int16_t>(record.collectDaily + amount);
    record.progress = isAdd ? engine::addSaturated(record.progress, amount) : value;
    SaveDataEventUser(event.id);
  }
}

void EventManager::SetBuyEventPack(const DB_Event& event, PackType type, std::int16_t purchase, bool isAdd) {
  std::vector<DataEventPack>& packs = GetDataEventUser(event).purchaseEvent;
  const auto known = std::ranges::find(packs, type, &DataEventPack::type);
  DataEventPack& pack = known == packs.end() ? packs.emplace_back(type) : *known;
  pack.purchase = isAdd ? engine::addSaturated(pack.purchase, purchase) : purchase;
  SaveDataEventUser(event.id);
}

bool EventManager::HasBuyEventPack(const std::string& idEvent, PackType type) const {
  const auto record = dicDataEventUser.find(idEvent);
  return record != dicDataEventUser.end() && record->second->GetPurchasePackEvent(type) > 0;
}

DataEventUser& EventManager::GetDataEventUser(const DB_Event& event) {
  DataEventUserRef& record = dicDataEventUser[event.id];
  if (!record)
    record = std::make_shared<DataEventUser>(DataEventUser{.id = event.id, .idCollection = event.idCollection});
  return *record;
}

void EventManager::SaveDataEventUser(const std::string& idEvent) const {
  SaveLoadUtil::SaveData(*dicDataEventUser.at(idEvent), fileOf(idEvent));
}
void EventManager::SaveDataEvent() const {
  SaveLoadUtil::SaveData(listEvent, FILE_DATA_EVENT);
}

bool EventManager::HasNotiEvent(const DB_Event& event) const {
  const auto found = dicDataEventUser.find(event.id);
  const GroupEventGift* const track = event.GetTrack(EEventGiftName::Normal);
  if (found == dicDataEventUser.end() || !track) return false;
  const DataEventUser& record = *found->second;

  for (std::int16_t step = 0; std::cmp_less(step, track->data.size()); ++step) {
    const DB_EventGift& gift = track->data[static_cast<std::size_t>(step)];
    if (record.progress < gift.require) continue;
    if (event.name == EEventName::Exchange) {
      const StateGiftEvent* const taken = record.GetGift(EEventGiftName::Normal, step);
      if ((taken ? taken->amountUsed : 0) < gift.limitAmount) return true;
    } else if (event.name == EEventName::Fill || event.name == EEventName::BattlePass) {
      if (!record.IsClaim(EEventGiftName::Normal, step)) return true;
      const bool hasPaidTrack = event.name == EEventName::BattlePass && record.unlockVip;
      if (hasPaidTrack && !record.IsClaim(EEventGiftName::Vip, step)) return true;
    }
  }
  return false;
}

bool EventManager::HasNotiTabEvent() const {
  return std::ranges::any_of(listEvent, [this](const DB_Event& event) {
    return std::ranges::count(listPositionInUIEvent, event.position) > 0 && HasNotiEvent(event);
  });
}

bool EventManager::GetNotiGuildBoss() {
  constexpr int LIMIT_ATTACK_BOSS = 2;  // a day
  const DB_Event* const event = GetEventData(EEventName::GuildBoss, EEventPosition::GuildBoss);
  if (!event || event->GetStatus(MGTime::GetUtcTime()) != EEventStatus::Active) return false;
  const auto found = dicDataEventUser.find(event->id);
  if (found == dicDataEventUser.end() || !found->second->guildBoss) return true;

  const DataEventGuildBoss& fight = *found->second->guildBoss;
  const auto& attacks = fight.countAttackBossDaily;
  const bool canAttack = std::ranges::any_of(attacks, [](const auto& boss) { return boss.Value < LIMIT_ATTACK_BOSS; });
  if (attacks.empty() || canAttack) return true;
  const GroupEventGift* const track = event->GetTrack(EEventGiftName::Normal);
  for (std::int16_t step = 0; track && std::cmp_less(step, track->data.size()); ++step) {
    const bool isReached = track->data[static_cast<std::size_t>(step)].require <= fight.dameAttack;
    if (isReached && !found->second->IsClaim(EEventGiftName::Normal, step)) return true;
  }
  return false;
}

DataEventGuildBoss& EventManager::GuildBossOf(const std::string& idEvent) {
  DataEventUserRef& record = dicDataEventUser[idEvent];
  if (!record) record = std::make_shared<DataEventUser>(DataEventUser{.id = idEvent});
  if (!record->guildBoss) record->guildBoss = std::make_shared<DataEventGuildBoss>();
  return *record->guildBoss;
}

void EventManager::SetCountAttackBossGuild(const std::string& idEvent, std::int16_t bossId, int v, bool isAdd) {
  auto& attacks = GuildBossOf(idEvent).countAttackBossDaily;
  if (!FindValue(attacks, bossId)) attacks.push_back({.Key = bossId});
  int& count = *FindValue(attacks, bossId);
  count = isAdd ? count + v : v;
  SaveDataEventUser(idEvent);
}

void EventManager::SetDameDealBossGuild(const std::string& idEvent, int v, bool isAdd) {
  int& damage = GuildBossOf(idEvent).dameAttack;
  damage = isAdd ? engine::addSaturated(damage, v) : v;
  SaveDataEventUser(idEvent);
}

void EventManager::OnNewDay() {
  for (const auto& [id, record] : dicDataEventUser) {
    record->collectDaily = 0;
    if (record->guildBoss) record->guildBoss->countAttackBossDaily.clear();
    SaveDataEventUser(id);
  }
}

void EventManager::OnSynchData(DataUser& newData) {
  for (const DB_Event& event : listEvent) {
    const auto& records = newData.OtherData->eventUser;
    const auto synced = std::ranges::find_if(records, [&](const auto& record) { return record->id == event.id; });
    if (synced != records.end()) {
      dicDataEventUser[event.id] = *synced;
      SaveDataEventUser(event.id);
    } else if (dicDataEventUser.erase(event.id)) {
      SaveLoadUtil::DeleteFile(fileOf(event.id));
    }
  }
}
