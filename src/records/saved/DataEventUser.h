#pragma once

#include "records/enums/Events.h"
#include "records/enums/Packs.h"
#include "records/KeyValue.h"

struct StateGiftEvent {
  DESCRIBED(StateGiftEvent)
  std::int16_t id = 0;
  std::uint8_t state = 0;  // 1: taken
  int amountUsed = 0;      // how often an exchange was made
};

struct DataEventGiftUser {
  DESCRIBED(DataEventGiftUser)
  EEventGiftName type = EEventGiftName::Normal;
  std::vector<StateGiftEvent> state;
};

struct DataEventGuildBoss {
  DESCRIBED(DataEventGuildBoss)
  int dameAttack = 0;
  std::vector<KeyValue<std::int16_t, int>> countAttackBossDaily;  // by boss
};

struct DataEventPack {
  DESCRIBED(DataEventPack)
  PackType type = PackType::StarterPack;
  std::int16_t purchase = 0;
};

// What the player has reached in one event.
struct DataEventUser {
  DESCRIBED(DataEventUser)
  std::string id;
  std::int16_t idCollection = 0;
  bool unlockVip = false;
  int progress = 0;
  std::uint8_t hasView = 0;
  std::int16_t collectDaily = 0;
  std::int64_t lastTimeWatchAds = 0;  // Unix ms
  std::vector<DataEventPack> purchaseEvent;
  std::vector<DataEventGiftUser> giftState;
  std::shared_ptr<DataEventGuildBoss> guildBoss;

  // The state of a step; nothing before the first change of it.
  const StateGiftEvent* GetGift(EEventGiftName track, std::int16_t id) const;
  StateGiftEvent& MakeGift(EEventGiftName track, std::int16_t id);
  bool IsClaim(EEventGiftName track, std::int16_t id) const;
  int GetPurchasePackEvent(PackType pack) const;
};
using DataEventUserRef = std::shared_ptr<DataEventUser>;
