#pragma once

#include "battle/bullets/Projectile.h"
#include "engine/Calls.h"

// A guided bullet: it looks for a target, holds on to it while that doesn't get away, and steers toward it.
class SmartMissle : public Projectile {
  DESCRIBED(SmartMissle)

  engine::Calls m_onNewTargetFound;
  engine::Calls m_onTargetLost;
  float m_searchRange = 10;
  bool m_canLooseTarget = true;
  float m_guidanceIntensity = 5;
  std::vector<engine::Curve> m_distanceInfluence;  // on the steering, from the edge of its range (0) to the target (1)
  engine::Vec2 m_targetOffset;

  void onStarted() override;
  void onStep() override;

 protected:
  virtual engine::Ref<engine::Object> findNewTarget() = 0;
  virtual bool isWithinRange(engine::Vec2 place) const = 0;
  virtual void goToTarget() = 0;

  engine::Ref<engine::Object> m_target;
  float m_targetDistance = 0;  // farther away, the target is lost
};
