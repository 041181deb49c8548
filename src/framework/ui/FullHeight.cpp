/*
 * Shrinks an outermost screen whenever the canvas is lower than its reference height.
 */
#include "framework/ui/FullHeight.h"

#include "engine/interface/Canvas.h"
#include "engine/Object.h"

DESCRIBE(FullHeight, engine::Component)

void FullHeight::onEnabled() {
  const engine::Object* const above = object().parent();
  const bool isOutermost = above && !above->getAbove<FullHeight>(engine::Inactive::Include);
  canvas = isOutermost ? engine::Canvas::of(object()) : nullptr;
  Fit();
}

void FullHeight::Fit() {
  if (!canvas) return;
  const float wanted = std::min(1.0f, canvas->size().y / canvas->referenceSize.y);
  if (wanted == scale) return;
  engine::Frame& frame = *engine::Frame::of(object());
  // Leaves before `scale` is stored, so the next frame tries again.
  if (!frame.parent()) return;
  scale = wanted;
  object().setLocalScale({scale, scale});
  // At a scale of 0.8 the frame becomes 1.25 times its parent, and fills it once shrunk.
  frame.setSize(frame.parent()->size() / scale);
}
