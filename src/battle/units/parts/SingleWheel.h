#pragma once

#include "battle/units/parts/Track.h"

// Which part of the track runs over a wheel.
ENUM(wheel_type, left = 0, right, top, down, invisible, both)

// A wheel under a track, beside its collider.
class SingleWheel : public engine::Component {
  DESCRIBED(SingleWheel)

  wheel_type Type = wheel_type::down;
  float tension_radius = 1;  // how far out the track lies, in radii of the wheel
  int num_points = 10;       // of the track, on the half circle around an end wheel
  // The nth of them lies at the part (diff1 + n) / (diff2 + num_points) of the half circle.
  float diff1 = 1, diff2 = 1;

  // Adds where the track touches this wheel.
  void Set(std::vector<PointWheel>& track);
  void ChangeVal(int type) { Type = static_cast<wheel_type>(type); }

 private:
  std::vector<engine::Vec2> HalfCircle(float side, float radius) const;
};
