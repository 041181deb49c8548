#pragma once

#include <functional>

#include "engine/Component.h"

// Flies an effect to a place that may move: it sets out to one side and curves in.
class MoveToTarget : public engine::Component {
  DESCRIBED(MoveToTarget)

  // The effect's object is destroyed when it arrives.
  void Init(engine::Object& target, std::function<void()> onDone);
  void onStep() override;

 private:
  engine::Ref<engine::Object> Target;
  float startDistance = 0;    // also its speed, in units a second
  engine::Vec2 curentTarget;  // the point that it follows; this one slides onto the target
  std::function<void()> actionOnDone;
  bool active = false;
};
