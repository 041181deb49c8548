#include "quests/events/EventManager.h"

#include <map>

#include "data/account/AccountPart.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/ListenToSync.h"
#include "data/packs/AbsIAPManager.h"
#include "engine/At.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "framework/MGTime.h"
#include "framework/requests/ListApi.h"
#include "framework/store/LoadOrNew.h"
#include "framework/store/SaveTogether.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventCalendar.h"
#include "records/FileNames.h"
#include "records/saved/DataOther.h"

// Which events run, and the files of the player's records in them.

DESCRIBE(DataEventsAway, void, waiting, closed, shelved)
DESCRIBE(EventManager, engine::Component, allDbEventLocal, listPositionInUIEvent)

namespace {

const AccountPart Events([](DataOther& account) {
  for (const auto& [id, record] : EventManager::Instance()->dicDataEventUser) account.eventUser.push_back(record);
});

constexpr char FILE_DATA_EVENT[] = "dadastuasaer.vade";
constexpr char FILE_DATA_EVENT_USER[] = "daetaevsfentuasaer_";
constexpr char FILE_EVENTS_AWAY[] = "events_away.vade";
constexpr std::int64_t LongestEvent = 32 * MGTime::Day;

// 0: no local events; 1: the calendar starts them; anything else ends them all.
constexpr Setting<int> cfStateRequestLocalEvent{"cf_state_request_local_event", 1};

struct API_RequestEvent : ListApi<API_RequestEvent, DB_Event> {
  static constexpr char Path[] = "/event/list?";
};

std::string getPathDataEventUser(const std::string& idEvent) {
  return FILE_DATA_EVENT_USER + FileNamePart(idEvent) + ".ab";
}

std::int64_t LastTimeRequestEvent() {
  return DataManager::Instance()->GetLongValue(EKeyLong::last_time_request_event);
}

bool isRunning(const DB_Event& event) {
  return event.GetStatus(MGTime::GetUtcTime()) != EEventStatus::Close;
}

// The games of luck and Halloween keep their progress elsewhere, and clear it when their event closes.
bool hasAllInItsRecord(const DB_Event& event) {
  using enum EEventName;
  return event.name != RollDice && event.name != SlotMachine && event.name != Halloween;
}

}

void EventManager::onCreated() {
  Singleton::onCreated();
  LoadDataEvent();
  LoadDataEventUser();
  GameManager::OnStartGame->add(this, &EventManager::OnStart);
  GameManager::OnNewDay->add(this, &EventManager::OnNewDay);
  GameManager::OnReceiveGifts->add(this, &EventManager::OnReceiveGifts);
  ListenToSync(this, &EventManager::OnSynchData, "CheckErr SynchData EventManager = {0}");
  AbsIAPManager::OnBuyPack->add(this, &EventManager::OnBuyPack);
}

void EventManager::OnStart() {
  RequestEventsForHome();
  RequestEventLocal();
}

void EventManager::OnNewDay() {
  for (const auto& [id, until] : std::exchange(away.waiting, {})) {
    if (until > MGTime::GetUtcTime()) {
      away.waiting[id] = until;
    } else {
      Shelve(id, until);
    }
  }
  SaveDataEvent();
  for (const auto& [id, record] : dicDataEventUser) {
    record->collectDaily = 0;
    if (record->guildBoss) record->guildBoss->countAttackBossDaily.clear();
    SaveDataEventUser(id);
  }
}

void EventManager::OnReceiveGifts(std::vector<DataResource>& gifts) {
  for (const DataResource& gift : gifts) {
    if (gift.type.resType == RES_type::EventCollection) AddProgress(gift.type.id, gift.amount, true);
  }
}

void EventManager::OnBuyPack(const PackOrder& order) {
  if (order.type == PackType::BattlePassPack && GetEventData(order.idEvent)) SetUnlockVip(order.idEvent, true);
}

// The other device may know events that this one hasn't heard of yet, and its local events have their own ids.
void EventManager::OnSynchData(DataUser& newData) {
  while (!dicDataEventUser.empty()) DropRecord(std::string(dicDataEventUser.begin()->first));
  away = {.closed = away.closed};
  std::vector<DB_Event> local;
  for (const DataEventUserRef& record : newData.OtherData->eventUser) {
    dicDataEventUser[record->id] = record;
    SaveDataEventUser(record->id);
    away.waiting[record->id] = MGTime::GetUtcTime() + LongestEvent;
    const auto event = EventCalendar::Recall(allDbEventLocal, record->id);
    if (event && isRunning(*event)) local.push_back(*event);
  }
  std::erase_if(listEvent, [&](const DB_Event& event) {
    return EventCalendar::IsLocal(event) && std::ranges::count(local, event.position, &DB_Event::position) > 0;
  });
  AddEventData(local);
  for (const DB_Event& event : listEvent) away.waiting.erase(event.id);
  SaveDataEvent();
}

