#include "quests/gifts/Gift7DayHalloweenManager.h"

DESCRIBE(Gift7DayHalloweenManager, engine::Component, _dBGift7Day)

void Gift7DayHalloweenManager::OnNewDay(DataBossSecret& record) const {
  const bool hasNext = record.giftIndex + 1u < _dBGift7Day->giftDay.size();
  if (!record.isReceive7DayToday || !hasNext) return;
  record.isReceive7DayToday = false;
  ++record.giftIndex;
}
