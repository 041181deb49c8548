/*
 * Decides whether a pack's button is seen, fills it from the pack's data and opens the pack's
 * popup on a click. Init hides the button when there is no pack manager or the pack is not active;
 * otherwise it keeps the pack's record in data, from which onStep runs the countdown. Subclasses
 * with a fixed pack set type before calling PackBtn::Init, and others add a red dot or further
 * reasons to hide after it.
 */
#include "screens/packs/PackBtn.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIExtention.h"
#include "quests/events/EventManager.h"
#include "sdk/analytics/LogBuyPack.h"
#include "sdk/analytics/LogEvent.h"

DESCRIBE(PackBtn, engine::Component, type, btn, txtTime, txtTitle, imgIcon)
DESCRIBE(BossPackBtn, PackBtn, noti)
DESCRIBE(PackChapterBtn, PackBtn, noti)
DESCRIBE(PackEventBtn, PackBtn, eventName, eventPosition)
DESCRIBE(BtnShowAdsPack, PackBtn)

void PackBtn::Init() {
  iapManager = AbsIAPManager::Find();
  object().setActive(iapManager && iapManager->IsActive(type));
  if (!object().active()) return;
  // Init runs again on each refresh, but the click is bound only the first time the pack is found
  // active.
  if (!std::exchange(IsSetup, true)) {
    BindClick(btn, this, &PackBtn::OnClickPromo, LogEvent::ClickBtnInUiMain(engine::lowerCase(engine::nameOf(type))));
  }
  data = iapManager->GetPromoData(type);
  UIExtention::SetSprite(imgIcon, data->icon);
  if (txtTitle) UIExtention::SetText(txtTitle, data->name);
  if (txtTime) txtTime->object().setActive(data->showTime > 0);
  onStep();
}

void PackBtn::OnClickPromo() {
  iapManager->ShowPopupPromo(type, LogBuyPack::ButtonMain, false);
}

void PackBtn::onStep() {
  if (!txtTime || !data || data->showTime < 1) return;
  // Milliseconds, while showTime is in seconds: a pack activated at 1,000,000 with a showTime of
  // 60 has 30,000 left at 1,030,000.
  const std::int64_t left = iapManager->GetTimeActive(type) + data->showTime * 1000 - MGTime::GetUtcTime();
  txtTime->setText(TimeLeft::Brief(left));
  if (left <= 0) object().hide();
}

void BossPackBtn::Init() {
  PackBtn::Init();
  noti->hide();
  // PackBtn::Init may have returned early for want of a manager, hence the second test. Until the
  // first purchase the dot stays hidden.
  if (!iapManager || iapManager->GetNumOfPurchase(type) < 1) return;
  const DB_BossPack* const bosses = iapManager->GetBossPack(type);
  if (!bosses) return object().hide();
  const auto waits = [this](const DB_BossPackGift& boss) { return iapManager->CanClaimPackBoss(type, boss); };
  const auto isTaken = [this](const DB_BossPackGift& boss) { return iapManager->IsClaimPackBoss(type, boss.id); };
  noti->setActive(std::ranges::any_of(bosses->data, waits));
  if (std::ranges::all_of(bosses->data, isTaken)) iapManager->RemovePack(type);
}

void PackChapterBtn::Init() {
  type = PackType::ChapterPack;
  PackBtn::Init();
  const auto waits = [this](const DB_PackChapter& row) { return iapManager->CanClaimPackChapter(row); };
  noti->setActive(iapManager && std::ranges::any_of(iapManager->GetDBPackChapter(), waits));
}

void PackEventBtn::Init() {
  PackBtn::Init();
  const auto events = EventManager::Instance();
  const DB_Event* const event = events->GetEventData(eventName, eventPosition);
  // Has to follow PackBtn::Init, which would switch the button on again.
  if (!event || events->HasBuyEventPack(event->id, type)) object().hide();
}

void BtnShowAdsPack::Init() {
  type = PackType::OptionAdsPack;
  PackBtn::Init();
}
