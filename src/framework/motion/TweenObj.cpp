/*
 * Stops the tween that runs before Play sets the object back to its start.
 */
#include "framework/motion/TweenObj.h"

DESCRIBE(TweenObj, engine::Component, animCurve, delay, dur, killTween)

void TweenObj::onEnabled() {
  killTween();
  tw = Play().ease(animCurve).delay(delay);
}
