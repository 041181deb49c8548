#pragma once

#include "framework/Singleton.h"
#include "records/enums/Battle.h"
#include "records/saved/DataEventUser.h"
#include "records/tables/DB_Event.h"

struct DataUser;

// The running events, and what the player has reached in each.
class EventManager : public master::Singleton<EventManager> {
  DESCRIBED(EventManager)
 public:
  static constexpr int LIMIT_ITEM_DAILY = 200;  // collected items that count a day

  std::vector<EEventPosition> listPositionInUIEvent;  // those on the events screen

  std::vector<DB_Event> listEvent;
  engine::OrderedMap<std::string, DataEventUserRef> dicDataEventUser;  // by the event's id

  void onCreated() override;

  // Nothing when there is no such event. Asking first drops those that have closed.
  const DB_Event* GetEventData(std::string_view id);
  const DB_Event* GetEventData(EEventName name, EEventPosition position);
  void UpdateEvent();
  // Events that are known already are replaced.
  void AddEventData(const std::vector<DB_Event>& events);

  // What a battle may drop for the collections that run this month.
  std::vector<DataResourceRdAmount> GetItemDropInGame(GameMode gamemode);

  // Adds to, or sets, the progress of every event that collects this item.
  void AddProgress(std::int16_t idCollection, int value, bool isAdd);
  bool HasBuyEventPack(const std::string& idEvent, PackType type) const;
  void SetBuyEventPack(const DB_Event& event, PackType type, std::int16_t purchase, bool isAdd);

  // The player's record, made when it is first needed.
  DataEventUser& GetDataEventUser(const DB_Event& event);
  void SaveDataEventUser(const std::string& idEvent) const;
  void SaveDataEvent() const;

  // Whether an event has something to take.
  bool HasNotiEvent(const DB_Event& event) const;
  bool HasNotiTabEvent() const;
  // The guild's boss can be attacked, or a gift for the damage done to it can be taken.
  bool GetNotiGuildBoss();
  // Today's attacks on one of the guild's bosses, and the damage done in the whole event: added to, or set.
  void SetCountAttackBossGuild(const std::string& idEvent, std::int16_t bossId, int v, bool isAdd);
  void SetDameDealBossGuild(const std::string& idEvent, int v, bool isAdd);

 private:
  DataEventGuildBoss& GuildBossOf(const std::string& idEvent);
  void OnNewDay();
  void OnSynchData(DataUser& newData);
};
