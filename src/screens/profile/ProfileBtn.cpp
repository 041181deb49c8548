/*
 * Shows the player's name, power and avatar on a button that opens the profile, and can be filled
 * again by another Init.
 */
#include "screens/profile/ProfileBtn.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"
#include "widgets/players/AvatarObj.h"
#include "widgets/players/PlayerLook.h"

DESCRIBE(ProfileBtn, engine::Component, avatar, txtPlayerName, txtPower)

void ProfileBtn::Init() {
  // std::exchange sets the mark and returns the old one, so only the first Init binds the click.
  if (!std::exchange(avatar->IsSetup, true)) {
    BindClick(avatar->btn, this, &ProfileBtn::OnClickProfile, LogEvent::ClickBtnInUiMain("profile"));
  }
  const DataUser& me = DataManager::Instance()->GetMyInfo();
  PlayerLook::ShowName(*txtPlayerName, me.name);
  txtPower->setText(std::to_string(me.power));
  avatar->Init(me.avaId, me.frameId);
}

void ProfileBtn::OnClickProfile() {
  UIManager::Instance()->ShowUI(UIName::Profile);
}
