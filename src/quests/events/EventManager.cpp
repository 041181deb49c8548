// Which events run, and the files of the player's records in them.
#include "quests/events/EventManager.h"

#include <map>

#include "data/account/AccountPart.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/ListenToSync.h"
#include "data/modes/MinigameDataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "engine/At.h"
#include "engine/Owned.h"
#include "framework/MGTime.h"
#include "framework/requests/ListApi.h"
#include "framework/store/LoadOrNew.h"
#include "framework/ui/UIManager.h"
#include "quests/events/BossSecretDataManager.h"
#include "quests/events/EventCalendar.h"
#include "records/FileNames.h"
#include "records/saved/DataOther.h"

DESCRIBE(DataEventsAway, void, waiting)
DESCRIBE(EventManager, engine::Component, allDbEventLocal, listPositionInUIEvent)

namespace {

// The writing half of the account's sync; OnSynchData is the reading half.
const AccountPart Events([](DataOther& account) {
  account.eventUser = EventManager::Instance()->GetRecordsOfAccount();
});

constexpr char FILE_DATA_EVENT[] = "dadastuasaer.vade";
constexpr char FILE_DATA_EVENT_USER[] = "daetaevsfentuasaer_";
constexpr char FILE_EVENTS_AWAY[] = "events_away.vade";
// Stands in for the closing time of a synced record whose event isn't known here. It is longer
// than the longest month, so no monthly event outlasts it.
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

}

