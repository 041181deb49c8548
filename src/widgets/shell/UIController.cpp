/*
 * Runs a row of tabs that open pages, and shows which are locked, which have news and which is
 * chosen. A click passes isLocked and then asks UIManager for the page; a tab becomes the chosen
 * one only in ShowController, which also calls Show and with it RefreshUI. The click handlers and
 * `currentData` refer to elements of `data`, so that list must not grow or be replaced once Setup
 * has run.
 */
#include "widgets/shell/UIController.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/MilitaryManager.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "framework/ui/Localized.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "gacha/FreeRewardManager.h"
#include "gacha/pulls/Gacha.h"
#include "gacha/wheel/SpinManager.h"
#include "progression/TutorialManager.h"
#include "quests/events/EventManager.h"
#include "social/guild/GuildManager.h"
#include "widgets/shell/UiTutorial.h"

DESCRIBE(DataTabUI, void, logFirebase, uiShow, btnTab, objChoose, noti, objLock)
DESCRIBE(UIController, UIBase, data)

namespace {

constexpr int LevelsBeforeFreeReward = 4;

// With four entries in the progress list the free rewards are still locked; the fifth opens them.
// The guild opens at the needed rank itself, not above it. Other tabs are never locked.
bool isLocked(UIName tab) {
  if (tab == UIName::Guild) {
    return MilitaryManager::Instance()->GetCurRank() < ConfigStats::cfRpMilitaryRankUnlockGuild();
  }
  return tab == UIName::FreeReward &&
         DataManager::Instance()->DbCampain->listProgressLevel.size() <= LevelsBeforeFreeReward;
}

// A page without a case here gets no dot. For the shop one of three things is enough: an owned
// chest with an id from 0 to 3, the notice for gold and gems, or a milestone to claim.
bool hasNoti(UIName tab) {
  const auto hub = DataManager::Instance();
  switch (tab) {
    case UIName::Shop: {
      constexpr std::int16_t Chests[] = {0, 1, 2, 3};
      return std::ranges::any_of(Chests, [&](auto id) { return hub->GetRes(RES_type::Chest, id) > 0; }) ||
             hub->HasNotiShopGoldGem() || Gacha(EGacha::ItemBlue).CanClaimMilestone();  // which only the shop has
    }
    case UIName::Event:
      return EventManager::Instance()->HasNotiTabEvent();
    case UIName::Guild:
      return GuildManager::Instance()->GetNotiGuild();
    case UIName::FreeReward:
      return FreeRewardManager::Instance()->HasNoti() || SpinManager::Instance()->HasNoti();
    default:
      return false;
  }
}

// Says what opens a tab.
void toastLock(UIName tab) {
  if (tab == UIName::FreeReward) return ShowToast("pass_level_x", LevelsBeforeFreeReward);
  UIBase::PlayClickBtnFx();
  const EMilitaryRank rank = ConfigStats::cfRpMilitaryRankUnlockGuild();
  // A rank value without a name gets the general message, before its record is looked up.
  if (engine::nameOf(rank).empty()) return ShowToast("feature_not_unlock");
  const DB_Military& needed = MilitaryManager::Instance()->GetDbMilitary(rank);
  ShowToastText(Localized("unlock_in_rank_x", Localized(needed.name), needed.require));
}

}

void UIController::Setup() {
  UIBase::Setup();
  for (DataTabUI& tab : data) {
    tab.btnTab->clicked.add(this, [this, &tab] { OnClickTab(tab); });
  }
}

void UIController::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  // Hide forgets the current tab but leaves its mark on, so the marks are cleared here. While a
  // tab is current, its mark stays.
  if (!currentData) {
    for (const DataTabUI& tab : data) tab.objChoose->hide();
  }
  RefreshUI();
  ShowTutorial();
}

void UIController::RefreshUI() {
  for (const DataTabUI& tab : data) {
    const bool locked = isLocked(tab.uiShow);
    if (tab.objLock) tab.objLock->setActive(locked);
    // A locked tab shows no dot, whatever waits behind it.
    tab.noti->setActive(!locked && hasNoti(tab.uiShow));
  }
}

// Two steps of the tutorial lead to the shop.
void UIController::ShowTutorial() {
  const auto tutorial = TutorialManager::Instance();
  if (!tutorial->IsTut(ETutorialStep::FirstTankDraw) && !tutorial->IsTut(ETutorialStep::FreeDraw)) return;
  const DataTabUI* const shop = engine::findBy(data, UIName::Shop, &DataTabUI::uiShow);
  const auto overlay = UIManager::Instance()->ShowUI<UiTutorial>(UIName::Tutorial);
  // The -1 takes the overlay's own alpha, and the hand waits half a second.
  overlay->SetupTouch(*shop->btnTab->object().get<engine::Frame>(), -1, 0.5f);
}

void UIController::Hide(bool hasShowOutAnim) {
  currentData = nullptr;
  UIBase::Hide(hasShowOutAnim);
}

void UIController::ShowController(UIName screen) {
  DataTabUI* const tab = engine::findBy(data, screen, &DataTabUI::uiShow);
  if (!tab) return;
  // Has to come before `currentData` is set, or Show would not clear a mark left from before a
  // Hide.
  Show();
  if (currentData) currentData->objChoose->hide();
  currentData = tab;
  tab->objChoose->show();
  // The key that closes a screen leads home from the other pages.
  engine::findBy(data, UIName::Main, &DataTabUI::uiShow)->btnTab->keys =
      screen == UIName::Main ? std::vector<std::string>{} : std::vector<std::string>{"Escape"};
}

void UIController::OnClickTab(DataTabUI& d) {
  if (isLocked(d.uiShow)) return toastLock(d.uiShow);
  PlayClickBtnFx();
  if (!d.logFirebase.empty()) GameManager::LogEvent(d.logFirebase);
  const auto manager = UIManager::Instance();
  // The former page goes before the new one is asked for. A click on the current tab hides nothing
  // and just asks for its page again.
  if (currentData && currentData->uiShow != d.uiShow) manager->HideUiActive(currentData->uiShow);
  manager->ShowUI(d.uiShow);
}
