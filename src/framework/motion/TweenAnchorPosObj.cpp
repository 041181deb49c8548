/*
 * Places the frame at `start` before making the tween, so that each play covers the same way.
 */
#include "framework/motion/TweenAnchorPosObj.h"

#include "engine/interface/Frame.h"
#include "engine/Object.h"

DESCRIBE(TweenAnchorPosObj, TweenObj, rect, start, end)

engine::Tween TweenAnchorPosObj::Play() {
  if (!rect) rect = object().get<engine::Frame>();
  rect->setPosition(start);
  return engine::tween::move(*rect, end, dur);
}