void EventManager::onCreated() {
  Singleton::onCreated();
  // Must come before the records, which are found through the ids in listEvent and away.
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

void EventManager::onStep() {
  if (GameManager::Instance()->gameState != GameState::MENU) return;
  UpdateEvent();
  // The flag may have been raised by a lookup outside the menu. It waits here until the menu is
  // shown, then causes one refresh, however many events have closed.
  if (std::exchange(hasClosedOne, false)) UIManager::Instance()->RefreshUI();
}

void EventManager::OnNewDay() {
  for (const auto& [id, record] : dicDataEventUser) {
    // Records with nothing to reset are skipped, which spares writing their files.
    if (record->collectDaily == 0 && !record->guildBoss) continue;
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
  if (order.type != PackType::BattlePassPack) return;
  // The lookup may itself close the event, if it ran out during the purchase. Its record still
  // tells the collection, so the unlocking goes to the next event of that collection.
  if (GetEventData(order.idEvent)) return SetUnlockVip(order.idEvent, true);
  UnlockNextVip(RecordOf(order.idEvent).idCollection);
}

// The other device may know events that this one hasn't heard of yet, and its local events have their own ids. What is
// over stays known, so that a clock that is set back doesn't bring it again, unclaimed.
void EventManager::OnSynchData(DataUser& newData) {
  // A copy, since Forget erases from dicDataEventUser. It also keeps the ids alive that are passed
  // to Forget.
  const auto records = dicDataEventUser;
  for (const auto& [id, record] : records) {
    if (!IsOver(id)) Forget(id);
  }
  std::vector<DB_Event> local;
  for (const DataEventUserRef& record : newData.OtherData->eventUser) {
    // The records must be in place before AddEventData, or BeginIfNew would take the events for
    // new ones and start their games afresh.
    dicDataEventUser[record->id] = record;
    SaveDataEventUser(record->id);
    away.waiting[record->id] = MGTime::GetUtcTime() + LongestEvent;
    const auto event = EventCalendar::Recall(allDbEventLocal, record->id);
    if (event && isRunning(*event)) local.push_back(*event);
  }
  // A position holds the local events of one device only: those recalled from the account push out
  // the ones that were started here.
  std::erase_if(listEvent, [&](const DB_Event& event) {
    return EventCalendar::IsLocal(event) && std::ranges::count(local, event.position, &DB_Event::position) > 0;
  });
  AddEventData(local);
  for (const DB_Event& event : listEvent) {
    // The loop above put every synced id into waiting, also those of listed events, which don't
    // belong there. Listed events that the account doesn't know lost their record at the top and
    // get a fresh one.
    away.waiting.erase(event.id);
    BeginIfNew(event);
  }
  SaveDataEvent();
}

// ---- The list

// The server's answer comes when home is shown already, which must then show the ways to its events and their offers.
void EventManager::RequestEventsForHome() {
  UpdateEvent();
  // Lowered before asking, so that RequestNextPass doesn't ask again while the answer is on its
  // way. Any status but 1 raises it again; the |= keeps a pass that has closed in the meantime.
  const bool wasPassOver = std::exchange(isPassOver, false);
  RequestEventOnline([this, wasPassOver](int status) {
    if (status != 1) isPassOver |= wasPassOver;
    if (status != 1 || listEvent.empty()) return;
    if (const auto packs = AbsIAPManager::Find()) packs->ActivePack();
    UIManager::Instance()->RefreshUI();
  });
}

void EventManager::RequestNextPass() {
  if (isPassOver) RequestEventsForHome();
}

void EventManager::RequestEventOnline(std::function<void(int)> cb) {
  // The setting is in seconds: 60 becomes 60'000 ms. It is widened first, so that the product
  // can't overflow an int.
  if (MGTime::IsRecent(LastTimeRequestEvent(), std::int64_t{ConfigStats::cfTimeRequestEvent()} * 1000)) {
    UpdateEvent();
    if (cb) cb(2);
    return;
  }
  const auto onAnswer = [this, cb](const API_RequestEvent::List& events) {
    // Set for a failed answer too, so a failure also has to wait out the interval before the next
    // request.
    DataManager::Instance()->SetLongValue(EKeyLong::last_time_request_event, MGTime::GetUtcTime());
    if (events) AddEventData(*events);
    UpdateEvent();
    if (events) SaveDataEvent();
    if (cb) cb(events ? 1 : 0);
  };
  API_RequestEvent::Instance().RequestData(engine::owned(this, onAnswer), ApiManager::TimeOut);
}

void EventManager::RequestEventLocal() {
  const int state = cfStateRequestLocalEvent;
  // Starts nothing new, but events that are already listed run on to their end.
  if (state == 0) return;
  for (DB_Event& event : listEvent) {
    if (state != 1 && EventCalendar::IsLocal(event)) event.EndEvent();
  }
  // Events ended just above leave the list here in the same way as those that ran out, with their
  // left gifts mailed.
  UpdateEvent();
  if (state != 1) return;
  std::vector<DB_Event> due;
  requestEventLocal(due);
  if (due.empty()) return;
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
  for (const auto& [id, closeTime] : away.waiting) {
    const auto event = EventCalendar::Recall(allDbEventLocal, id);
    // Ids of the server's events are in waiting as well; Recall gives nothing for them.
    if (event && event->position == groups.type) knownByStart[event->startTime].push_back(*event);
  }
  const std::int64_t now = MGTime::GetUtcTime();
  const auto next = knownByStart.upper_bound(now);
  // The latest known start that isn't ahead of the clock. Events of one position and start share
  // one window, so looking at the first tells whether all of them run.
  if (next != knownByStart.begin() && isRunning(std::prev(next)->second.front())) return std::prev(next)->second;

  std::vector<DB_Event> fresh = EventCalendar::Start(groups, now);
  // Known events that start later must not overlap with fresh ones. If some are known from Monday
  // the 15th and the clock now says the 10th, events from the 8th would last thirteen and a half
  // days, past the 15th, and are dropped.
  if (next != knownByStart.end()) std::erase_if(fresh, [&](const auto& e) { return e.CloseTime() > next->first; });
  return fresh;
}

// The games of luck and Halloween's board keep their progress elsewhere, and begin anew with an event that the account
// hasn't met.
void EventManager::BeginIfNew(const DB_Event& event) {
  if (dicDataEventUser.contains(event.id)) return;
  GetDataEventUser(event);
  // Saved at once, so that the event still counts as met after a restart.
  SaveDataEventUser(event.id);
  DataManager::Instance()->minigameDataManager->BeginEvent(event.name);
}

// Changes the list and away only in memory; the callers save them with SaveDataEvent afterwards.
void EventManager::AddEventData(const std::vector<DB_Event>& newEvent) {
  constexpr std::size_t Most = 100;  // each has a file of its own
  for (DB_Event event : newEvent) {
    const bool isListed = std::ranges::count(listEvent, event.id, &DB_Event::id) > 0;
    // A listed event is replaced even if its new version has closed, which lets the server end it
    // early; the next UpdateEvent drops it. A new one must be running and find room: with 99
    // listed, the first of two is taken.
    if (event.id.empty() || (!isListed && (!isRunning(event) || listEvent.size() >= Most))) continue;
    event.Init();
    away.waiting.erase(event.id);
    if (!isListed) BeginIfNew(event);
    if (!isListed) TakeLeftGiftsBack(event);
    MergeEntry(listEvent, std::move(event), &DB_Event::id);
  }
  // Comes after the loop, when all the new events are listed.
  CountUncounted();
}

void EventManager::UpdateEvent() {
  // Runs on each step in the menu, so it leaves early, without saving, when nothing has closed.
  if (std::ranges::all_of(listEvent, isRunning)) return;
  for (const DB_Event& event : std::exchange(listEvent, {})) {
    if (isRunning(event)) {
      listEvent.push_back(event);
      continue;
    }
    // Makes the record if there is none and notes the collection in it, which is needed once the
    // event is off the list.
    GetDataEventUser(event);
    SaveDataEventUser(event.id);
    MailLeftGifts(event);
    away.waiting[event.id] = event.CloseTime();
    hasClosedOne = true;
    // A pass whose start is still ahead of the clock, as after the clock was set back, isn't taken
    // for one that has ended.
    isPassOver |= event.name == EEventName::BattlePass && event.startTime <= MGTime::GetUtcTime();
  }
  // Before saving, so that the file doesn't keep ids whose records are gone.
  ForgetOldest();
  SaveDataEvent();
}

const DB_Event* EventManager::GetEventData(std::string_view id, bool isUpdateEvent) {
  // An update can rebuild listEvent. Pass false while going through the list or holding a pointer
  // from an earlier lookup.
  if (isUpdateEvent) UpdateEvent();
  return engine::findBy(listEvent, id, &DB_Event::id);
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

// Both files are written together because events move between the two: saving one alone could
// leave an event in both or in neither.
void EventManager::SaveDataEvent() const {
  SaveLoadUtil::SaveData(listEvent, FILE_DATA_EVENT);
  SaveLoadUtil::SaveData(away, FILE_EVENTS_AWAY);
}

// ---- The records

void EventManager::LoadDataEventUser() {
  const auto load = [this](const std::string& id) {
    const auto record = SaveLoadUtil::LoadData<DataEventUserRef>(getPathDataEventUser(id));
    // Without a file no entry is made, so BeginIfNew still sees the event as new.
    if (record) dicDataEventUser[id] = *record;
  };
  for (const DB_Event& event : listEvent) load(event.id);
  for (const auto& [id, until] : away.waiting) load(id);
}

// Reading must not create an entry, since BeginIfNew takes any entry for an event already met.
const DataEventUser& EventManager::RecordOf(const std::string& idEvent) const {
  static const DataEventUser Empty;
  return dicDataEventUser.contains(idEvent) ? *dicDataEventUser.at(idEvent) : Empty;
}

DataEventUser& EventManager::DefaultDataEvent(const std::string& idEvent) {
  DataEventUserRef& record = dicDataEventUser[idEvent];
  // The lookup above inserts an empty pointer for an unknown id, which has to be filled before
  // anyone reads it. Saving is left to the caller.
  if (!record) record = std::make_shared<DataEventUser>(DataEventUser{.id = idEvent});
  return *record;
}

DataEventUser& EventManager::GetDataEventUser(const DB_Event& event) {
  DataEventUser& record = DefaultDataEvent(event.id);
  record.idCollection = event.idCollection;
  return record;
}

// The record must exist already; GetDataEventUser makes it.
void EventManager::SaveDataEventUser(const std::string& idEvent) const {
  SaveLoadUtil::SaveData(*dicDataEventUser.at(idEvent), getPathDataEventUser(idEvent));
}

// A listed event isn't in waiting, so it doesn't count as over, nor does a waiting one whose
// closing time lies ahead.
bool EventManager::IsOver(const std::string& idEvent) const {
  const auto closing = away.waiting.find(idEvent);
  return closing != away.waiting.end() && closing->second <= MGTime::GetUtcTime();
}

std::vector<DataEventUserRef> EventManager::GetRecordsOfAccount() const {
  std::vector<DataEventUserRef> records;
  for (const auto& [id, record] : dicDataEventUser) {
    if (!IsOver(id)) records.push_back(record);
  }
  return records;
}

void EventManager::ForgetOldest() {
  constexpr std::size_t Remembered = 100;
  while (away.waiting.size() > Remembered) {
    // A copy, because Forget erases the entry that holds this key and still needs the id
    // afterwards to delete the file.
    const std::string oldest = away.waiting.begin()->first;
    Forget(oldest);
    BossSecretDataManager::Instance()->DeleteEvent(oldest);
  }
}

void EventManager::Forget(const std::string& idEvent) {
  away.waiting.erase(idEvent);
  if (dicDataEventUser.erase(idEvent)) SaveLoadUtil::DeleteFile(getPathDataEventUser(idEvent));
}
