/*
 * Holds a point at a set height above the ground and can turn it along the slope. InitPoint notes
 * the local place and the side of OtherPoint, and until it has run onStep does nothing. Position
 * comes before rotation, because the slope is measured around the new place.
 */
#include "battle/units/legs/PointAboveSurface.h"

#include "battle/attacks/Battlefield.h"
#include "engine/physics/Physics.h"

DESCRIBE(PointAboveSurface, engine::Component, DelayPoint, offset2Surface, offsetLeftRight, anglePlus, axis,
         constraintsX, constraintsY, overrideRotation, clampDistance, OtherPoint, Distance2Point, InitPoint)

using engine::Vec2;

void PointAboveSurface::InitPoint() {
  originalLocalPos = object().localPosition();
  if (clampDistance) right = OtherPoint->position().x < object().position().x;
  active = true;
}

void PointAboveSurface::onStep() {
  if (!active) return;
  PositionAboveSurface();
  if (overrideRotation) RotationAboveSurface();
}

void PointAboveSurface::PositionAboveSurface() {
  constexpr float Pit = 25;
  const Vec2 target = Hit(0) + Vec2{0, offset2Surface};
  // Ground more than 25 units down counts as a pit, and the point stays where it is.
  if (target.y < object().position().y - Pit) return;
  // The clamp needs both flags; without constraintsX, clampDistance has no effect here.
  object().setPosition(constraintsX && clampDistance ? Clamped(target) : target);
  if (constraintsX && !clampDistance) object().setLocalPosition({originalLocalPos.x, object().localPosition().y});
  if (!constraintsX && constraintsY) object().setLocalPosition({object().localPosition().x, originalLocalPos.y});
}

Vec2 PointAboveSurface::Clamped(Vec2 target) const {
  constexpr float Tolerance = 0.01f;
  const Vec2 other = OtherPoint->position();
  if (std::abs(object().position().distance(other) - Distance2Point) <= Tolerance) return target;
  // With the other point at (10, 0), a distance of 3 and `right` set, a target of (8, 4) first
  // becomes (13, 4), then is drawn in to (11.8, 2.4).
  if (right ? target.x < other.x : target.x > other.x) target.x = other.x + (right ? Distance2Point : -Distance2Point);
  return other + (target - other).normalized() * Distance2Point;
}

void PointAboveSurface::RotationAboveSurface() {
  const float degrees = (Hit(-offsetLeftRight) - Hit(offsetLeftRight)).normalized().angle() + anglePlus;
  object().setLocalRotation(axis > 0 ? -degrees : axis < 0 ? degrees : 0);
}

Vec2 PointAboveSurface::Hit(float toTheRight) const {
  constexpr float Above = 500;
  const Vec2 here = object().position();
  // Starting 500 above lets a point that has sunk into the ground still find the surface.
  return battlefield::groundBelow(here + Vec2{toTheRight, Above}, engine::Physics::Unbounded).value_or(here);
}
