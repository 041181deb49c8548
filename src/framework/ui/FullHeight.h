#pragma once

#include "engine/Component.h"

namespace engine {
class Canvas;
}

// For a screen that needs the canvas's whole reference height. A long phone's canvas is lower than that, so there the
// screen is drawn smaller, with more room in its own units. Its frame must fill its parent.
class FullHeight final : public engine::Component {
  DESCRIBED(FullHeight)

  void onEnabled() override;
  void onFrame() override { Fit(); }  // a window can change its shape at any time

 private:
  void Fit();

  engine::Ref<engine::Canvas> canvas;  // empty within another such screen, which is fitted for both
  float scale = 1;
};
