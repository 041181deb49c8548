#pragma once

#include "framework/Singleton.h"
#include "records/enums/Battle.h"
#include "records/saved/DataEventUser.h"
#include "records/tables/DB_Event.h"

struct DataUser;
struct PackOrder;

// The events that aren't listed and have a record, the latest last, and when each closes in Unix milliseconds. Any of
// them may come, or come again: it was synced from another device, the clock was wrong, or the server has prolonged it.
struct DataEventsAway {
  DESCRIBED(DataEventsAway)
  engine::OrderedMap<std::string, std::int64_t> waiting;
};

// The running events, from the server and from the local calendar, and what the player has reached in each. His record
// doesn't care whether its event is listed: an event that comes again goes on where it was, with all that was claimed.
class EventManager : public master::Singleton<EventManager> {
  DESCRIBED(EventManager)
 public:
  static constexpr int LIMIT_ITEM_DAILY = 200;                  // collected items that count a day
  static constexpr std::int64_t TIMESPAN_BONUS_ITEM = 600'000;  // ms after a rewarded ad in which battles drop more
  static constexpr int LIMIT_ATTACK_BOSS = 2;                   // a day, on each of the guild's bosses

  std::vector<std::shared_ptr<WrapGroupDB_Event>> allDbEventLocal;
  std::vector<EEventPosition> listPositionInUIEvent;  // those on the events screen

  std::vector<DB_Event> listEvent;
  engine::OrderedMap<std::string, DataEventUserRef> dicDataEventUser;  // by the event's id
  std::int64_t lastTimeRequest = 0;  // when a screen last asked for the list, in Unix milliseconds

  void onCreated() override;
  void onStep() override;  // a screen that shows an event sees it end

  // ---- The list. A lookup gives nothing when there is no such event, and what it gives lasts until the next update.
  const DB_Event* GetEventData(std::string_view id, bool isUpdateEvent = true);
  const DB_Event* GetEventData(EEventName name, EEventPosition position, bool isUpdateEvent = true);
  void UpdateEvent();  // drops those that have closed
  // Events that are known already are replaced.
  void AddEventData(const std::vector<DB_Event>& newEvent);
  // 1: the server's events have been added; 0: it failed; 2: it was asked too recently.
  void RequestEventOnline(std::function<void(int)> cb);
  void RequestEventLocal();
  // Asks the server if the pass has ended while the game ran: no screen that would ask can be opened without one.
  void RequestNextPass();
  void SaveDataEvent() const;

  // ---- Progress
  // Adds to, or sets, the progress of every event that collects this item, or of one event.
  void AddProgress(std::int16_t idCollection, int value, bool isAdd);
  void AddProgress(const std::string& id, int value, bool isAdd);
  // Progress that was paid for or given knows no daily limit.
  void RaiseProgress(const DB_Event& event, int to);
  // Collected items or points; for an event with a boss, the damage done.
  int GetProgress(const DB_Event& event) const;
  int GetCollectInDay(const std::string& idEvent) const { return RecordOf(idEvent).collectDaily; }
  static bool IsLimitCollectDaily(const DB_Event& event);
  // Whether battles still drop its item for a player who has collected so many today.
  static bool CanCollectDaily(const DB_Event& event, int curCollection);
  static std::string GetSpriteColletion(std::int16_t idCollection);
  // What a battle may drop for the collections that run this month.
  std::vector<DataResourceRdAmount> GetItemDropInGame(GameMode gamemode);
  void SetTimeWatchAds(const std::string& id, std::int64_t lastTimeWatchAds);
  std::int64_t GetLastTimeWatchAds(const std::string& id) const { return RecordOf(id).lastTimeWatchAds; }
  std::int64_t GetTimeLeftOfBonus(const std::string& id) const;  // milliseconds

