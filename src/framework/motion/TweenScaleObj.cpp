/*
 * Sets the start scale before making the tween to the end scale.
 */
#include "framework/motion/TweenScaleObj.h"

#include "engine/Object.h"

DESCRIBE(TweenScaleObj, TweenObj, start, end)

engine::Tween TweenScaleObj::Play() {
  object().setLocalScale(start);
  return engine::tween::scale(object(), end, dur);
}
