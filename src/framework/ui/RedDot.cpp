/*
 * Listens to the dispatcher while enabled, and shows the dot when at least one of its questions
 * has a true result.
 */
#include "framework/ui/RedDot.h"

#include "framework/NotiEventDispatcher.h"

DESCRIBE(RedDot, engine::Component, dot, asks)

void RedDot::onEnabled() {
  for (const ENotiEvent question : asks) {
    NotiEventDispatcher::Instance().RegisterListener(question, this, &RedDot::Show);
    NotiEventDispatcher::Instance().PostEventNoti(question);
  }
  Show(true);
}

void RedDot::onDisabled() {
  for (const ENotiEvent question : asks) {
    NotiEventDispatcher::Instance().RemoveListener(question, this, &RedDot::Show);
  }
}

// The flag that comes with the event is ignored: one "no" doesn't settle the other questions. With
// no questions the dot is hidden.
void RedDot::Show(bool) {
  const auto waits = [](ENotiEvent question) { return NotiEventDispatcher::Instance().GetResult(question); };
  dot->setActive(std::ranges::any_of(asks, waits));
}
