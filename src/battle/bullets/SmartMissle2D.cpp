/*
 * Steers a missile by adding a push to its velocity at each step. The base class asks
 * findNewTarget while it has no target, drops one that isWithinRange refuses if it may lose it,
 * and otherwise calls goToTarget. The distance at which a target was found is shared by the first
 * two as the limit for keeping it.
 */
#include "battle/bullets/SmartMissle2D.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"

DESCRIBE(SmartMissle2D, SmartMissle, changeSpeedAtTime, timeChange, multipleSpeed)

using engine::Vec2;

void SmartMissle2D::Init(Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                         HitCallback callback) {
  const auto curves = static_cast<int>(m_distanceInfluence.size());
  indexInfluence = static_cast<std::size_t>(engine::Random::shared().whole(0, curves));
  SmartMissle::Init(direction, bulletSpeed, targets, infor, std::move(callback));
}

engine::Ref<engine::Object> SmartMissle2D::findNewTarget() {
  const auto targets = layerTarget.without(battlefield::Ground);
  for (const auto& found : engine::Physics::allInCircle(Position(), m_searchRange, targets)) {
    const auto unit = found->object().getAbove<BaseCharacter>();
    if (!unit) continue;  // a shield
    const engine::Ref aim(&battlefield::aimOf(*unit));
    // This becomes the leash: a target found at 7 units is out of range beyond 7, even if the
    // search reaches 10.
    m_targetDistance = Position().distance(aim->position());
    // A collider can touch the circle while the point to aim at lies outside it.
    if (m_targetDistance < m_searchRange) return aim;
  }
  return nullptr;
}

bool SmartMissle2D::isWithinRange(Vec2 place) const {
  return Position().distance(place) <= m_targetDistance;
}

void SmartMissle2D::goToTarget() {
  if (m_distanceInfluence.empty() || m_searchRange <= 0) return;
  const Vec2 way = m_target->position() + m_targetOffset - Position();
  // 0 at the edge of the range and 1 at the target: 2 units away with a range of 10 gives 0.8.
  const float closeness = 1 - way.length() / m_searchRange;
  const float hurry = changeSpeedAtTime && closeness > timeChange ? multipleSpeed : 1;
  const Vec2 push = way.normalized() * (m_distanceInfluence[indexInfluence](closeness) * m_guidanceIntensity * hurry);
  const Vec2 before = rbBullet->velocity();
  const float fastest = before.length() * hurry;
  const Vec2 after = before + push;
  // The push may bend or slow the flight but not speed it up: (10, 0) with a push of (0, 5) is cut
  // back to a length of 10. Only hurry raises the limit, and it compounds: at 1.1, a speed of 10
  // may become 11, then 12.1.
  rbBullet->setVelocity(after.length() > fastest ? after.normalized() * fastest : after);
}
