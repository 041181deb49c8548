/*
 * Settles a fight against the guild boss and shows its damage, duration and reward. GetRewardWin
 * grants the reward and keeps it in a field, from which Init later reveals it.
 */
#include "screens/results/UiWinGuildBoss.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/modes/LevelGuildBoss.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "quests/events/EventManager.h"
#include "screens/guild/UiGuild.h"
#include "screens/results/LeaveBattle.h"
#include "screens/results/ResultScreen.h"
#include "sdk/analytics/LogServer.h"
#include "social/guild/GuildManager.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(UiWinGuildBoss, UIBase, listRes, btnTapContinue, txtDamageDeal, txtTimeplay)

void UiWinGuildBoss::Setup() {
  UIBase::Setup();
  BindClick(btnTapContinue, this, [] {
    // Leaving comes first and names the guild page, since the next line fetches that page as an
    // active screen.
    LeaveBattle(UIName::Guild);
    UIManager::Instance()->GetUiActive<UiGuild>(UIName::Guild)->ShowUIGuildBoss();
  });
}

void UiWinGuildBoss::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // With any other kind of level there are no figures to show, and Init is skipped.
  if (const auto battle = LevelManager::Instance()->currentLevel.as<LevelGuildBoss>())
    Init(battle->dameDeal, battle->timeHasPassed);
}

void UiWinGuildBoss::Init(int dameDeal, int timePlay) {
  TakeSettled();
  txtDamageDeal->setText(std::to_string(dameDeal));
  // Widened before the multiplication, as an int would overflow from 2147484 on; a timePlay of 90
  // is passed as 90000.
  txtTimeplay->setText(ResultScreen::FightTime(std::int64_t{timePlay} * 1000));
  ResultScreen::ShowFullLater(*this, LogServer::WinGameMode(GameMode::GuildBoss), LevelManager::Instance()->Level);
  listRes->Reveal(reward);
  UIManager::Instance()->RefreshUI();
}

void UiWinGuildBoss::GetRewardWin() {
  const LevelGuildBoss& battle = *LevelManager::Instance()->currentLevel.as<LevelGuildBoss>();
  const std::string reason = LogServer::WinGameMode(GameMode::GuildBoss);
  reward = GrantAtOnce(reason, GuildManager::GetRewardGuildBoss());
  EventManager& events = *EventManager::Instance();
  // Without such an event only the counting is left out; the reward has been granted by then.
  if (const DB_Event* const event = events.GetEventData(EEventName::GuildBoss, EEventPosition::GuildBoss)) {
    const std::string id = event->id;
    events.SetCountAttackBossGuild(id, battle.bossId, 1, true);
    events.SetDameDealBossGuild(id, battle.dameDeal, true);
  }
}
