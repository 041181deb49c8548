/*
 * Shows the outcome of a lane battle and pays its coins. PayCoins keeps the sum in a member and
 * Init prints it, so the payment has to come before Init. The win and lose screens share their
 * buttons and labels, and differ through IsWin and their own Show. Each button leaves the battle
 * first and then stays at home, opens the workshop or returns to the lobby.
 */
#include "screens/commander/UiEndCommander.h"

#include "battle/levels/LevelManager.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/CommanderLevelConfig.h"
#include "data/modes/SecretTreasureDataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIManager.h"
#include "screens/home/UiMain.h"
#include "screens/results/LeaveBattle.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiEndCommander, UIBase, btnUpgrade, btnHome, btnNext, txtAddedElo, txtTotalElo, txtStreak, txtCurrency,
         eloChangeGroup, noInternetGroup)
DESCRIBE(UiWinCommander, UiEndCommander)
DESCRIBE(UiLoseCommander, UiEndCommander)

namespace {

void goHome() {
  LeaveBattle();
}

// Relies on LeaveBattle having made the main screen active by the time it returns, since the
// pointer from GetUiActive is used at once.
void goToWorkshop() {
  LeaveBattle();
  UIManager::Instance()->GetUiActive<UiMain>(UIName::Main)->OnClickUpgrade();
}

void goToLobby() {
  LeaveBattle();
  UIManager::Instance()->ShowUI(UIName::SelectLevelCommander);
}

}

void UiEndCommander::Setup() {
  UIBase::Setup();
  // IsWin is asked while Setup runs, so the events are settled once for each screen. Just the lost
  // battles supply a ClickPvP event.
  const auto event = [this](const char* way) { return IsWin() ? "" : LogEvent::ClickPvP(way); };
  BindClick(btnUpgrade, this, goToWorkshop, event("upgrade"));
  BindClick(btnHome, this, goHome, event("main"));
  BindClick(btnNext, this, goToLobby, event("next"));
}

// The first battles of a day pay by rank, the others little.
void UiEndCommander::PayCoins() {
  constexpr int Little = 3;
  const bool isBoosted = CommanderDataManager::Current().GetBoostedCommanderCurrency();
  coins = isBoosted ? CommanderLevelConfig::Current().CommanderCurrencyForRank() : Little;
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::none, LogServer::EndCommander,
                                      {DataResource::Init(RES_type::CommanderCurrency, 0, coins)});
}

void UiEndCommander::Init(CommanderManager::EStatusRequest status, const std::optional<BattleResult>& result) {
  const bool isAnswered = status == CommanderManager::EStatusRequest::Success;
  eloChangeGroup->setActive(isAnswered);
  noInternetGroup->setActive(!isAnswered);
  // Everything below reads the result, so a Success has to bring one.
  if (!isAnswered) return;
  const int streak = CommanderDataManager::Data().winStreak;
  // A gain of 12 reads "+12" after a win. A negative number brings its own sign, so -9 stays "-9".
  txtAddedElo->setText(engine::format(IsWin() ? "+{0}" : "{0}", result->initiatorModifiedElo));
  txtTotalElo->setText(std::to_string(result->initiatorBaseElo));
  // Lost battles in a row count below zero: a streak of -3 is shown as 3 in the losing text.
  txtStreak->setText(IsWin() ? Localized("pvp_win_streak", streak) : Localized("pvp_lose_streak", -streak));
  txtCurrency->setText(std::to_string(coins));
}

void UiEndCommander::AnimationBtnTap() {
  constexpr float Wait = 2, Growing = 0.5f;  // seconds
  engine::Object& next = btnNext->object();
  // A tween from an earlier showing may still be running and would fight with the new one. The
  // button then stays at size zero for 2 seconds and grows to full size in half a second.
  engine::tween::stop(next);
  next.setLocalScale({});
  engine::tween::scale(next, 1, Growing).delay(Wait);
}

void UiWinCommander::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  GameManager::ShowFull(LogServer::WinSecretTreasure,
                        DataManager::Instance()->secretTreasureDataManager->DbSecretTreasure->level, {});
  GetRewardWin();
  AnimationBtnTap();
}

void UiWinCommander::GetRewardWin() {
  AudioManager::Instance()->PlaySFX(EAudioClip::receive);
  UIManager::Instance()->RefreshUI();
}

void UiLoseCommander::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  GameManager::ShowFull(LogServer::LoseSecretTreasure, LevelManager::Instance()->Level, {});
  AnimationBtnTap();
}
