/*
 * Opens the configured screen on a click, which is logged under an empty name if logName is empty.
 */
#include "screens/home/HomeButton.h"

#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"

DESCRIBE(HomeButton, engine::Component, button, noti, screen, logName)

void HomeButton::onCreated() {
  const auto open = [this] { UIManager::Instance()->ShowUI(screen); };
  BindClick(button, this, open, logName.empty() ? "" : LogEvent::ClickBtnInUiMain(logName));
}
