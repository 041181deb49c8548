#pragma once

#include "framework/motion/TweenObj.h"

namespace engine {
class Frame;
}

// Moves a frame from one place to another.
class TweenAnchorPosObj : public TweenObj {
  DESCRIBED(TweenAnchorPosObj)

  engine::Ref<engine::Frame> rect;  // what moves; its own frame unless another is named
  engine::Vec2 start, end;          // from its anchor

 protected:
  engine::Tween Play() override;
};
