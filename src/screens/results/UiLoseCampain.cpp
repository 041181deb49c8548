#include "screens/results/UiLoseCampain.h"

#include "battle/drops/DropResManager.h"
#include "battle/levels/LevelManager.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "framework/GameManager.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "screens/home/UiMain.h"
#include "screens/modes/UiSelectMode.h"
#include "screens/results/GoldOffer.h"
#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(UiLoseCampain, UIBase, beaten, txtBeaten, txtHint, btnTapToHome, btnReplay, btnUpgrade, btnSpin, btnShop,
         btnAds, txtGoldDrop, txtCountAds)

void UiLoseCampain::Setup() {
  UIBase::Setup();
  const auto bind = [this](const engine::Ref<engine::Button>& button, void (UiLoseCampain::*click)()) {
    if (button) button->clicked.add(this, click);
  };
  bind(btnTapToHome, &UiLoseCampain::OnClickHome);
  bind(btnReplay, &UiLoseCampain::OnClickReplay);
  bind(btnUpgrade, &UiLoseCampain::OnClickUpgrade);
  bind(btnSpin, &UiLoseCampain::OnClickSpin);
  bind(btnShop, &UiLoseCampain::OnClickShop);
  bind(btnAds, &UiLoseCampain::ClickX2Coin);
}

void UiLoseCampain::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  watchRwAds = false;
  goldCollected = DropResManager::Instance()->GetDropGold();
  txtGoldDrop->setText(std::to_string(goldCollected));
  RefreshUI();
  ShowHowClose();
  AnimationBtnTap();
  GameManager::ShowFull(LogServer::LoseCampain, LevelManager::Instance()->Level, {});
}

void UiLoseCampain::ShowHowClose() {
  constexpr int Few = 3;
  constexpr float Counting = 1.2f;  // seconds
  const LevelManager& levels = *LevelManager::Instance();
  const int all = std::max(1, levels.TotalEnemy), won = levels.TotalEnemyKill, left = all - won;
  txtBeaten->setText(engine::format("{0}/{1}", won, all));
  beaten->setFill(0);
  engine::tween::fill(*beaten, static_cast<float>(won) / static_cast<float>(all), Counting).realTime();
  const char* const hint = left == 1 ? "lose_last" : left <= Few ? "lose_close" : "lose_far";
  UIExtention::SetText(txtHint, hint, StateCapText::None, FormatText::F_Int, left);
}

void UiLoseCampain::AnimationBtnTap() {
  constexpr float Wait = 2, Growing = 0.5f;  // seconds
  engine::Object& home = btnTapToHome->object();
  engine::tween::stop(home);
  home.setLocalScale({});
  engine::tween::scale(home, 1, Growing).delay(Wait).realTime();
}

void UiLoseCampain::RefreshUI() {
  txtCountAds->setText(GoldOffer::CountLeft());
  btnAds->setUsable(GoldOffer::Left() > 0 && !watchRwAds && goldCollected > 0);
}

void UiLoseCampain::ClickX2Coin() {
  GoldOffer::Watch(this, "ads_bonus_level", goldCollected, [this] { watchRwAds = true; });
}

// ---- Leaving

void UiLoseCampain::Leave(UIName to, const std::string& event) {
  const auto screens = UIManager::Instance();
  screens->HideAll();
  LevelManager::Instance()->ClearCurrentLevel();
  screens->ShowUI(to);
  GameManager::LogEvent(event);
}

void UiLoseCampain::OnClickHome() {
  Leave(UIName::Main, LogEvent::GotoOnLose("campaign_main"));
}
void UiLoseCampain::OnClickUpgrade() {
  Leave(UIName::Main, LogEvent::GotoOnLose("campaign_upgrade"));
  UIManager::Instance()->HideUiActive(UIName::Tutorial);  // at home the guide may point elsewhere
  if (const auto home = UIManager::Instance()->GetUiActive<UiMain>(UIName::Main)) home->OnClickUpgrade();
}
void UiLoseCampain::OnClickSpin() {
  Leave(UIName::Main, LogEvent::GotoOnLose("campaign_spin"));
  UIManager::Instance()->ShowUI(UIName::Spin);
}
void UiLoseCampain::OnClickShop() {
  Leave(UIName::Shop, LogEvent::GotoOnLose("campaign_shop"));
}

void UiLoseCampain::OnClickReplay() {
  const int level = LevelManager::Instance()->Level;
  Leave(UIName::Main, LogEvent::Replay("campaign"));
  const auto modes = UIManager::Instance()->ShowUI<UiSelectMode>(UIName::SelectMode);
  if (modes) modes->SelectLevelCampaign(level);
}
