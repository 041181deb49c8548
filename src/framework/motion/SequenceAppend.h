#pragma once

#include <vector>

#include "engine/animation/Tween.h"
#include "engine/Calls.h"
#include "engine/Component.h"

struct DB_ActionTween {
  DESCRIBED(DB_ActionTween)
  std::string nameAction;
  engine::Calls action;
  float delay = 0;  // seconds after the one before it

  bool isCallBack = false;  // it has run
};

// Runs its actions one after the other when it is enabled, in real time.
class SequenceAppend : public engine::Component {
  DESCRIBED(SequenceAppend)

  std::vector<DB_ActionTween> listAction;

  // From the one with this index on.
  void AddTweenFrom(int value = 0);
  void ResetTween() { sequence.stop(); }
  // The next one runs now, and those after it follow it.
  void NextStepDelay();

  void onEnabled() override { AddTweenFrom(); }
  void onDisabled() override { ResetTween(); }

 private:
  static void Run(DB_ActionTween& action);

  engine::Tween sequence;
};
