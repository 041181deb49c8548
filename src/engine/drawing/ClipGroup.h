#pragma once

#include "engine/drawing/Graphic.h"

namespace engine {

// What stands below it shows only inside an upright rectangle about its object.
class ClipGroup : public Group {
  DESCRIBED(ClipGroup)

  Vec2 size{1, 1};

  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;
};

}
