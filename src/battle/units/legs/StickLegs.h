#pragma once

#include <vector>

#include "engine/Component.h"

// Lets the body on its object walk. Feet stay where they stand; the one that has fallen farthest behind steps to a new
// foothold ahead, one at a time. A figure's legs reach for these feet.
class StickLegs : public engine::Component {
  DESCRIBED(StickLegs)

  std::vector<engine::Ref<engine::Object>> legTargets;  // the feet: children of the body
  float stepSize = 0.15f;                               // how far a foot may fall behind
  int smoothness = 8;                                   // physics steps that a step takes
  float stepHeight = 0.15f;
  float raycastRange = 1.5f;     // how far below a foot the ground is looked for at the start
  float velocityMultiplier = 7;  // a foothold lies so many physics steps ahead
  float offsetUp = 3;            // of the point of the body whose motion counts

  void onStarted() override { Initialized(); }
  void Initialized();
  void onStep() override;

 private:
  struct Surface {
    engine::Vec2 point;
    engine::Vec2 normal;  // zero where there is no ground
  };

  engine::Routine IE_InitFirst();
  void SetupLegs();
  engine::Vec2 Hit(engine::Vec2 origin) const;
  engine::Vec2 BodyPoint() const;
  void MeasureVelocity();
  std::size_t LaggingLeg() const;  // the number of legs when none has to step
  engine::Vec2 Foothold(std::size_t leg) const;
  static Surface MatchToSurfaceFromAbove(engine::Vec2 point, engine::Vec2 up);
  engine::Routine PerformStep(std::size_t leg, engine::Vec2 targetPoint);

  std::vector<engine::Vec2> defaultLegPositions;  // where each foot rests, on the body
  std::vector<engine::Vec2> lastLegPositions;     // where each is planted, in the world
  std::size_t nbLegs = 0;
  engine::Vec2 velocity;  // a physics step, smoothed
  engine::Vec2 lastBodyPos;
  bool initFirst = false;
  bool legMoving = false;
};
