/*
 * Draws a page of rewards for ads beside a wheel of the normal prizes, and counts down to the next
 * reset. FreeRewardManager holds the progress and the ads left; a slot remembers its id and the
 * progress it last showed, and reads the rest again in each Init. RefreshUI draws everything anew,
 * and onStep asks for that through UIManager once the countdown is over.
 */
#include "screens/wheel/UiFreeReward.h"

#include "data/RewardedAd.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "gacha/FreeRewardManager.h"
#include "gacha/wheel/SpinManager.h"
#include "screens/wheel/SpinPickerWheel.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/FillBar.h"
#include "widgets/resources/AmountRange.h"
#include "widgets/resources/VisualResUI.h"

DESCRIBE(SpinBtn, engine::Component, btn, noti)
DESCRIBE(FreeRewardGift, engine::Component, visual, txtValue)
DESCRIBE(FreeRewardSlot, engine::Component, txtTitle, txtProgress, txtLimitAds, txtDes, imgIconPreview, imgFill,
         holdFill, holdGift, noti, giftPf, btnAds, spBtnAds)
DESCRIBE(UiFreeReward, UIBase, btnSpin, wheel, slotPf, holdSlot, txtTime)

void SpinBtn::onCreated() {
  BindClick(btn, this, [] { UIManager::Instance()->ShowUI(UIName::Spin); }, LogEvent::ClickInFreeReward("spin"));
}

void SpinBtn::CheckNoti() {
  noti->setActive(SpinManager::Instance()->HasNoti());
}

void FreeRewardGift::Init(const DataResourceRdAmount& gift) {
  visual->Init(gift.type, gift.star, gift._bg, gift._icon);
  txtValue->setText(AmountRange(gift.minAmount, gift.maxAmount));
}

// ---- A slot

void FreeRewardSlot::onCreated() {
  BindClick(btnAds, this, &FreeRewardSlot::OnClickAds);
}

void FreeRewardSlot::Init(int id) {
  const auto rewards = FreeRewardManager::Instance();
  const DB_SlotFreeReward& slot = engine::at(rewards->dbFreeReward->data, id);
  // The index in dbFreeReward->data, kept because a later click has to name the slot.
  this->id = id;
  txtTitle->setText(Localized(slot.title));
  txtDes->setText(slot.des.empty() ? "" : Localized(slot.des, slot.require));
  UIExtention::SetSprite(imgIconPreview, slot.iconPreview);

  holdGift->setActive(slot.isShowGift);
  MasterHelper::InitListObj(slot.gifts.size(), giftPf, listGift, holdGift, [&](FreeRewardGift& gift, std::size_t i) {
    gift.object().show();
    gift.Init(slot.gifts[i]);
  });
  holdFill->setActive(slot.isShowFillProgress);
  ShowProgress(rewards->GetProgress(id), slot.require);

  // One answer drives the sprite, the button and the red dot, so they can't disagree.
  const bool isLeft = rewards->HasNoti(id);
  SetButtonSprite(btnAds, spBtnAds, isLeft);
  btnAds->setUsable(isLeft);
  txtLimitAds->setText(engine::format("{0}/{1}", rewards->GetRemainAmountAds(id), slot.limit));
  noti->setActive(isLeft);
}

void FreeRewardSlot::ShowProgress(int progress, int require) {
  txtProgress->setText(Reached(progress, require));
  // The exchange stores the new progress and tells whether the old one was other than 0: the first
  // drawing passes false, and going from 3 to 4 passes true.
  MoveBar(*imgFill, ShareOf(progress, require), std::exchange(curProgress, progress) != 0);
}

void FreeRewardSlot::OnClickAds() {
  // The button shows the state of the last Init, so the manager is asked again before an ad
  // starts.
  if (!FreeRewardManager::Instance()->HasNoti(id)) return;
  RewardedAd::Watch(this, LogServer::AdsFreeReward,
                    [this] { FreeRewardManager::Instance()->OnAdsWatched(engine::Random::shared(), id); });
}

// ---- The page

void UiFreeReward::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  RefreshUI();
}

void UiFreeReward::RefreshUI() {
  AudioManager::Instance()->PlayMusicBgUI();
  btnSpin->CheckNoti();
  // Also puts the wheel back to its resting angle. Passing dataNormal itself is what lets won
  // pieces be marked.
  wheel->Init(SpinManager::Instance()->dataNormal());
  MasterHelper::InitListObj(FreeRewardManager::Instance()->dbFreeReward->data.size(), slotPf, listSlot, holdSlot,
                            [](FreeRewardSlot& row, std::size_t i) {
                              row.object().show();
                              row.Init(static_cast<int>(i));
                            });
}

void UiFreeReward::onStep() {
  const std::int64_t left = FreeRewardManager::Instance()->TimeToReset();
  // A full day left is shown as Day - 1, so the clock never gets a whole day.
  txtTime->setText(Localized("reset_in_x", TimeLeft::Clock(std::min(left, MGTime::Day - 1))));
  if (left >= 0) return;
  // The manager has to start its new period before the screens are drawn, or the slots would show
  // the old counts. A time that stayed below zero would bring this back in each step.
  FreeRewardManager::Instance()->OnCountdownEnd();
  UIManager::Instance()->RefreshUI();
}
