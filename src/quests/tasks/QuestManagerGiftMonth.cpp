// The month's login gift. All that it knows stands among the hub's numbers.
#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "framework/MGTime.h"
#include "quests/tasks/QuestManager.h"
#include "sdk/analytics/LogServer.h"

namespace {

// Kept as the id until the run starts; gift ids themselves count from 0.
constexpr int NotStarted = -1;

int CurIdGiftMonth() {
  return DataManager::Instance()->GetIntValue(EKeyInt::id_gift_month, NotStarted);
}
std::int64_t LastTimeActiveGiftMonth() {
  return DataManager::Instance()->GetLongValue(EKeyLong::last_time_active_giftmonth);
}

// The flag belongs to the gift whose id is current, so it has to be cleared whenever the id moves
// on.
bool StateClaimGiftMonth() {
  return DataManager::Instance()->GetIntValue(EKeyInt::state_gift_month) != 0;
}

// Writes the id and clears the claim flag together; with the old flag left at 1, the new gift
// would count as taken at once.
void offer(int id) {
  DataManager::Instance()->SetIntValue(EKeyInt::id_gift_month, id);
  DataManager::Instance()->SetIntValue(EKeyInt::state_gift_month, 0);
}

}

// Both the start time and the id must be untouched, so a run that has ended can't start again.
// Returns true just for the call that starts it.
bool QuestManager::ActiveGiftMonth() {
  if (!DataManager::Instance()->IsEndTut() || LastTimeActiveGiftMonth() != 0 || CurIdGiftMonth() != NotStarted)
    return false;
  DataManager::Instance()->SetLongValue(EKeyLong::last_time_active_giftmonth, MGTime::GetUtcTime());
  offer(0);
  return true;
}

void QuestManager::OfferNextGiftMonth() {
  ActiveGiftMonth();
  // Moves on by one gift at most, and only after a claim. After the last one the id equals the
  // table's size, which IsActiveGiftMonth takes as the end.
  if (IsActiveGiftMonth() && StateClaimGiftMonth()) offer(CurIdGiftMonth() + 1);
}

bool QuestManager::IsActiveGiftMonth() const {
  return CurIdGiftMonth() < engine::countOf(_dataGiftMonth) && LastTimeActiveGiftMonth() >= 1 &&
         GetTimeLeftGiftMonth() > 0;
}

std::int64_t QuestManager::GetTimeLeftGiftMonth() const {
  // The run lasts 40 days from its start, however many gifts were taken; the result turns negative
  // afterwards.
  return LastTimeActiveGiftMonth() + 40 * MGTime::Day - MGTime::GetUtcTime();
}

int QuestManager::GetCurIdGiftMonth() const {
  // Keeps the id usable as an index at both ends: -1 before the start gives 0, and with 30 gifts a
  // finished id of 30 gives 29.
  return std::clamp(CurIdGiftMonth(), 0, engine::countOf(_dataGiftMonth) - 1);
}

bool QuestManager::HasNotiGiftMonth() const {
  return !StateClaimGiftMonth();
}

void QuestManager::ClaimGiftMonth(bool isDoubled) {
  // Neither -1 nor the id after the last gift has an entry in the table, so both end here.
  if (StateClaimGiftMonth() || !engine::hasIndex(_dataGiftMonth, CurIdGiftMonth())) return;
  // A copy, so that doubling leaves the authored table as it is.
  DataResource gift = engine::at(_dataGiftMonth, CurIdGiftMonth()).gift;
  if (isDoubled) gift.amount = engine::multiplySaturated(gift.amount, 2);
  // Set before the gift is handed out, so a further claim of the same id returns early.
  DataManager::Instance()->SetIntValue(EKeyInt::state_gift_month, 1);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup,
                                      isDoubled ? LogServer::AdsGiftMonth : LogServer::GiftMonth, {gift});
}
