#pragma once

#include "screens/guild/UiGuildListPopup.h"

// The list of guilds as the page of a player who has none: he can also let the server choose, or found his own.
class UiListGuild : public UiGuildListPopup {
  DESCRIBED(UiListGuild)

  engine::Ref<engine::Button> btnQuickJoin, btnCreateGuild;

  void Setup() override;

 private:
  void OnClickQuickJoin();
  void OnClickCreateGuild();
};
