#pragma once

#include <vector>

#include "engine/animation/Easing.h"
#include "engine/Component.h"

namespace engine {
class Frame;
}

// Slides parts of a screen in and out, all at once. The screen's own template says when.
class AnimationUi : public engine::Component {
  DESCRIBED(AnimationUi)

  std::vector<engine::Ref<engine::Frame>> recTf;
  std::vector<engine::Vec2> posIn, posOut;  // of each part
  engine::Easing easeIn = engine::Easing::OutSine, easeOut = engine::Easing::InBack;
  float duration = 0.3f;  // seconds

  void ShowIn() { Slide(posOut, posIn, easeIn); }
  void ShouOut() { Slide(posIn, posOut, easeOut); }

 private:
  void Slide(const std::vector<engine::Vec2>& from, const std::vector<engine::Vec2>& to, const engine::Easing& ease);
};
