/*
 * Extends the guild list with founding a guild and with a quick join, where the server picks the
 * guild.
 */
#include "screens/guild/UiListGuild.h"

#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildScreens.h"
#include "social/guild/GuildManager.h"
#include "widgets/Waiting.h"

DESCRIBE(UiListGuild, UiGuildListPopup, btnQuickJoin, btnCreateGuild)

void UiListGuild::Setup() {
  UiGuildListPopup::Setup();
  for (const auto& button : {btnSearch, btnReturnSearch}) button->clicked.add(this, [] { PlayClickBtnFx(); });
  BindClick(btnQuickJoin, this, &UiListGuild::OnClickQuickJoin);
  BindClick(btnCreateGuild, this, &UiListGuild::OnClickCreateGuild);
}

void UiListGuild::OnClickCreateGuild() {
  UIManager::Instance()->ShowUI(UIName::GuildCreate);
}

void UiListGuild::OnClickQuickJoin() {
  // Sent in place of a guild's id.
  constexpr int AnyGuild = -1;
  const auto onAnswer = [this](EStatusJoinGuild answer) {
    // Ends the wait first, since the list may have been closed before the answer came.
    Waiting::End();
    if (!enabled()) return;
    if (answer == EStatusJoinGuild::Success) {
      GuildScreens::ShowGuild();
    } else if (answer != EStatusJoinGuild::Error) {
      // The list is redrawn after a refusal, as its entries may be out of date; after Error it
      // stays as it is.
      RefreshUI();
    }
    GuildScreens::ToastJoinAnswer(answer);
  };
  Waiting::Begin();
  GuildManager::Instance()->RequestJoinGuild(AnyGuild, engine::owned(this, onAnswer));
}