// ---- The list

// The server's answer comes when home is shown already, which must then show the ways to its events.
void EventManager::RequestEventsForHome() {
  UpdateEvent();
  const bool wasPassOver = std::exchange(isPassOver, false);
  RequestEventOnline([this, wasPassOver](int status) {
    if (status != 1) isPassOver |= wasPassOver;
    if (status == 1 && !listEvent.empty()) UIManager::Instance()->RefreshUI();
  });
}

void EventManager::RequestNextPass() {
  if (isPassOver) RequestEventsForHome();
}

void EventManager::RequestEventOnline(std::function<void(int)> cb) {
  constexpr int TimeOut = 15;  // seconds
  if (MGTime::IsRecent(LastTimeRequestEvent(), std::int64_t{ConfigStats::cfTimeRequestEvent()} * 1000)) {
    UpdateEvent();
    if (cb) cb(2);
    return;
  }
  const auto onAnswer = [this, cb](const API_RequestEvent::List& events) {
    const SaveTogether together;
    DataManager::Instance()->SetLongValue(EKeyLong::last_time_request_event, MGTime::GetUtcTime());
    if (events) AddEventData(*events);
    UpdateEvent();
    if (events) SaveDataEvent();
    if (cb) cb(events ? 1 : 0);
  };
  API_RequestEvent::Instance().RequestData(engine::owned(this, onAnswer), TimeOut);
}

void EventManager::RequestEventLocal() {
  const int state = cfStateRequestLocalEvent;
  if (state == 0) return;
  for (DB_Event& event : listEvent) {
    if (state != 1 && EventCalendar::IsLocal(event)) event.EndEvent();
  }
  UpdateEvent();
  if (state != 1) return;
  std::vector<DB_Event> due;
  requestEventLocal(due);
  if (due.empty()) return;
  const SaveTogether together;
  AddEventData(due);
  SaveDataEvent();
}

// A position gets new local events only when its last ones have gone.
void EventManager::requestEventLocal(std::vector<DB_Event>& listNewEventLocal) const {
  for (const auto& groups : allDbEventLocal) {
    const auto isThere = [&](const DB_Event& e) { return EventCalendar::IsLocal(e) && e.position == groups->type; };
    if (std::ranges::any_of(listEvent, isThere)) continue;
    std::ranges::copy(GetLocalEventsDue(*groups), std::back_inserter(listNewEventLocal));
  }
}

// A weekly event's id holds the hour of the start that made it. So after the clock has been set back and forth, the
// calendar would start the same weeks again under another id, without their progress and their claims.
std::vector<DB_Event> EventManager::GetLocalEventsDue(const WrapGroupDB_Event& groups) const {
  std::map<std::int64_t, std::vector<DB_Event>> knownByStart;
  for (const auto* const ids : {&away.waiting, &away.closed}) {
    for (const auto& [id, closeTime] : *ids) {
      const auto event = EventCalendar::Recall(allDbEventLocal, id);
      if (event && event->position == groups.type) knownByStart[event->startTime].push_back(*event);
    }
  }
  const std::int64_t now = MGTime::GetUtcTime();
  const auto next = knownByStart.upper_bound(now);
  if (next != knownByStart.begin() && isRunning(std::prev(next)->second.front())) return std::prev(next)->second;

  std::vector<DB_Event> fresh = EventCalendar::Start(groups, now);
  if (next != knownByStart.end()) std::erase_if(fresh, [&](const auto& e) { return e.CloseTime() > next->first; });
  return fresh;
}

void EventManager::AddEventData(const std::vector<DB_Event>& newEvent) {
  for (DB_Event event : newEvent) {
    const bool hasClosed = away.closed.contains(event.id) && away.closed.at(event.id) >= event.CloseTime();
    if (event.id.empty() || (hasClosed && !Reopen(event))) continue;
    event.Init();
    away.waiting.erase(event.id);
    MergeEntry(listEvent, std::move(event), &DB_Event::id);
  }
  CountUncounted();
}

