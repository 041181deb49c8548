/*
 * Settles a won stage in two steps, so that a prize waits from the last hit on and is handed over
 * as the screen is left. GetRewardWin lets the mode's subclass fill the reward and books it
 * together with the loot. Show brings that loot up to date, and an ad may exchange the prize for a
 * doubled one. Continue, Hide, the ad and a battle left early all end in prize.HandOver.
 */
#include "screens/results/UiWinSideMode.h"

#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/RewardedAd.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Numbers.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/results/AdOffer.h"
#include "screens/results/LeaveBattle.h"
#include "screens/results/ResultScreen.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(UiWinSideMode, UIBase, txtStage, listRes, txtGoldDrop, btnTapContinue, offer)

void UiWinSideMode::Setup() {
  UIBase::Setup();
  BindClick(btnTapContinue, this, &UiWinSideMode::OnClickTapToContinue);
  BindClick(offer->btnAds, this, &UiWinSideMode::ClickX2Coin);
}

void UiWinSideMode::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  TakeSettled();
  prize.Exchange(terms.reason, ResultScreen::WithLoot(reward));  // loot has gone on falling since the last hit

  const int level = LevelManager::Instance()->Level;
  UIExtention::SetText(txtStage, "stage_x", level);
  if (txtGoldDrop) txtGoldDrop->setText(std::to_string(DropResManager::Instance()->GetDropGold()));
  ShowReward(ResultScreen::WithLoot(reward));
  AudioManager::Instance()->PlaySFX(EAudioClip::receive);
  UIManager::Instance()->RefreshUI();
  ResultScreen::ShowFullLater(*this, LogServer::WinGameMode(GameManager::Instance()->gameMode),
                              terms.interstitialLevel);
}

void UiWinSideMode::GetRewardWin() {
  // WinStage adds to the list, so what an earlier win left has to go first.
  reward.clear();
  WinStage(LevelManager::Instance()->Level, reward);
  terms = GetTerms();
  prize.Win(terms.reason, ResultScreen::WithLoot(reward));
  // A battle that is left between its win and this screen has been won all the same.
  GameManager::OnEndGameplay->removeAll(this);
  // Added after removeAll, so a single handler remains however many wins this screen settles.
  GameManager::OnEndGameplay->add(this, [this](GameMode, LevelPassStatus status, const auto&...) {
    if (status == LevelPassStatus::EndOther) prize.HandOver().Show(ETypeReceiveGiftt::none);
  });
}

void UiWinSideMode::ShowReward(const std::vector<DataResource>& gifts) {
  listRes->Reveal(gifts);
}

int UiWinSideMode::AdsLeft() const {
  return std::max(0, AdOffer::Most - DataManager::Instance()->GetIntValue(terms.countAds));
}

void UiWinSideMode::RefreshUI() {
  // Once the prize has been handed over there is nothing left to double, even with ads remaining.
  offer->Show(AdsLeft(), AdsLeft() > 0 && prize.IsWaiting());
}

void UiWinSideMode::ClickX2Coin() {
  RewardedAd::Watch(this, terms.adPlacement, [this] {
    // The ad ends later, and the prize may be gone by then; in that case no ad is counted and
    // nothing is doubled.
    if (!prize.IsWaiting()) return;
    // One more than were used: with Most at 3 and 1 used, 2 are left, and 3 - 2 + 1 stores 2.
    DataManager::Instance()->SetIntValue(terms.countAds, AdOffer::Most - AdsLeft() + 1);
    std::vector<DataResource> doubled = ResultScreen::WithLoot(reward);
    for (DataResource& gift : doubled) gift.amount = engine::multiplySaturated(gift.amount, 2);
    ShowReward(doubled);
    prize.Exchange(terms.reasonDoubled, std::move(doubled));
    prize.HandOver().Show(ETypeReceiveGiftt::popup);
  });
}

void UiWinSideMode::OnClickTapToContinue() {
  // After an ad the prize is already gone and this button still has to work, so HandOver must bear
  // a call with nothing waiting.
  const Receipt receipt = prize.HandOver();
  LeaveBattleFor(GameManager::Instance()->gameMode);
  receipt.Show(ETypeReceiveGiftt::none);
}

void UiWinSideMode::Hide(bool hasShowOutAnim) {
  UIBase::Hide(hasShowOutAnim);
  // A screen that is closed without its continue button still hands over the prize.
  prize.HandOver().Show(ETypeReceiveGiftt::none);
}
