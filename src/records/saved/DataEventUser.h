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

  // A step that was never changed is unclaimed and unused. With `isAdd` a setter adds to the number that is there.
  bool IsClaim(EEventGiftName typeGift, std::int16_t idGift) const;
  int GetAmountUsed(EEventGiftName typeGift, std::int16_t idGift) const;
  void SetGiftState(EEventGiftName typeGift, std::int16_t idGift, bool state);
  void SetAmountUsed(EEventGiftName typeGift, std::int16_t idGift, int v, bool isAdd);

  int GetCountAttackGuildBossDaily(std::int16_t bossId) const;
  void SetCountAttackGuildBossDaily(std::int16_t bossId, int v, bool isAdd);
  int GetDameAttackBossGuild() const { return guildBoss ? guildBoss->dameAttack : 0; }
  void SetDameAttackBossGuild(int v, bool isAdd);

  int GetPurchasePackEvent(PackType type) const;
  void SetPurchasePackEvent(PackType type, std::int16_t purchase, bool isAdd);

  StateGiftEvent GetGift(EEventGiftName typeGift, std::int16_t idGift) const;
  // Makes the step's entry if it has none yet.
  StateGiftEvent& SetDefaultGift(EEventGiftName typeGift, std::int16_t idGift);
};
using DataEventUserRef = std::shared_ptr<DataEventUser>;
