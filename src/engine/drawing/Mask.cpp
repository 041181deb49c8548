/*
 * Draws its group between a pushed and a popped clip, so the clip ends with it.
 */
#include "engine/drawing/Mask.h"

#include "engine/Object.h"

namespace engine {

DESCRIBE(Mask, Group, size)

std::optional<Rect> Mask::bounds() const {
  return object().matrix().around({size * -0.5f, size * 0.5f});
}

void Mask::draw(Painter& painter) {
  painter.pushClip(*bounds());
  Group::draw(painter);
  painter.popClip();
}

}
