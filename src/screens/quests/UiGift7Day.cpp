/*
 * Shows a run of daily gifts and pays out the one on offer. A day's claim button raises the week's
 * onClaim, and the screen answers by claiming in Gift7DayManager, paying the gift through
 * DataManager and refreshing the UI. RefreshUI reads the manager anew, and onStep closes the
 * screen once the time is up.
 */
#include "screens/quests/UiGift7Day.h"

#include "data/DataManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIManager.h"
#include "quests/gifts/Gift7DayManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(GiftDayIn7Day, engine::Component, txtDay, listRes, btnClaim, objDone, objActive)
DESCRIBE(GiftWeek, engine::Component, giftDay)
DESCRIBE(UiGift7Day, UIBase, week, txtTime)

void GiftDayIn7Day::Init(const std::vector<DataResource>& data, int dayIdx, bool canClaim, bool isDone) {
  txtDay->setText(Localized("Day_x", dayIdx + 1));
  listRes->Init(data);
  btnClaim->object().setActive(canClaim);
  objActive->setActive(canClaim);
  objDone->setActive(isDone);
}

void GiftWeek::onCreated() {
  for (const auto& day : giftDay) BindClick(day->btnClaim, this, [this] { onClaim(); });
}

void GiftWeek::Init(const std::vector<GroupGift>& gifts, int dayOnOffer, bool canClaim) {
  for (int i = 0; i < engine::countOf(giftDay); ++i) {
    const bool isGiven = engine::hasIndex(gifts, i), isToday = i == dayOnOffer;
    giftDay[i]->object().setActive(isGiven);
    // With day 2 on offer, days 0 and 1 are done, day 3 is neither done nor claimable, and day 2
    // goes from claimable to done when it is claimed.
    if (isGiven) giftDay[i]->Init(gifts[i].data, i, isToday && canClaim, isToday ? !canClaim : i < dayOnOffer);
  }
}

void UiGift7Day::Setup() {
  UIBase::Setup();
  week->onClaim.add(this, &UiGift7Day::OnClickClaimGift);
}

void UiGift7Day::Show(std::function<void()> onHideDone) {
  // RefreshUI dereferences the manager, so without one the screen turns back here.
  if (!Gift7DayManager::Instance()) return Hide();
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void UiGift7Day::RefreshUI() {
  const Gift7DayManager& gifts = *Gift7DayManager::Instance();
  week->Init(gifts.GetGift7Day(), gifts.GetIndexDayClaim(), gifts.CanClaimDailyGift());
}

void UiGift7Day::onStep() {
  const std::int64_t left = Gift7DayManager::Instance()->GetTimeActive();
  txtTime->setText(TimeLeft::Clock(left));
  if (left > 0) return;
  Hide();
  UIManager::Instance()->RefreshUI();
}

void UiGift7Day::OnClickClaimGift() {
  Gift7DayManager& gifts = *Gift7DayManager::Instance();
  // Asked again at the press, because the buttons show the state of the last refresh.
  if (!gifts.CanClaimDailyGift()) return;
  gifts.ClaimDailyGift();
  // The index is read after the claim, so ClaimDailyGift must leave it on the day just claimed.
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::fixed_ui, LogServer::DailyGift,
                                      engine::at(gifts.GetGift7Day(), gifts.GetIndexDayClaim()).data);
  UIManager::Instance()->RefreshUI();
}
