/*
 * Small shared steps for the guild's screens: reading the player's own role, asking for a
 * confirmation, opening the hall or a guild's card, and telling the outcome of a request to join.
 * Nothing is kept here; the calls go on to the UI manager, the player's data or a toast.
 */
#include "screens/guild/GuildScreens.h"

#include "data/DataManager.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/UiGuild.h"
#include "screens/guild/UIGuildInfoView.h"
#include "widgets/UiConfirmation.h"

EPermissionGuild GuildScreens::OwnRole() {
  return DataManager::Instance()->GetMyInfo().permissionGuild;
}

void GuildScreens::Confirm(std::string_view question, std::function<void()> onConfirm) {
  const auto popup = UIManager::Instance()->ShowUI<UiConfirmation>(UIName::Confirmation);
  popup->SetDescription(question);
  popup->Init(std::move(onConfirm), {}, {});
}

void GuildScreens::ShowGuild() {
  UIManager::Instance()->ShowUI(UIName::Guild);
}

void GuildScreens::ShowInfoTab() {
  // While the hall is closed there is no screen to turn, so an answer that comes late doesn't open
  // it.
  if (const auto screen = UIManager::Instance()->GetUiActive<UiGuild>(UIName::Guild)) screen->ShowUIInfo();
}

void GuildScreens::ShowCard(const DataGuildRef& guild) {
  UIManager::Instance()->ShowUI<UIGuildInfoView>(UIName::GuildInfoView)->Init(guild);
}

void GuildScreens::ToastJoinAnswer(EStatusJoinGuild answer) {
  switch (answer) {
    case EStatusJoinGuild::Success:
      return ShowToast("request_success");
    case EStatusJoinGuild::WaitAccept:
      return ShowToast("wait_accept_guild");
    case EStatusJoinGuild::HasNotAccept:
      return ShowToast("not_guild_can_join");
    default:
      return ShowToast("request_faild");
  }
}
