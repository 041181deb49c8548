/*
 * Shows a guild's card at once from the record it is given, and again from the fetched one if the
 * request succeeds. SetData chooses the record and RefreshUI draws it.
 */
#include "screens/guild/UIGuildInfoView.h"

#include "engine/interface/ReusedList.h"
#include "engine/Owned.h"
#include "screens/guild/GuildLook.h"
#include "screens/guild/HoldUserInfoInGuild.h"
#include "social/guild/GuildManager.h"

DESCRIBE(UIGuildInfoView, UIBase, look, listMember)

void UIGuildInfoView::Init(const DataGuildRef& guild) {
  if (!guild) return Hide();
  SetData(guild);
  const auto onAnswer = [this, id = guild->id](EStatusMemberGuild answer) {
    const DataGuildRef fresh = GuildManager::Instance()->FindGuild(id);
    // The card may have been opened for another guild since the request, hence the comparison of
    // ids.
    if (answer == EStatusMemberGuild::Success && fresh && data->id == id) SetData(fresh);
  };
  GuildManager::Instance()->RequestGuildInfo(guild->id, engine::owned(this, onAnswer), true);
}

void UIGuildInfoView::SetData(const DataGuildRef& guild) {
  const DataGuildRef own = GuildManager::Instance()->GetOwnGuildToShow();
  // For the player's own guild the manager's record takes precedence over the one passed in.
  data = own && own->id == guild->id ? own : guild;
  data->Init();
  RefreshUI();
}

void UIGuildInfoView::RefreshUI() {
  if (!data) return;
  look->Show(*data);
  HoldUserInfoInGuild::Fill(*listMember, data, UIName::UserInfo);
}
