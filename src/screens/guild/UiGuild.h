#pragma once

#include "framework/ui/UIBase.h"

// The guild hall. A player without a guild sees the list of guilds in it; a member has two tabs, his guild and its
// boss.
class UiGuild : public UIBase {
  DESCRIBED(UiGuild)

  engine::Ref<UIBase> uiListGuild, uiGuildInfo, uiEventGuildBoss;
  engine::Ref<engine::Object> objGuildActive;          // the tabs and the members' pages
  engine::Ref<engine::Button> btnTabInfo, btnTabBoss;  // child 0 of each is seen while it is selected, else child 1
  std::vector<std::string> spBtnTab;                   // 0: normal; 1: selected
  engine::Ref<engine::Object> notiGuildBoss;
  engine::Ref<engine::Object> popupWarningGuild;  // the player's guild can't be fetched
  engine::Ref<engine::Button> btnRequestGuildInfor;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

  void ShowUIInfo() { showUI(*uiGuildInfo, *btnTabInfo); }
  void ShowUIGuildBoss() { showUI(*uiEventGuildBoss, *btnTabBoss); }

 private:
  void showUI(UIBase& page, const engine::Button& tab);
  void ShowList();
  void RequestGuildInfor();
};
