/*
 * Shows the icon of the current rank and opens the screen of ranks at a click, which it also logs.
 */
#include "screens/ranks/MilitaryBtn.h"

#include "data/GameManager.h"
#include "data/ranks/MilitaryManager.h"
#include "engine/interface/Button.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"

DESCRIBE(MilitaryBtn, engine::Component, btn, imgIcon)

void MilitaryBtn::Init() {
  // Init may run again to renew the icon, so the flag keeps the click from being added twice.
  if (!std::exchange(IsSetup, true)) btn->clicked.add(this, [] { OnClick(); });
  UIExtention::SetSprite(imgIcon, MilitaryManager::Instance()->GetCurIconRank());
}

void MilitaryBtn::OnClick() {
  GameManager::LogEvent(LogEvent::ClickBtnInUiMain("military"));
  UIManager::Instance()->ShowUI(UIName::MilitaryRank);
  UIBase::PlayClickBtnFx();
}
