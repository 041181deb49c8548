#include "screens/home/HomeButton.h"

#include "engine/interface/Button.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"

DESCRIBE(HomeButton, engine::Component, button, noti, screen, logName)
DESCRIBE(ListeningButton, HomeButton, dots)

void HomeButton::onCreated() {
  const auto open = [this] { UIManager::Instance()->ShowUI(screen); };
  BindClick(button, this, open, logName.empty() ? "" : LogEvent::ClickBtnInUiMain(logName));
}

void ListeningButton::onEnabled() {
  for (const ENotiEvent dot : dots)
    NotiEventDispatcher::Instance().RegisterListener(dot, this, &ListeningButton::OnNoti);
  OnNoti(true);
}

void ListeningButton::onDisabled() {
  for (const ENotiEvent dot : dots) NotiEventDispatcher::Instance().RemoveListener(dot, this, &ListeningButton::OnNoti);
}

void ListeningButton::OnNoti(bool) {
  noti->setActive(std::ranges::any_of(dots, [](auto dot) { return NotiEventDispatcher::Instance().GetResult(dot); }));
}
