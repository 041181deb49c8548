/*
 * Ends a Halloween battle: the reward of the level reached is granted and listed, beside a second
 * list of what it comes to with an ad. GetRewardWin stores what was granted in finalReward, and
 * ListRewardX5 derives the ad's lists from it, so the order of steps in InitRewardWin matters.
 * Both buttons leave the battle for the Halloween screen, and the ad button grants the extra share
 * first.
 */
#include "screens/results/UiWinHalloween.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/modes/LevelBossSecret.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/modes/ModeConfigs.h"
#include "data/Receipt.h"
#include "data/RewardedAd.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/Numbers.h"
#include "framework/audio/AudioManager.h"
#include "framework/MGTime.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "quests/events/LuckyBoard.h"
#include "screens/results/LeaveBattle.h"
#include "screens/results/ResultScreen.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(UiWinHalloween, UIBase, listRes, listResUix5, btnTapContinue, btnX5Ads, txTime, txDamage)

namespace {

std::string reason(int progress) {
  return LogServer::WinEventBossSecret(EEventName::Halloween, progress);
}

}

void UiWinHalloween::Setup() {
  UIBase::Setup();
  BindClick(btnTapContinue, this, &UiWinHalloween::OnClickTapToContinue);
  BindClick(btnX5Ads, this, &UiWinHalloween::OnClickTapReward, LogEvent::ClickInHalloween("ads_endgame"));
}

void UiWinHalloween::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  const auto battle = LevelManager::Instance()->currentLevel.as<LevelBossSecret>();
  if (!battle) return;
  InitRewardWin(battle->levelBoss, battle->DropTicket);
  InitTimeAndDamage(battle->dameDeal, MGTime::GetUtcTime() - battle->timeStart);
}

void UiWinHalloween::GetRewardWin() {
  const LevelBossSecret& battle = *LevelManager::Instance()->currentLevel.as<LevelBossSecret>();
  const auto& levels = EventLevelConfig::LevelsOf(battle.eventLevel);
  // Progress beyond the table earns its last row: with 5 levels, a progress of 7 gives level 4.
  // The ad's grant is logged under this same level.
  level = std::min<int>(battle.levelBoss, engine::countOf(levels) - 1);
  finalReward = GrantAtOnce(reason(level), engine::at(levels, level).listRewardLevel);
}

void UiWinHalloween::InitRewardWin(int progress, int dropTicket) {
  ResultScreen::ShowFullLater(*this, reason(progress), LevelManager::Instance()->Level);
  TakeSettled();
  ListRewardX5();
  std::vector<DataResource> tickets;
  // Without a drop there is no entry, rather than one with an amount of 0. The same tickets go
  // into both lists, as the ad doesn't multiply them.
  if (dropTicket > 0) tickets.push_back({.type = LuckyBoard::Ticket, .amount = dropTicket});
  VisualResouces(tickets);
  VisualResourcesX5(tickets);
  AudioManager::Instance()->PlaySFX(EAudioClip::receive);
}

void UiWinHalloween::VisualResouces(const std::vector<DataResource>& tickets) {
  std::vector<DataResource> finalRewardTicket = finalReward;
  std::ranges::copy(tickets, std::back_inserter(finalRewardTicket));
  listRes->Reveal(finalRewardTicket);
}

void UiWinHalloween::VisualResourcesX5(const std::vector<DataResource>& tickets) {
  // Kept in a member because the receipt of the ad shows this list again.
  finalRewardX2Ticket = finalRewardX2;
  std::ranges::copy(tickets, std::back_inserter(finalRewardX2Ticket));
  listResUix5->Reveal(finalRewardX2Ticket);
}

void UiWinHalloween::ListRewardX5() {
  const ItemManager& items = *ItemManager::Instance();
  finalRewardX1 = finalReward;
  for (DataResource& gift : finalRewardX1) {
    // Equipment keeps its position but becomes blue, whatever rarity was granted first.
    if (gift.IsItem()) gift.type = items.GetTypeItem(gift.type.resType, ERarity::Blue, items.GetPos(gift.type), 0);
  }
  finalRewardX2 = finalRewardX1;
  for (DataResource& gift : finalRewardX2) {
    // The first grant and the ad's equal one are added up: 50 granted and 50 from the ad are
    // listed as 100. Equipment keeps its amount.
    if (!gift.IsItem()) gift.amount = engine::multiplySaturated(gift.amount, 2);
  }
}

void UiWinHalloween::InitTimeAndDamage(int damage, std::int64_t milliseconds) {
  txTime->setText(ResultScreen::FightTime(milliseconds));
  txDamage->setText(std::to_string(damage));
}

void UiWinHalloween::OnClickTapReward() {
  RewardedAd::Watch(this, LogServer::AdsPlayHalloween, [this] {
    GameManager::LogEvent(LogEvent::AdsRewardOk("end_halloween"));
    // Only finalRewardX1 is granted, as finalReward was given when the battle was settled. The
    // exchange leaves it empty, so a second run would have nothing to grant. The receipt then gets
    // the summed list with the tickets, which is for show.
    Receipt receipt = DataManager::Instance()->Grant(reason(level), std::exchange(finalRewardX1, {}));
    receipt.gifts = finalRewardX2Ticket;
    OnClickTapToContinue();
    receipt.Show(ETypeReceiveGiftt::popup);
  });
}

void UiWinHalloween::OnClickTapToContinue() {
  LeaveBattle();
  UIManager::Instance()->ShowUI(UIName::UIHalloween);
}
