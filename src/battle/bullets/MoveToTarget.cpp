/*
 * Flies its object to a target on a bent path by chasing an aim point that itself drifts to the
 * target, then calls back and removes the object.
 */
#include "battle/bullets/MoveToTarget.h"

#include "engine/Object.h"
#include "engine/Random.h"
#include "engine/Time.h"

DESCRIBE(MoveToTarget, engine::Component)

using engine::Vec2;

void MoveToTarget::Init(engine::Object& target, std::function<void()> onDone) {
  Target = &target;
  startDistance = object().position().distance(target.position());
  // Both axes share one random factor, so the aim starts on a diagonal through the target: from 10
  // away, up to 10 off on each axis.
  curentTarget = target.position() + Vec2{1, 1} * (engine::Random::shared().fraction(-1, 1) * startDistance);
  actionOnDone = std::move(onDone);
  active = true;
}

void MoveToTarget::onStep() {
  if (!active) return;
  // If the target vanishes, the object goes too, without calling actionOnDone.
  if (!Target) return object().destroy();
  constexpr float Near = 0.1f;
  // A step's share of the first distance, so near and far starts take a similar time.
  const float way = startDistance * engine::Time::step();
  curentTarget = engine::moveTowards(curentTarget, Target->position(), way);
  object().setPosition(engine::moveTowards(object().position(), curentTarget, way));
  if (curentTarget.distance(Target->position()) > Near || object().position().distance(curentTarget) > Near) return;
  active = false;
  if (actionOnDone) actionOnDone();
  object().destroy();
}
