#pragma once

#include "framework/motion/TweenObj.h"

// Turns without end.
class TweenRotateObj : public TweenObj {
  DESCRIBED(TweenRotateObj)
  TweenRotateObj();

  bool isRotateClock = false;
  float angle = 720;  // degrees in each `dur`

  // At once, without the delay.
  void Rotate();
  // The delay also passes while the game stands still.
  void onEnabled() override;

 protected:
  engine::Tween Play() override;
};
