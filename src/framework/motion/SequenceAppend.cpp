/*
 * Builds one real-time tween out of the waits and calls of the list. Running an entry also marks
 * it, and NextStepDelay looks for the first unmarked one to know where to go on.
 */
#include "framework/motion/SequenceAppend.h"

DESCRIBE(DB_ActionTween, void, nameAction, action, delay)
DESCRIBE(SequenceAppend, engine::Component, listAction, AddTweenFrom, ResetTween, NextStepDelay)

void SequenceAppend::AddTweenFrom(int value) {
  ResetTween();
  auto steps = engine::tween::sequence(*this);
  for (std::size_t i = static_cast<std::size_t>(value); i < listAction.size(); ++i) {
    steps.wait(listAction[i].delay).call([this, i] { Run(listAction[i]); });
  }
  sequence = steps.realTime();
}

void SequenceAppend::Run(DB_ActionTween& action) {
  action.isCallBack = true;
  action.action();
}

void SequenceAppend::NextStepDelay() {
  const auto next = std::ranges::find(listAction, false, &DB_ActionTween::isCallBack);
  if (next == listAction.end()) return;
  Run(*next);
  // Rebuilding from the following index drops the wait still pending for the entry just run, which
  // would otherwise run twice.
  AddTweenFrom(static_cast<int>(next - listAction.begin()) + 1);
}
