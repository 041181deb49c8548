/*
 * Builds a cubic curve and cuts it into points for a tween. `GetPlot` chooses the second bend and
 * the landing place, and `DrawCurve` samples the curve and adds up its length. The first two
 * control points must exist, and the third as well when `AutoCalTrajectory` is off. The player's
 * tank must exist too.
 */
#include "battle/attacks/guns/TargetTrajectory.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Random.h"

DESCRIBE(TargetTrajectory, engine::Component, controlPoints, AutoCalTrajectory, RandomCalTrajectory, SegmentCount,
         miltiple)

using engine::Vec2;

TargetTrajectory::Plot TargetTrajectory::GetPlot(float offsetTarget) const {
  constexpr float LeastHeight = 20, Scatter = 5, PointCount = 4;
  const Vec2 targetPlayer = battlefield::player()->object().position();
  const Vec2 from = controlPoints.at(0)->position();
  Vec2 to = targetPlayer + Vec2{offsetTarget, -0.5f};
  const float range = std::abs(from.x - to.x);
  // A range of 60 with a factor of 1 gives a shift of 15 and a height of 30. At a range of 30 the
  // half would be 15, so the least height of 20 applies.
  const float rangeBtw = miltiple * range / PointCount, PosY = std::max(LeastHeight, range / 2);
  const Vec2 bend = AutoCalTrajectory ? Vec2{from.x - rangeBtw, PosY} : controlPoints.at(2)->position();
  // Scattered after the bend is worked out, so chance moves the landing but not the bend.
  // `endTarget` includes the scatter.
  if (RandomCalTrajectory) to.x += engine::Random::shared().fraction(-Scatter, Scatter);

  return DrawCurve(bend, to);
}

TargetTrajectory::Plot TargetTrajectory::DrawCurve(Vec2 bend, Vec2 to) const {
  Plot plot{.endTarget = to};
  // Starts at 1, so the start of the curve is not among the points. The last `t` is exactly 1,
  // which puts the last point on the landing place.
  for (int i = 1; i <= SegmentCount; ++i) {
    const float t = static_cast<float>(i) / static_cast<float>(SegmentCount);
    const Vec2 point =
        CalculateCubicBezierPoint(t, controlPoints.at(0)->position(), controlPoints.at(1)->position(), bend, to);
    if (!plot.points.empty()) plot.distance += point.distance(plot.points.back());
    plot.points.push_back(point);
  }
  return plot;
}

Vec2 TargetTrajectory::CalculateCubicBezierPoint(float t, Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3) {
  const float u = 1 - t;
  // The four weights add up to 1. Halfway they are 1/8, 3/8, 3/8 and 1/8.
  return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}
