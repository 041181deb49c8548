/*
 * Hands out an event's daily gifts by an index and a taken flag in its boss record, where claiming
 * sets the flag and a new day moves the index.
 */
#include "quests/gifts/Gift7DayHalloweenManager.h"

#include "quests/events/BossSecretDataManager.h"

DESCRIBE(Gift7DayHalloweenManager, engine::Component, _dBGift7Day)

int Gift7DayHalloweenManager::GetIndexDayClaim(const std::string& idEvent) const {
  return BossSecretDataManager::Instance()->DbBossSecret(idEvent).giftIndex;
}

bool Gift7DayHalloweenManager::CanClaimDailyGift(const std::string& idEvent) const {
  const DataBossSecret& record = BossSecretDataManager::Instance()->DbBossSecret(idEvent);
  return !record.isReceive7DayToday && record.giftIndex < GetGift7Day().size();
}

void Gift7DayHalloweenManager::ClaimDailyGift(const std::string& idEvent) const {
  BossSecretDataManager::Instance()->DbBossSecret(idEvent).isReceive7DayToday = true;
  BossSecretDataManager::Instance()->SaveDataBossSecret(idEvent);
}

void Gift7DayHalloweenManager::OnNewDay(DataBossSecret& record) const {
  // On the last gift the flag stays set, so it can't be taken twice: with 7 gifts, index 6 has no
  // next. The record is changed but not saved here.
  const bool hasNext = record.giftIndex + 1u < GetGift7Day().size();
  if (!record.isReceive7DayToday || !hasNext) return;
  record.isReceive7DayToday = false;
  ++record.giftIndex;
}
