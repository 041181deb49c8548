#include "battle/attacks/strikes/ClawSlashAttack.h"

#include "battle/attacks/Battlefield.h"
#include "engine/animation/Tween.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"
#include "engine/Time.h"

DESCRIBE(ClawSlashAttack, BaseAttack, FXSlash, offsetDetect, detectRadius, offsetFX, areaFX, timeCD)

using engine::Vec2;

engine::Routine ClawSlashAttack::OnShootRoutine(bool, ProjectileInfor) {
  for (const double end = engine::Time::now() + timeCD; engine::Time::now() < end;) {
    const auto found = engine::Physics::firstInCircle(object().toWorld(offsetDetect), detectRadius, layerDetect);
    if (found) PlayFXClaw(found->object().position());
    co_await engine::Seconds(shootDelay);
  }
}

void ClawSlashAttack::PlayFXClaw(Vec2 target) const {
  constexpr float SlashTime = 0.1f;
  if (!FXSlash) return;
  engine::Random& random = engine::Random::shared();
  const Vec2 half = areaFX / 2;
  const Vec2 scatter{random.fraction(-half.x, half.x), random.fraction(-half.y, half.y)};
  const auto slash = battlefield::spawn(FXSlash, object().toWorld(offsetFX) + scatter);
  slash->show();
  engine::tween::move(*slash, target - Vec2{0, random.fraction(1, 3)}, SlashTime).ease(engine::Easing::Linear);
}
