/*
 * Chooses what the guild hall shows. A player without a guild, or one whose guild isn't known yet,
 * gets the list; otherwise showUI opens one of two pages and marks its tab. Show first fetches the
 * guild when that is needed, and a popup appears if it is still unknown after the answer.
 * RefreshUI hands the refresh on to the enabled pages.
 */
#include "screens/guild/UiGuild.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "quests/events/EventManager.h"
#include "screens/guild/GuildScreens.h"
#include "social/guild/GuildManager.h"
#include "widgets/ButtonSprite.h"
#include "widgets/Waiting.h"

DESCRIBE(UiGuild, UIBase, uiListGuild, uiGuildInfo, uiEventGuildBoss, objGuildActive, btnTabInfo, btnTabBoss, spBtnTab,
         notiGuildBoss, popupWarningGuild, btnRequestGuildInfor)

namespace {

int ownGuildId() {
  return DataManager::Instance()->GetMyInfo().guildId;
}

bool needsFetching() {
  // An id above 0 means that the player has a guild; this is true as long as the manager doesn't
  // know it.
  return ownGuildId() > 0 && !GuildManager::Instance()->KnowsOwnGuild();
}

}

void UiGuild::Setup() {
  UIBase::Setup();
  BindClick(btnTabInfo, this, &UiGuild::ShowUIInfo);
  BindClick(btnTabBoss, this, &UiGuild::ShowUIGuildBoss);
  BindClick(btnRequestGuildInfor, this, &UiGuild::RequestGuildInfor);
  objGuildActive->hide();
  uiGuildInfo->object().hide();
  uiEventGuildBoss->object().hide();
}

void UiGuild::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  popupWarningGuild->hide();
  // The answer to the fetch chooses the page and refreshes, so the steps below are left out here.
  if (needsFetching()) return RequestGuildInfor();
  ShowUIInfo();
  RefreshUI();
  // Whatever the answer says, ShowUIInfo looks at the membership anew and picks the list or the
  // guild's page by it.
  GuildManager::Instance()->RequestCheckJoinGuild(whileShown(this, [this](EStatusJoinGuild) { ShowUIInfo(); }));
}

void UiGuild::RequestGuildInfor() {
  popupWarningGuild->hide();
  ShowList();
  Waiting::Begin();
  const auto onAnswer = [this](EStatusMemberGuild) {
    Waiting::End();
    if (!enabled()) return;
    // What counts is whether the guild is known now, not the answer's value. If the player's
    // guildId has become 0, ShowUIInfo leads to the list.
    needsFetching() ? popupWarningGuild->show() : ShowUIInfo();
    RefreshUI();
  };
  GuildManager::Instance()->RequestGuildInfo(ownGuildId(), engine::owned(this, onAnswer), false);
}

void UiGuild::RefreshUI() {
  // The player may have come into a guild or out of one by way of another screen.
  if (objGuildActive->active() != GuildManager::Instance()->KnowsOwnGuild()) ShowUIInfo();
  const DB_Event* const event =
      EventManager::Instance()->GetEventData(EEventName::GuildBoss, EEventPosition::GuildBoss);
  btnTabBoss->object().setActive(event != nullptr);
  notiGuildBoss->setActive(GuildManager::GetNotiGuildBoss());
  for (const auto& page : {uiListGuild, uiGuildInfo, uiEventGuildBoss}) {
    if (page->enabled()) page->RefreshUI();
  }
}

void UiGuild::ShowList() {
  objGuildActive->hide();
  uiListGuild->Show();
}

void UiGuild::showUI(UIBase& page, const engine::Button& tab) {
  if (ownGuildId() < 1 || needsFetching()) return ShowList();
  for (const auto& any : {uiListGuild, uiGuildInfo, uiEventGuildBoss}) {
    // The wanted page is hidden too if it was active, so the Show below starts it afresh even when
    // its own tab is clicked.
    if (any->object().active()) any->Hide();
  }
  for (const auto& any : {btnTabInfo, btnTabBoss}) {
    const bool isSelected = any.get() == &tab;
    SetButtonSprite(any, spBtnTab, isSelected);
    any->object().children().at(0)->setActive(isSelected);
    any->object().children().at(1)->setActive(!isSelected);
  }
  objGuildActive->show();
  page.Show();
}
