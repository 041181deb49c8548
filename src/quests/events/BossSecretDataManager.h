#pragma once

#include "framework/Singleton.h"
#include "records/DataResource.h"
#include "records/enums/Events.h"
#include "records/saved/DataModes.h"

class Gift7DayHalloweenManager;
struct DataUser;

struct EventNamePosition {
  DESCRIBED(EventNamePosition)
  EEventName eventName = EEventName::Halloween;
  EEventPosition eventPosition = EEventPosition::Halloween;
};

// How far the player has come with the bosses of events: one record and one file for each event.
class BossSecretDataManager : public Singleton<BossSecretDataManager> {
  DESCRIBED(BossSecretDataManager)
 public:
  static constexpr int MAXFREETICKET = 28;     // of one event
  static constexpr int MAXFREETICKETIAP = 40;  // with the event's pack
  static constexpr int MAX_FREE_DAILY_TICKET = 7;

  std::vector<EventNamePosition> eventBossSecret;  // the events that have a boss
  engine::Ref<Gift7DayHalloweenManager> gift7DayHalloweenManager;
  // The chance of a ticket in percent: before the first free entry, after it, before the first for an ad, after it. The
  // second table is for those who have taken five cells of the event's board.
  std::vector<float> percentRate14, percentRate5;

  void onCreated() override;

  static std::string FILE_DATA_BOSSSECRET(const std::string& idEvent);

  // Makes sure that the record of an event is held, from its file or new.
  void LoadDataBossSecret(const std::string& idEvent);
  DataBossSecret& DbBossSecret(const std::string& idEvent);  // loads it first
  void SetDbBossSecret(const std::string& idEvent, std::shared_ptr<DataBossSecret> data);
  void SaveDataBossSecret(const std::string& idEvent);
  void DeleteEvent(const std::string& idEvent);

  void SetBossSecretLevel(const std::string& idEvent, std::uint8_t level);
  void UpdateDamage(const std::string& idEvent, int damage);
  int GetDamage(const std::string& idEvent) { return DbBossSecret(idEvent).damage; }
  void ConsumeFreeEntrance(const std::string& idEvent);
  void ConsumeFreeEntranceAds(const std::string& idEvent);
  void CheckOnNewDay(const std::string& idEvent);

  // A ticket to play, if one drops now.
  std::optional<DataResource> GetTicketReward(const std::string& idEvent);
  void AddDataTicket(const std::string& idEvent, std::uint8_t count);

  // Of all events that aren't over.
  std::vector<std::shared_ptr<DataBossSecret>> ReturnListBossSecret();
  void SynchData(DataUser& newData);

 private:
  engine::OrderedMap<std::string, std::shared_ptr<DataBossSecret>> dictDataBossSecret;
};
