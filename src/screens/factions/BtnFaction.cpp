/*
 * Opens the choice of factions on a tap and keeps its red dot in step with the dispatcher's
 * Noti_Faction result.
 */
#include "screens/factions/BtnFaction.h"

#include "engine/interface/Button.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"

DESCRIBE(BtnFaction, engine::Component, btn, noti)

void BtnFaction::onStarted() {
  BindClick(btn, this, [] { UIManager::Instance()->ShowUI(UIName::SelectFaction); });
  NotiEventDispatcher::Instance().RegisterListener(ENotiEvent::Noti_Faction, this, &BtnFaction::OnNoti);
  // Sets the dot for the first time. The argument is ignored, as OnNoti asks the dispatcher
  // itself.
  OnNoti(true);
}

void BtnFaction::OnNoti(bool) {
  noti->setActive(NotiEventDispatcher::Instance().GetResult(ENotiEvent::Noti_Faction));
}
