#pragma once

#include "screens/guild/UiUserInfo.h"

class GuildManager;

// The card of a member of the player's own guild, with what the player's role lets him do to that member.
class UiGuildUserInfo : public UiUserInfo {
  DESCRIBED(UiGuildUserInfo)

  engine::Ref<engine::Button> btnPromote, btnDemote, btnKick;

  void Setup() override;
  void RefreshUI() override;

 private:
  using Right = bool (GuildManager::*)(EPermissionGuild, EPermissionGuild) const;
  using Request = void (GuildManager::*)(const DataUser&, std::function<void(EStatusMemberGuild)>);

  void OnClickPromote();
  void OnClickDemote();
  void OnClickKick();
  bool Has(Right right) const;
  void Ask(std::string_view question, Right right, Request request);
  void OnAnswer(EStatusMemberGuild answer);
};
