#pragma once

#include "engine/Component.h"

// A point of a unit that follows the ground below it: a foot, a runner, a wheel that only seems to roll.
class PointAboveSurface : public engine::Component {
  DESCRIBED(PointAboveSurface)

  float DelayPoint = 0.1f;    // seconds before it begins
  float offset2Surface = 0;   // its height above the ground
  float offsetLeftRight = 2;  // the slope is measured this far to each side
  float anglePlus = 180;      // degrees, added to the slope
  float axis = 1;             // below 0 it turns the other way
  bool constraintsX = true;   // it keeps that part of its place on its parent
  bool constraintsY = false;
  bool overrideRotation = true;  // it turns along the slope
  bool clampDistance = true;     // it stays `Distance2Point` from `OtherPoint`, and on its own side of it
  engine::Ref<engine::Object> OtherPoint;
  float Distance2Point = 0;

  void onStarted() override { callLater("InitPoint", DelayPoint); }
  void InitPoint();
  void onStep() override;
  void PositionAboveSurface();
  void RotationAboveSurface();

 private:
  engine::Vec2 Hit(float toTheRight) const;
  engine::Vec2 Clamped(engine::Vec2 target) const;

  engine::Vec2 originalLocalPos;
  bool right = false;  // of `OtherPoint`
  bool active = false;
};
