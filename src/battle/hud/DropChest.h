#pragma once

#include <functional>

#include "engine/animation/Tween.h"
#include "engine/Component.h"

namespace engine {
class Frame;
class Particles;
class Skeleton;
}

// A chest jumps out of a beaten enemy, comes to the middle of the screen and bursts.
class DropChest : public engine::Component {
  DESCRIBED(DropChest)

  engine::Ref<engine::Frame> chest;  // anchored at the lower left
  engine::Easing moveXCurve, moveYCurve;
  engine::Ref<engine::Particles> appearFX;
  engine::Ref<engine::Skeleton> skeletonAnimation;

  void StartDropChest(engine::Vec2 worldPosition, std::function<void()> onComplete);
  void onDisabled() override;

 private:
  engine::Tween sequence;
};
