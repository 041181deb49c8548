/*
 * Searches a circle at intervals and sends a slash effect to whatever it finds. OnShootRoutine
 * keeps the time and the two flags, Hit does the search and PlayFXClaw the show; no damage is
 * dealt here.
 */
#include "battle/attacks/strikes/ClawSlashAttack.h"

#include "battle/attacks/Battlefield.h"
#include "engine/animation/Tween.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"
#include "engine/Time.h"

DESCRIBE(ClawSlashAttack, BaseAttack, FXSlash, offsetDetect, detectRadius, offsetFX, areaFX, timeCD)

using engine::Vec2;

engine::Routine ClawSlashAttack::OnShootRoutine(bool, ProjectileInfor) {
  detectDone = onSlash = true;
  for (const double end = engine::Time::now() + timeCD; engine::Time::now() < end;) {
    // The search comes before the wait, so the first slash needs no delay.
    const auto found = Hit(object().toWorld(offsetDetect), detectRadius, layerDetect);
    if (found) PlayFXClaw(found->object().position());
    co_await engine::Seconds(shootDelay);
  }
  detectDone = false;
}

engine::Ref<engine::Collider> ClawSlashAttack::Hit(Vec2 origin, float radius, engine::LayerMask layer) {
  return engine::Physics::firstInCircle(origin, radius, layer);
}

void ClawSlashAttack::PlayFXClaw(Vec2 target) const {
  constexpr float SlashTime = 0.1f;
  if (!FXSlash) return;
  const auto slash = battlefield::spawn(FXSlash, battlefield::anywhereIn(object().toWorld(offsetFX), areaFX));
  // The slash ends 1 to 3 units below the position found, so that repeated slashes don't all end
  // at one point.
  const Vec2 end = target - Vec2{0, engine::Random::shared().fraction(1, 3)};
  slash->show();
  engine::tween::move(*slash, end, SlashTime).ease(engine::Easing::Linear);
}