void EventManager::UpdateEvent() {
  const std::int64_t now = MGTime::GetUtcTime();
  const auto isClosed = [now](const DB_Event& event) { return event.GetStatus(now) == EEventStatus::Close; };
  std::vector<DB_Event> closed;
  std::ranges::copy_if(listEvent, std::back_inserter(closed), isClosed);
  if (closed.empty()) return;
  const SaveTogether together;
  std::erase_if(listEvent, isClosed);
  for (const DB_Event& event : closed) {
    if (now < event.startTime) {  // the clock was set back, so the event is still to come
      away.waiting[event.id] = event.CloseTime();
    } else {
      Close(event);
    }
  }
  SaveDataEvent();
}

void EventManager::Close(const DB_Event& event) {
  Shelve(event.id, event.CloseTime());
  if (!hasAllInItsRecord(event)) away.shelved.erase(event.id);
  isPassOver |= event.name == EEventName::BattlePass;
  GameManager::OnCloseEvent(event.id, event.idCollection, event.name, event.position);
}

void EventManager::Shelve(const std::string& idEvent, std::int64_t closeTime) {
  constexpr std::size_t Remembered = 100;
  away.closed[idEvent] = closeTime;
  away.shelved[idEvent] = DefaultDataEvent(idEvent);
  DropRecord(idEvent);
  if (away.closed.size() <= Remembered) return;
  const std::string oldest = away.closed.begin()->first;
  away.closed.erase(oldest);
  away.shelved.erase(oldest);
}

bool EventManager::Reopen(const DB_Event& event) {
  if (!isRunning(event) || !away.shelved.contains(event.id)) return false;
  DefaultDataEvent(event.id) = away.shelved.at(event.id);
  SaveDataEventUser(event.id);
  away.shelved.erase(event.id);
  away.closed.erase(event.id);
  return true;
}

const DB_Event* EventManager::GetEventData(std::string_view id, bool isUpdateEvent) {
  if (isUpdateEvent) UpdateEvent();
  const auto event = std::ranges::find(listEvent, id, &DB_Event::id);
  return event == listEvent.end() ? nullptr : &*event;
}

const DB_Event* EventManager::GetEventData(EEventName name, EEventPosition position, bool isUpdateEvent) {
  if (isUpdateEvent) UpdateEvent();
  const auto event =
      std::ranges::find_if(listEvent, [&](const auto& e) { return e.name == name && e.position == position; });
  return event == listEvent.end() ? nullptr : &*event;
}

void EventManager::LoadDataEvent() {
  listEvent = *LoadOrNew<std::vector<DB_Event>>(FILE_DATA_EVENT);
  away = *LoadOrNew<DataEventsAway>(FILE_EVENTS_AWAY);
  for (DB_Event& event : listEvent) event.Init();
}

void EventManager::SaveDataEvent() const {
  const SaveTogether together;
  SaveLoadUtil::SaveData(listEvent, FILE_DATA_EVENT);
  SaveLoadUtil::SaveData(away, FILE_EVENTS_AWAY);
}

// ---- The records

void EventManager::LoadDataEventUser() {
  const auto load = [this](const std::string& id) {
    const auto record = SaveLoadUtil::LoadData<DataEventUserRef>(getPathDataEventUser(id));
    if (record) dicDataEventUser[id] = *record;
  };
  for (const DB_Event& event : listEvent) load(event.id);
  for (const auto& [id, until] : away.waiting) load(id);
}

const DataEventUser& EventManager::RecordOf(const std::string& idEvent) const {
  static const DataEventUser Empty;
  return dicDataEventUser.contains(idEvent) ? *dicDataEventUser.at(idEvent) : Empty;
}

DataEventUser& EventManager::DefaultDataEvent(const std::string& idEvent) {
  DataEventUserRef& record = dicDataEventUser[idEvent];
  if (!record) record = std::make_shared<DataEventUser>(DataEventUser{.id = idEvent});
  return *record;
}

DataEventUser& EventManager::GetDataEventUser(const DB_Event& event) {
  DataEventUser& record = DefaultDataEvent(event.id);
  record.idCollection = event.idCollection;
  return record;
}

void EventManager::SaveDataEventUser(const std::string& idEvent) const {
  SaveLoadUtil::SaveData(*dicDataEventUser.at(idEvent), getPathDataEventUser(idEvent));
}

void EventManager::DropRecord(const std::string& idEvent) {
  if (dicDataEventUser.erase(idEvent)) SaveLoadUtil::DeleteFile(getPathDataEventUser(idEvent));
}
