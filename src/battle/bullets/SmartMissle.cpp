#include "battle/bullets/SmartMissle.h"

#include "engine/Object.h"
#include "engine/physics/Body.h"

DESCRIBE(SmartMissle, Projectile, m_onNewTargetFound, m_onTargetLost, m_searchRange, m_canLooseTarget,
         m_guidanceIntensity, m_distanceInfluence, m_targetOffset)

// Unlike other bullets, it gets no more time by a hit.
void SmartMissle::onStarted() {
  if (LifeTime > 0) object().destroyAfter(LifeTime);
}

void SmartMissle::onStep() {
  if (!active) return;
  if (!m_target) {
    m_target = findNewTarget();
    if (m_target) m_onNewTargetFound();
  }
  if (m_target && m_canLooseTarget && !isWithinRange(m_target->position())) {
    m_target = nullptr;
    m_onTargetLost();
  }
  if (m_target) goToTarget();
  Colision();
  // Only its picture follows its flight; the box that looks for targets stays level.
  object().setRotation(engine::lerpAngle(object().rotation(), rbBullet->velocity().angle(), 0.5f));
}
