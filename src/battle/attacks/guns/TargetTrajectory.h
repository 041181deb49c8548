#pragma once

#include <vector>

#include "engine/Component.h"

// The high curve from a unit to the player's tank, along which things are lobbed.
class TargetTrajectory : public engine::Component {
  DESCRIBED(TargetTrajectory)

  // The start of the curve, and one or two points that bend it. Its end is the player's tank.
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
  // The curve to a place that lies `offsetTarget` to the right of the player's tank.
  Plot GetPlot(float offsetTarget) const;

  static engine::Vec2 CalculateCubicBezierPoint(float t, engine::Vec2 p0, engine::Vec2 p1, engine::Vec2 p2,
                                                engine::Vec2 p3);

 private:
  Plot DrawCurve(engine::Vec2 bend, engine::Vec2 to) const;
};
