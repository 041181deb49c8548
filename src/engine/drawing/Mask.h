#pragma once

#include "engine/drawing/Graphic.h"

namespace engine {

// What stands below it shows only inside an upright rectangle about its object.
class Mask : public Group {
  DESCRIBED(Mask)

  Vec2 size{1, 1};

  void draw(Painter& painter) override;
  std::optional<Rect> bounds() const override;
};

}
