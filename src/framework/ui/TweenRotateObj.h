#pragma once

#include "framework/ui/TweenObj.h"

// Turns without end.
class TweenRotateObj : public TweenObj {
  DESCRIBED(TweenRotateObj)
  TweenRotateObj();

  bool isRotateClock = false;
  float angle = 720;  // degrees in each `dur`

 protected:
  engine::Tween Play() override;
};
