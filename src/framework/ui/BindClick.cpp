/*
 * Ties a click handler to a button and its owner. The analytics event goes out first, unless it is
 * empty, then the sound, and the action comes last.
 */
#include "framework/ui/BindClick.h"

#include "engine/interface/Button.h"
#include "engine/Log.h"
#include "framework/ui/UIBase.h"

void BindClick(const engine::Ref<engine::Button>& button, engine::Handled* owner, std::function<void()> action,
               std::string event) {
  if (!button) return engine::Log::error("a button that has an action is missing from its layout");
  button->clicked.add(owner, [action = std::move(action), event = std::move(event)] {
    if (!event.empty()) OnClickEvent(event);
    UIBase::PlayClickBtnFx();
    action();
  });
}
