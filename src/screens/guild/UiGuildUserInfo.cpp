/*
 * Adds promoting, demoting and kicking to the player card. Each action is a pair of GuildManager
 * member functions, a right and a request, that passes through Ask: the player confirms, the right
 * is checked again, and the request goes out. OnAnswer handles the result of all three.
 */
#include "screens/guild/UiGuildUserInfo.h"

#include "engine/interface/Button.h"
#include "framework/ui/Toast.h"
#include "framework/ui/UIManager.h"
#include "screens/guild/GuildScreens.h"
#include "social/guild/GuildManager.h"

DESCRIBE(UiGuildUserInfo, UiUserInfo, btnPromote, btnDemote, btnKick)

void UiGuildUserInfo::Setup() {
  UiUserInfo::Setup();
  btnPromote->clicked.add(this, &UiGuildUserInfo::OnClickPromote);
  btnDemote->clicked.add(this, &UiGuildUserInfo::OnClickDemote);
  btnKick->clicked.add(this, &UiGuildUserInfo::OnClickKick);
}

void UiGuildUserInfo::RefreshUI() {
  UiUserInfo::RefreshUI();
  btnPromote->object().setActive(Has(&GuildManager::CanPromote));
  btnDemote->object().setActive(Has(&GuildManager::CanDemote));
  btnKick->object().setActive(Has(&GuildManager::CanKick));
}

bool UiGuildUserInfo::Has(Right right) const {
  // Without a member no right is granted, which also keeps the callers from dereferencing an empty
  // dataUser.
  return dataUser && std::invoke(right, *GuildManager::Instance(), GuildScreens::OwnRole(), dataUser->permissionGuild);
}

// A guild has one Leader, so promoting a Coleader hands the lead over.
void UiGuildUserInfo::OnClickPromote() {
  const bool handsOver = dataUser && dataUser->permissionGuild == EPermissionGuild::Coleader;
  Ask(handsOver ? "sure_promoteNdemote" : "sure_promote_userguild", &GuildManager::CanPromote,
      &GuildManager::RequestPromoteUser);
}

void UiGuildUserInfo::OnClickDemote() {
  // Member is the lowest role to demote from, so this press is answered at once, without a
  // question.
  if (dataUser && dataUser->permissionGuild == EPermissionGuild::Member) return ShowToast("cannot_demote");
  Ask("sure_demote_userguild", &GuildManager::CanDemote, &GuildManager::RequestDemoteUser);
}

void UiGuildUserInfo::OnClickKick() {
  Ask("sure_kick_user", &GuildManager::CanKick, &GuildManager::RequestKickUser);
}

void UiGuildUserInfo::Ask(std::string_view question, Right right, Request request) {
  GuildScreens::Confirm(question, engine::owned(this, [this, right, request] {
                          // Roles or the shown member may have changed while the question was
                          // open, so the right that showed the button is not relied on here.
                          if (!Has(right)) return ShowToast("not_permission_to_action");
                          std::invoke(request, *GuildManager::Instance(), *dataUser,
                                      engine::owned(this, &UiGuildUserInfo::OnAnswer));
                        }));
}

// The page behind follows the answer also when this card has been closed meanwhile.
void UiGuildUserInfo::OnAnswer(EStatusMemberGuild answer) {
  using enum EStatusMemberGuild;
  // Stands before the enabled check on purpose. WasKicked leads to the info tab, and any other
  // answer redraws the open screens.
  answer == WasKicked ? GuildScreens::ShowInfoTab() : UIManager::Instance()->RefreshUI();
  if (!enabled()) return;
  switch (answer) {
    case Success:
      Hide();
      return ShowToast("request_success");
    case NotPermission:
      return ShowToast("not_permission_to_action");
    // Both answers give the same toast, though only WasKicked has changed the page above.
    case WasLeaveGuild:
    case WasKicked:
      return ShowToast("was_kicked_guild");
    default:
      return ShowToast("request_faild");
  }
}
