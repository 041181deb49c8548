#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Line;
}

// Where a track touches a wheel, from the wheel's middle.
struct PointWheel {
  engine::Ref<engine::Object> pos;
  std::vector<engine::Vec2> points;
};

// Keeps the line beside it on the wheels.
class Track : public engine::Component {
  DESCRIBED(Track)

  std::vector<PointWheel> Positions;

  void SetLr();
  void onAfterFrame() override;

 private:
  engine::Ref<engine::Line> lr;
};
