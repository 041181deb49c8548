#include "framework/ui/FullHeight.h"

#include "engine/interface/Canvas.h"
#include "engine/Object.h"

DESCRIBE(FullHeight, engine::Component)

void FullHeight::Fit() {
  const auto canvas = engine::Canvas::of(object());
  engine::Frame& frame = *engine::Frame::of(object());
  if (!canvas || !frame.parent()) return;
  for (const engine::Object* above = object().parent(); above; above = above->parent()) {
    if (above->get<FullHeight>()) return;
  }
  const float wanted = std::min(1.0f, canvas->size().y / canvas->referenceSize.y);
  if (wanted == scale) return;
  scale = wanted;
  object().setLocalScale({scale, scale});
  frame.setSize(frame.parent()->size() / scale);
}
