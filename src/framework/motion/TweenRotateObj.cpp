/*
 * Keeps first the delay and then the endless turn in the same `tw`, so that stopping it ends
 * whichever is under way.
 */
#include "framework/motion/TweenRotateObj.h"

#include "engine/Object.h"

DESCRIBE(TweenRotateObj, TweenObj, isRotateClock, angle, Rotate)

TweenRotateObj::TweenRotateObj() {
  dur = 2;
  animCurve = engine::Easing::Linear;
}

void TweenRotateObj::onEnabled() {
  killTween();
  tw = engine::tween::later(*this, delay, [this] { Rotate(); }).realTime();
}

void TweenRotateObj::Rotate() {
  killTween();
  tw = Play().ease(animCurve);
}

engine::Tween TweenRotateObj::Play() {
  const float start = object().localRotation();
  // From 30 degrees with an angle of 720, the first target is 750 with isRotateClock and -690
  // without.
  const float turn = isRotateClock ? angle : -angle;
  return engine::tween::rotate(object(), start + turn, dur).forever(engine::Loops::Incremental);
}