  // ---- Steps
  bool IsClaim(const DB_EventGift& gift) const { return RecordOf(gift.idEvent).IsClaim(gift.type, gift.idGift); }
  bool IsDone(const DB_Event& event, const DB_EventGift& gift) const { return GetProgress(event) >= gift.require; }
  int GetAmountUsed(const DB_EventGift& gift) const;
  // Marks a step as taken or not. With `isSetAmountUsed`, how often it was taken is added to or set as well.
  void SetGiftState(const DB_EventGift& gift, bool stateGift, bool isSetAmountUsed, int AmountUsed, bool isAdd);
  // It has been taken, or exchanged as often as it may be.
  bool IsUsedUp(const DB_Event& event, const DB_EventGift& gift) const;
  bool CanClaim(const DB_Event& event, const DB_EventGift& gift) const;
  std::vector<DB_EventGift> GetClaimable(const DB_Event& event) const;
  // Takes those of one event's steps that can be taken, and shows their rewards as one. False when there were none.
  bool Claim(std::vector<DB_EventGift> gifts);
  bool IsUnlockVip(const std::string& idEvent) const { return RecordOf(idEvent).unlockVip; }
  void SetUnlockVip(const std::string& idEvent, bool isUnlock);

  bool HasBuyEventPack(const std::string& idEvent, PackType type) const;
  void SetBuyEventPack(const DB_Event& event, PackType type, std::int16_t purchase, bool isAdd);

  // ---- Red dots: whether a collection or a pass has something to take.
  bool HasNotiEvent(const DB_Event& event) const;
  bool HasNoti(std::string_view id);
  bool HasNotiTabEvent() const;

  // ---- The guild's bosses
  // Today's two. None when the event doesn't say whom to fight, or at which level.
  static std::vector<std::int16_t> GetDailyBosses(const DB_Event& event);
  static int GetDayOfGuildBoss(const DB_Event& event);  // from 0
  int GetLevelOfGuildBoss(const DB_Event& event) const;
  int GetCountAttackBossGuild(const std::string& idEvent, std::int16_t bossId) const;
  int GetDameDealBossGuild(const std::string& idEvent) const;
  // Today's attacks on one of them, and the damage done in the whole event: added to, or set.
  void SetCountAttackBossGuild(const std::string& idEvent, std::int16_t bossId, int v, bool isAdd);
  void SetDameDealBossGuild(const std::string& idEvent, int v, bool isAdd);
  bool GetNotiAttackBossGuild(const DB_Event& event) const;  // one of them can still be attacked today
  // One of them can be attacked, or a gift for the damage done can be taken.
  bool GetNotiGuildBoss();

  // The player's record, made when it is first needed.
  DataEventUser& GetDataEventUser(const DB_Event& event);
  void SaveDataEventUser(const std::string& idEvent) const;
  // Of the events that aren't over, which travel with the account.
  std::vector<DataEventUserRef> GetRecordsOfAccount() const;

 private:
  void BeginIfNew(const DB_Event& event);
  void LoadDataEvent();
  void LoadDataEventUser();
  const DataEventUser& RecordOf(const std::string& idEvent) const;  // an empty one when there is none
  DataEventUser& DefaultDataEvent(const std::string& idEvent);
  void AddProgressTo(const DB_Event& event, int value, bool isAdd);
  void KeepUncounted(std::int16_t idCollection, int amount);
  void UnlockNextVip(std::int16_t idCollection);
  DataEventUser& WaitingRecord(std::int16_t idCollection);
  void CountUncounted();
  void MailLeftGifts(const DB_Event& event) const;
  void TakeLeftGiftsBack(const DB_Event& event);
  bool IsOver(const std::string& idEvent) const;
  void Forget(const std::string& idEvent);
  void ForgetOldest();
  void requestEventLocal(std::vector<DB_Event>& listNewEventLocal) const;
  std::vector<DB_Event> GetLocalEventsDue(const WrapGroupDB_Event& groups) const;
  void RequestEventsForHome();
  void OnStart();
  void OnNewDay();
  void OnReceiveGifts(std::vector<DataResource>& gifts);
  void OnBuyPack(const PackOrder& order);
  void OnSynchData(DataUser& newData);

  DataEventsAway away;
  bool hasClosedOne = false;  // that a screen may still show
  bool isPassOver = false;    // it has closed in this run, and the server hasn't been asked for the next one
};
