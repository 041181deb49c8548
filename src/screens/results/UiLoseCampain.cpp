/*
 * Extends the lost-battle screen with the battlefield, the collected gold and an ad that
 * multiplies it. Show lets the base class choose its advice first, then stores the gold, on which
 * both the offer and the ad's payout rest.
 */
#include "screens/results/UiLoseCampain.h"

#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelWithTank.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/UIManager.h"
#include "screens/modes/UiSelectMode.h"
#include "screens/results/AdOffer.h"
#include "screens/results/BattleField.h"
#include "screens/results/GoldOffer.h"
#include "screens/results/LeaveBattle.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiLoseCampain, UiLoseBattle, field, offer, txtGoldDrop, goldRule)

void UiLoseCampain::Setup() {
  UiLoseBattle::Setup();
  offer->btnAds->clicked.add(this, &UiLoseCampain::ClickX2Coin);
}

void UiLoseCampain::Show(std::function<void()> onHideDone) {
  UiLoseBattle::Show(std::move(onHideDone));
  const LevelManager& battle = *LevelManager::Instance();
  field->Show(battle.Level, battle.TotalEnemy - battle.TotalEnemyKill);
  // Both this flag and goldCollected must be set before RefreshUI, which reads them to decide on
  // the offer. A flag left from an earlier showing would keep the offer back.
  watchRwAds = false;
  goldCollected = DropResManager::Instance()->GetDropGold();
  txtGoldDrop->setText(std::to_string(goldCollected));
  goldRule->setActive(goldCollected > 0);
  RefreshUI();
  AnimationBtnTap();
}

std::string UiLoseCampain::Placement() const {
  return LogServer::LoseCampain;
}

// No upgrade helps against whom he doesn't hit.
UiLoseBattle::Advice UiLoseCampain::GetAdvice(bool isClose, int left) const {
  const auto battle = LevelManager::Instance()->currentLevel.as<LevelWithTank>();
  // This goes before the test for a close battle, so replay is advised however many enemies are
  // left. Any other kind of level falls through to the usual advice.
  return battle && battle->IsLastAloft() ? Advice{btnReplay, "lose_aloft"} : UiLoseBattle::GetAdvice(isClose, left);
}

void UiLoseCampain::RefreshUI() {
  offer->Show(GoldOffer::Left(), GoldOffer::Left() > 0 && !watchRwAds && goldCollected > 0);
}

void UiLoseCampain::ClickX2Coin() {
  // The callback only sets the flag; the offer goes at the next RefreshUI.
  GoldOffer::Watch(this, LogServer::AdsBonusLevel, goldCollected, [this] { watchRwAds = true; });
}

void UiLoseCampain::OnClickReplay() {
  LeaveBattle();
  UIManager::Instance()->ShowUI<UiSelectMode>(UIName::SelectMode)->SelectLevelCampaign(LevelManager::Instance()->Level);
}
