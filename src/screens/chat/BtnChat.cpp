/*
 * Shows or hides the chat's button by its setting whenever Init runs, but binds the click the
 * first time only, so that a press acts once.
 */
#include "screens/chat/BtnChat.h"

#include "engine/interface/Button.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogEvent.h"
#include "social/chat/ChatManager.h"

DESCRIBE(BtnChat, engine::Component, btn)

void BtnChat::Init() {
  object().setActive(ChatManager::cfEnableChat());
  if (std::exchange(IsSetup, true)) return;
  BindClick(btn, this, &BtnChat::OnClickBtn, LogEvent::ClickBtnInUiMain("chat"));
}

void BtnChat::OnClickBtn() {
  UIManager::Instance()->ShowUI(UIName::Chat);
}
