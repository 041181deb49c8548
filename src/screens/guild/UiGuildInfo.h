#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class ReusedList;
}
class GuildLook;

// The page of the player's own guild: what it is, who is in it, and what he can do for it.
class UiGuildInfo : public UIBase {
  DESCRIBED(UiGuildInfo)

  engine::Ref<GuildLook> look;
  engine::Ref<engine::ReusedList> listMember;
  engine::Ref<engine::Button> btnManager, btnRecruitment, btnSetting, btnGuildList, btnInvite, btnLeave;
  engine::Ref<engine::Object> tabManager;  // the buttons that are seldom needed
  engine::Ref<engine::Object> notiRecruitment;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void ActiveButtonPermission();
  void OnClickLeave();
  void OnClickInvite();
  void OnClickSetting();
};
