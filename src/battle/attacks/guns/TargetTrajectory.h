#pragma once

#include <vector>

#include "engine/Component.h"

// The high curve from a unit to the player's tank, along which things are lobbed.
class TargetTrajectory : public engine::Component {
  DESCRIBED(TargetTrajectory)

  // Where it starts, and the places that bend it: one, or two when the second doesn't follow by itself. The end is the
  // player.
  std::vector<engine::Ref<engine::Object>> controlPoints;
  bool AutoCalTrajectory = true;    // the second bend follows the distance
  bool RandomCalTrajectory = true;  // it lands up to 5 units beside
  int SegmentCount = 10;            // points on the way
  float miltiple = 1;               // how far the second bend leans towards the target

  struct Plot {
    std::vector<engine::Vec2> points;
    engine::Vec2 endTarget;
    float distance = 0;  // along the points
  };
  // To a place that far to the right of the player.
  Plot GetPlot(float offsetTarget) const;

  static engine::Vec2 CalculateCubicBezierPoint(float t, engine::Vec2 p0, engine::Vec2 p1, engine::Vec2 p2,
                                                engine::Vec2 p3);
};
