/*
 * Draws its members between a pushed and a popped clip: the upright box around its rectangle,
 * which may be turned.
 */
#include "engine/drawing/ClipGroup.h"

#include "engine/Object.h"

namespace engine {

DESCRIBE(ClipGroup, Group, size)

std::optional<Rect> ClipGroup::bounds() const {
  return object().matrix().around({size * -0.5f, size * 0.5f});
}

void ClipGroup::draw(Painter& painter) {
  painter.pushClip(*bounds());
  Group::draw(painter);
  painter.popClip();
}

}
