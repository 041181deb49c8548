#pragma once

#include "framework/motion/TweenObj.h"

class TweenScaleObj : public TweenObj {
  DESCRIBED(TweenScaleObj)

  engine::Vec2 start, end{1, 1};

 protected:
  engine::Tween Play() override;
};
