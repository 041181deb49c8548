/*
 * Makes an endless turn at even speed, where a new loop goes on from the end of the last.
 */
#include "framework/ui/TweenRotateObj.h"

#include "engine/Object.h"

DESCRIBE(TweenRotateObj, TweenObj, isRotateClock, angle)

TweenRotateObj::TweenRotateObj() {
  dur = 2;
  animCurve = engine::Easing::Linear;
}

engine::Tween TweenRotateObj::Play() {
  const float start = object().localRotation();
  // From 30 degrees, an angle of 720 leads to 750 with isRotateClock and to -690 without.
  const float turn = isRotateClock ? angle : -angle;
  return engine::tween::rotate(object(), start + turn, dur).forever(engine::Loops::Incremental);
}
