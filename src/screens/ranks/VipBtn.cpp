/*
 * Shows the icon of the player's VIP level and opens the VIP screen on a tap. Init may be called
 * again to refresh it.
 */
#include "screens/ranks/VipBtn.h"

#include "data/ranks/VipManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"

DESCRIBE(VipBtn, engine::Component, btn, iconVip, noti)

void VipBtn::Init() {
  const auto open = [] { UIManager::Instance()->ShowUI(UIName::Vip); };
  // Only the first Init finds the flag unset, so repeated calls don't bind a second click.
  if (!std::exchange(IsSetup, true)) BindClick(btn, this, open, LogEvent::ClickBtnInUiMain("vip"));
  const auto vip = VipManager::Instance();
  UIExtention::SetSprite(iconVip, vip->GetIconVip(vip->dataVip->vip));
  CheckNoti();
}

void VipBtn::CheckNoti() {
  noti->setActive(VipManager::Instance()->HasNoti());
}
