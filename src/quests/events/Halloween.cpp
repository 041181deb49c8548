/*
 * Tells what the player can do in the Halloween event now and hands out its daily gift. Find is
 * the way in: it copies the event and brings the day's counters up to date before they are read.
 * Entries and gift state stand in the boss record under the event's id, while rewards for damage
 * come from EventManager and the board from LuckyBoard.
 */
#include "quests/events/Halloween.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "framework/MGTime.h"
#include "quests/events/BossSecretDataManager.h"
#include "quests/events/EventManager.h"
#include "quests/events/LuckyBoard.h"
#include "quests/gifts/Gift7DayHalloweenManager.h"
#include "sdk/analytics/LogServer.h"

namespace {

BossSecretDataManager& records() {
  return *BossSecretDataManager::Instance();
}

}

std::optional<Halloween> Halloween::Find() {
  const DB_Event* const event =
      EventManager::Instance()->GetEventData(EEventName::Halloween, EEventPosition::Halloween);
  if (!event) return std::nullopt;
  // Must come before the entries and the gift are read, or those used on an earlier day would
  // still count.
  records().CheckOnNewDay(event->id);
  return Halloween(*event);
}

bool Halloween::IsActive() const {
  return event.GetStatus(MGTime::GetUtcTime()) == EEventStatus::Active;
}

int Halloween::FreeEntriesLeft() const {
  return IsActive() ? std::max(0, LIMIT_DAILY - records().DbBossSecret(event.id).freeEntrance) : 0;
}

int Halloween::AdEntriesLeft() const {
  return IsActive() ? std::max(0, LIMIT_ADS - records().DbBossSecret(event.id).freeEntranceAds) : 0;
}

// Ad entries raise no dot. Rewards aren't tied to IsActive, so they can keep the dot lit after the
// free entries have dropped to 0.
bool Halloween::HasNotiMode() const {
  return FreeEntriesLeft() > 0 || !EventManager::Instance()->GetClaimable(event).empty();
}

bool Halloween::HasNotiBoard() {
  const auto board = LuckyBoard::Find();
  return board && (board->CanSpin() || board->HasDailyTicket());
}

bool Halloween::CanClaimDailyGift() const {
  return records().gift7DayHalloweenManager->CanClaimDailyGift(event.id);
}

void Halloween::ClaimDailyGift() const {
  if (!CanClaimDailyGift()) return;
  const Gift7DayHalloweenManager& gifts = *records().gift7DayHalloweenManager;
  // Marking comes before paying, so a second call stops at the check above. The index still names
  // the same gift afterwards, since only OnNewDay moves it.
  gifts.ClaimDailyGift(event.id);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::fixed_ui, LogServer::DailyGift,
                                      engine::at(gifts.GetGift7Day(), gifts.GetIndexDayClaim(event.id)).data);
}
