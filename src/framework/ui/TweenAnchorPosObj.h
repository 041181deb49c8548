/*
 * A TweenObj with two positions of its own; Play returns its tween.
 */
#pragma once

#include "framework/ui/TweenObj.h"

class TweenAnchorPosObj : public TweenObj {
  DESCRIBED(TweenAnchorPosObj)

  engine::Vec2 start, end;  // from its anchor

 protected:
  engine::Tween Play() override;
};
