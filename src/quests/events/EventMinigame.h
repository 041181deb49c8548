#pragma once

#include "data/modes/MinigameConfig.h"
#include "records/enums/Events.h"
#include "records/enums/Packs.h"
#include "records/enums/Quests.h"
#include "records/saved/DataDraws.h"

struct DB_Event;

// What the dice and the slot machine have in common. Each is open during its event, is paid with its tickets or with a
// few rewarded ads a day, and has a pack and a list of quests.
struct EventMinigame {
  static const EventMinigame RollDice, SlotMachine;

  EEventName eventName;
  EEventPosition eventPosition;
  DataTypeResource ticket;
  PackType pack;
  EQuestType quests;
  ETaskName taskOfPack;  // the daily quest that buying the pack completes
  const char* place;     // of its rewarded ads and of its pack's offer
  int MinigameConfig::* adsPerDay;
  int DataMinigame::* adsWatched;
  bool DataMinigame::* isPackBought;
  bool DataMinigame::* isPromoShown;
  void (*setLastTimePurchase)(std::int64_t time);

  const DB_Event* Event() const;  // nothing while none runs
  int Tickets() const;
  int AdsPerDay() const;
  int AdsLeft() const;
  void WatchAds() const;
  // Puts the pack on offer from the event's start, unless it was bought today, and shows it once in an event.
  void OfferPack(const DB_Event& event) const;
  void RecordPackBought() const;
};
