#include "screens/results/UiLoseBattle.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/modes/LevelDungeon.h"
#include "battle/levels/modes/LevelTowerOfTrials.h"
#include "data/GameManager.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/home/UiMain.h"
#include "screens/results/LeaveBattle.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiLoseBattle, UIBase, beaten, txtBeaten, txtHint, btnTapToHome, btnUpgrade, btnSpin, btnShop, btnReplay)
DESCRIBE(UiLoseDungeon, UiLoseBattle)
DESCRIBE(UiLoseSecretTreasure, UiLoseBattle)
DESCRIBE(UiLoseTowerOfTrials, UiLoseBattle)

void UiLoseBattle::Setup() {
  UIBase::Setup();
  const auto event = [this](const char* target) { return LogEvent::GotoOnLose(ModeInLog() + target); };
  BindClick(btnTapToHome, this, OnClickHome, event("_main"));
  BindClick(btnShop, this, OnClickShop, event("_shop"));
  BindClick(btnSpin, this, OnClickSpin, event("_spin"));
  BindClick(btnUpgrade, this, &UiLoseBattle::OnClickUpgrade, event("_upgrade"));
  if (btnReplay) BindClick(btnReplay, this, &UiLoseBattle::OnClickReplay, LogEvent::Replay(ModeInLog()));
}

void UiLoseBattle::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  ShowHowClose();
  GameManager::ShowFull(Placement(), LevelManager::Instance()->Level, {}, GameManager::Instance()->lossesInRow);
}

int UiLoseBattle::EnemiesInAll() const {
  return LevelManager::Instance()->TotalEnemy;
}

void UiLoseBattle::ShowHowClose() {
  constexpr int Few = 3;
  constexpr float Counting = 1.2f;  // seconds
  const int all = std::max(1, EnemiesInAll()), won = LevelManager::Instance()->TotalEnemyKill, left = all - won;
  txtBeaten->setText(engine::format("{0}/{1}", won, all));
  beaten->setFill(0);
  engine::tween::fill(*beaten, static_cast<float>(won) / static_cast<float>(all), Counting).realTime();
  const char* const hint = left == 1 ? "lose_last" : left <= Few ? "lose_close" : "lose_far";
  UIExtention::SetText(txtHint, hint, StateCapText::None, FormatText::F_Int, left);
}

void UiLoseBattle::AnimationBtnTap() {
  constexpr float Wait = 2, Growing = 0.5f;  // seconds
  engine::Object& home = btnTapToHome->object();
  engine::tween::stop(home);
  home.setLocalScale({});
  engine::tween::scale(home, 1, Growing).delay(Wait).realTime();
}

void UiLoseBattle::OnClickHome() {
  LeaveBattle();
}

void UiLoseBattle::OnClickShop() {
  LeaveBattle(UIName::Shop);
}

void UiLoseBattle::OnClickSpin() {
  LeaveBattle();
  UIManager::Instance()->ShowUI(UIName::Spin);
}

void UiLoseBattle::OnClickUpgrade() {
  LeaveBattle();
  UIManager::Instance()->HideUiActive(UIName::Tutorial);  // at home the tutorial may point elsewhere
  UIManager::Instance()->GetUiActive<UiMain>(UIName::Main)->OnClickUpgrade();
}

void UiLoseBattle::OnClickReplay() {
  LeaveBattleFor(GameManager::Instance()->gameMode);
}

// ---- The side modes

// With those of the floors that were never reached.
int UiLoseDungeon::EnemiesInAll() const {
  const auto dungeon = LevelManager::Instance()->currentLevel.as<LevelDungeon>();
  return dungeon ? dungeon->EnemiesOnAllFloors() : 0;
}

std::string UiLoseDungeon::Placement() const {
  return LogServer::LoseDungeon;
}

void UiLoseSecretTreasure::Show(std::function<void()> onHideDone) {
  UiLoseBattle::Show(std::move(onHideDone));
  AnimationBtnTap();
}

std::string UiLoseSecretTreasure::Placement() const {
  return LogServer::LoseSecretTreasure;
}

std::string UiLoseTowerOfTrials::Placement() const {
  return LogServer::LoseTowerOfTrials(LevelTowerOfTrials::CurrentTower());
}
