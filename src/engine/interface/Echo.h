#pragma once

#include "engine/interface/Canvas.h"

namespace engine {

// Lets something that has just been hidden still be seen, as large and as clear as the echo is itself.
class Echo final : public FrameGraphic {
  DESCRIBED(Echo)
  Echo() { touchable = false; }

  Ref<Object> of;

  void draw(Painter& painter) override;
};

}
