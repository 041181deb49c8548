/*
 * Walks a body on feet that stay planted until they lag too far. IE_InitFirst stores each foot's
 * rest place on the body and its planted place in the world, and onStep does nothing before that.
 * Each step then measures the velocity, picks the foot that lags most and starts PerformStep for
 * it unless one is already under way. legMoving guards that, and lastLegPositions changes only
 * when a foot lands.
 */
#include "battle/units/legs/StickLegs.h"

#include "battle/attacks/Battlefield.h"
#include "engine/physics/Physics.h"

DESCRIBE(StickLegs, engine::Component, legTargets, stepSize, smoothness, stepHeight, raycastRange, velocityMultiplier,
         offsetUp)

using engine::Vec2;

// ---- Set-up

void StickLegs::Initialized() {
  if (!initFirst) start(IE_InitFirst());
}

// The unit is put down a little above the ground, and lands first.
engine::Routine StickLegs::IE_InitFirst() {
  co_await engine::Seconds(1);
  SetupLegs();
  initFirst = true;
  nbLegs = legTargets.size();
  for (const auto& foot : legTargets) {
    defaultLegPositions.push_back(foot->localPosition());
    lastLegPositions.push_back(foot->position());
  }
  // Gives the first measurement a real starting point, or it would see a jump from zero.
  lastBodyPos = BodyPoint();
}

void StickLegs::SetupLegs() {
  for (const auto& foot : legTargets) foot->setPosition(Hit(foot->position() + Vec2{0, 1}));
}

Vec2 StickLegs::Hit(Vec2 origin) const {
  return battlefield::groundBelow(origin, raycastRange).value_or(origin);
}

// ---- Walking

void StickLegs::onStep() {
  if (!initFirst) return;
  MeasureVelocity();
  const std::size_t lagging = LaggingLeg();
  for (std::size_t i = 0; i < nbLegs; ++i) {
    // The feet are children of the body and would be carried along, so their world place is
    // written back each step.
    if (i != lagging) legTargets[i]->setPosition(lastLegPositions[i]);
  }
  if (lagging < nbLegs && !legMoving) start(PerformStep(lagging, Foothold(lagging)));
  lastBodyPos = BodyPoint();
}

Vec2 StickLegs::BodyPoint() const {
  return object().position() + object().up() * offsetUp;
}

void StickLegs::MeasureVelocity() {
  constexpr float Standing = 0.000025f;
  const auto weight = static_cast<float>(smoothness);
  // With smoothness 8 the new motion weighs a ninth. A body that sets off at 0.09 a step reads
  // 0.01, then about 0.019.
  const Vec2 smoothed = (BodyPoint() - lastBodyPos + velocity * weight) / (weight + 1);
  // Below the threshold the last velocity is kept, not set to zero.
  if (smoothed.length() >= Standing) velocity = smoothed;
}

std::size_t StickLegs::LaggingLeg() const {
  std::size_t lagging = nbLegs;
  // Starting from stepSize makes it the threshold too: of lags 0.1, 0.2 and 0.3 with a stepSize of
  // 0.15, the third foot wins.
  float most = stepSize;
  for (std::size_t i = 0; i < nbLegs; ++i) {
    const Vec2 lag = object().toWorld(defaultLegPositions[i]) + velocity * velocityMultiplier - lastLegPositions[i];
    // Only lag along the body's own right axis counts, so bobbing up and down causes no step.
    const float along = std::abs(lag.dot(object().right()));
    if (along <= most) continue;
    most = along;
    lagging = i;
  }
  return lagging;
}

// The next place for a foot. The ground is looked for from above and behind; where there is none that way, from above
// and ahead.
Vec2 StickLegs::Foothold(std::size_t leg) const {
  constexpr float MostLead = 1.5f, Slant = 1, Height = 50;
  const Vec2 desired = object().toWorld(defaultLegPositions[leg]);
  const float lead = std::min(velocity.length() * velocityMultiplier, MostLead);
  // At velocity 0.1 the lead is 0.7, so a foot 0.2 behind its rest place aims 0.14 + 1.4 = 1.54
  // ahead of it.
  const Vec2 rayPoint = desired + (desired - legTargets[leg]->position()) * lead + velocity * (2 * velocityMultiplier);
  const auto probe = [&](float slant, float length) {
    const Vec2 up = (object().parent() ? object().parent()->up() : Vec2{0, 1}) + velocity * slant;
    // The length only raises the start of the ray, which itself is given no limit.
    return MatchToSurfaceFromAbove(rayPoint + up.normalized() * (length / 2 + Height), up.normalized());
  };
  const Surface first = probe(-Slant, raycastRange);
  return first.normal != Vec2{} ? first.point : probe(Slant, raycastRange * (velocity.length() + 1)).point;
}

StickLegs::Surface StickLegs::MatchToSurfaceFromAbove(Vec2 point, Vec2 up) {
  const auto hit = engine::Physics::ray(point, -up, battlefield::Ground);
  return hit ? Surface{hit.point, hit.normal} : Surface{point, {}};
}

engine::Routine StickLegs::PerformStep(std::size_t leg, Vec2 targetPoint) {
  legMoving = true;
  const Vec2 from = lastLegPositions[leg];
  const auto steps = static_cast<float>(smoothness);
  for (float i = 1; i <= steps; ++i) {
    // The divisor is steps + 1, so at step 8 of 8 the foot is above its target, still lifted by
    // about 0.05. The line after the loop sets it down.
    const Vec2 lift = object().up() * (stepHeight * std::sin(engine::Pi * i / (steps + 1)));
    legTargets[leg]->setPosition(engine::lerp(from, targetPoint, i / steps) + lift);
    co_await engine::NextStep();
  }
  legTargets[leg]->setPosition(targetPoint);
  // Has to be stored before the step ends, because onStep puts the foot back to this place.
  lastLegPositions[leg] = targetPoint;
  legMoving = false;
}
