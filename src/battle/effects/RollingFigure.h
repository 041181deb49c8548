#pragma once

#include "engine/Component.h"

namespace engine {
class Skeleton;
}

// Plays the animation "Drive" of the figure beside it by the way that it has come, for a tank whose wheels or boots are
// part of its figure.
class RollingFigure : public engine::Component {
  DESCRIBED(RollingFigure)

  float stride = 1;  // units for one round of the animation

  void onCreated() override;
  void onFrame() override;

 private:
  engine::Ref<engine::Skeleton> figure;
};
