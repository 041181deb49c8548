#pragma once

#include "framework/motion/TweenObj.h"

// Grows or shrinks its object.
class TweenScaleObj : public TweenObj {
  DESCRIBED(TweenScaleObj)

  engine::Vec2 start, end{1, 1};

 protected:
  engine::Tween Play() override;
};
