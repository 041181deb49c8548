#pragma once

#include "engine/drawing/Graphic.h"

namespace engine {

// Shows the objects below its own only inside an upright rectangle about it.
class ClipGroup : public Group {
  DESCRIBED(ClipGroup)

  Vec2 size{1, 1};

  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;
};

}
