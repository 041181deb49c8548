/*
 * Runs the new player's daily gifts from three values saved in DataManager: the time of the first
 * start, the index of the current gift and whether it was taken. OnStart sets the time once,
 * ClaimDailyGift sets the flag, and OnNewDay clears it and moves the index. The red dot is
 * computed from the same values.
 */
#include "quests/gifts/Gift7DayManager.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "framework/MGTime.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/ui/UIManager.h"

DESCRIBE(Gift7DayManager, engine::Component, _dBGift7Day, timeActive)

namespace {

bool stateClaimDailyGift() {
  return DataManager::Instance()->GetIntValue(EKeyInt::state_claim_daily_gift7Day) > 0;
}
void setClaimed(bool claimed) {
  DataManager::Instance()->SetIntValue(EKeyInt::state_claim_daily_gift7Day, claimed);
}
std::int64_t lastTimeActiveGift7Day() {
  return DataManager::Instance()->GetLongValue(EKeyLong::last_time_active_gift7Day);
}

}

void Gift7DayManager::onCreated() {
  Singleton::onCreated();
  GameManager::OnStartGame->add(this, &Gift7DayManager::OnStart);
  GameManager::OnNewDay->add(this, &Gift7DayManager::OnNewDay);
  NotiEventDispatcher::Instance().RegisterCallback(ENotiEvent::Noti_DailyGift, [this] { return HasNoti(); });
}

void Gift7DayManager::onDestroyed() {
  // The callback holds this object's pointer and must not outlive it.
  NotiEventDispatcher::Instance().RemoveCallBack(ENotiEvent::Noti_DailyGift);
}

void Gift7DayManager::OnStart() {
  ActiveGift7Day();
  const auto screens = UIManager::Instance();
  if (!std::exchange(isGiftNew, false) || !screens) return;
  screens->ShowAbove([] { UIManager::Instance()->ShowUI(UIName::DailyGift); });
}

void Gift7DayManager::ActiveGift7Day() {
  // A saved time means that the gifts have begun, so later starts don't renew the period.
  if (lastTimeActiveGift7Day() >= 1) return;
  setClaimed(false);
  DataManager::Instance()->SetLongValue(EKeyLong::last_time_active_gift7Day, MGTime::GetUtcTime());
}

void Gift7DayManager::OnNewDay() {
  if (!IsActive()) return;
  // An untaken gift keeps its index. After the last one is taken, IsActive above is already false,
  // so the flag stays set and nothing more is offered.
  if (stateClaimDailyGift()) {
    setClaimed(false);
    DataManager::Instance()->SetIntValue(EKeyInt::idx_day_gift7Day, GetIndexDayClaim() + 1);
  }
  isGiftNew = true;
}

int Gift7DayManager::GetIndexDayClaim() const {
  return DataManager::Instance()->GetIntValue(EKeyInt::idx_day_gift7Day);
}

bool Gift7DayManager::CanClaimDailyGift() const {
  return lastTimeActiveGift7Day() >= 1 && GetTimeActive() > 0 && !stateClaimDailyGift();
}

// Pays nothing and leaves the index alone, so GetIndexDayClaim still names the gift just taken.
void Gift7DayManager::ClaimDailyGift() {
  setClaimed(true);
}

// With 28 days and a start 3 days ago, 25 days are left. The result is zero or less once the
// period is over.
std::int64_t Gift7DayManager::GetTimeActive() const {
  return timeActive * MGTime::Day - (MGTime::GetUtcTime() - lastTimeActiveGift7Day());
}

bool Gift7DayManager::IsActive() const {
  // The size becomes an int before 1 is taken off, so an empty list gives -1 and counts as all
  // taken, where an unsigned size would wrap.
  const int last = static_cast<int>(GetGift7Day().size()) - 1, day = GetIndexDayClaim();
  const bool isTaken = day > last || (day == last && stateClaimDailyGift());
  return DataManager::Instance()->IsEndTut() && lastTimeActiveGift7Day() > 0 && !isTaken && GetTimeActive() > 0;
}

bool Gift7DayManager::HasNoti() const {
  return IsActive() && !stateClaimDailyGift();
}
