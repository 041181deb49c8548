/*
 * Aims with a thin line, then keeps a beam on for a set time and burns what its ray meets.
 * OnShootRoutine only sets the stages in motion; onStep moves the aiming line and the beam along
 * with the unit, and Beam counts both the ticks and the end. Stretch serves both lines, so the
 * aiming line ends where the beam would. Interrupt clears both stages and is also used to set up
 * the first hidden state.
 */
#include "battle/attacks/strikes/LaserAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/drawing/Line.h"
#include "engine/drawing/Particles.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"

DESCRIBE(LaserAttack, BaseAttack, canTarget, lineRenderer, PrefFXEndLaser, LrChannelling, channellingDuration, tick,
         laserDuration, maxLen, halo)

using engine::Vec2;

void LaserAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  constexpr float Rim = 0.8f;
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  fxEndLaser = PrefFXEndLaser;
  if (fxEndLaser) fxEndLaser->object().setParent(battlefield::level());
  // Comes after the end effect is set, so that this is hidden too.
  Interrupt();
  if (!halo) return;
  // The halo is 0.8 wider than the beam at both ends: around a beam of 0.5 it is 1.3.
  halo->startWidth = lineRenderer->startWidth + Rim;
  halo->endWidth = lineRenderer->endWidth + Rim;
}

engine::Routine LaserAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  ActiveLrChannelling();
  co_await engine::Seconds(channellingDuration);
  PlayFXFire(AnyBullet);
  DeactiveLrChannelling();
  // The damage is worked out after the aiming, and stays the same for the whole beam.
  damage = GetDamageLaser(infor);
  activeLaser = true;
}

int LaserAttack::GetDamageLaser(const ProjectileInfor& infor) const {
  return engine::toInt(TickDamage(infor));
}

float LaserAttack::TickDamage(const ProjectileInfor& infor) const {
  // A tick of 0.1 in a beam of 2 seconds gets a twentieth: 10 of 200 damage. A beam without
  // duration does none.
  return laserDuration > 0 ? tick * static_cast<float>(BulletInfor(infor).damage) / laserDuration : 0;
}

void LaserAttack::onStep() {
  constexpr float PartOfTheWay = 0.1f;
  if (!isUnlock || !baseCharacter) return;
  // Goes before the beam, so a dead unit burns nothing more in this step.
  if (baseCharacter->IsDeath) Interrupt();
  if (activeLaser) Beam();
  if (LrChannelling && LrChannelling->enabled()) Stretch(*LrChannelling);
  if (canTarget && targetAtk && targetAtk->CanTakeDamage())
    MidlePoint->setPosition(
        engine::lerp(MidlePoint->position(), battlefield::aimOf(*targetAtk).position(), PartOfTheWay));
  BaseAttack::onStep();
}

void LaserAttack::Beam() {
  lineRenderer->object().show();
  const auto hit = Stretch(*lineRenderer);
  if (halo) halo->points = lineRenderer->points;
  if (fxEndLaser) {
    fxEndLaser->object().setPosition(lineRenderer->points.back());
    fxEndLaser->object().show();
  }
  // The tick timer runs only while the ray meets something. What it meets need not be a target;
  // then the tick passes without damage.
  if (hit && isTickDue(timer, tick)) {
    if (const auto target = battlefield::targetOf(*hit)) target->TakeDamage(damage, {}, 0, true);
  }
  if (isTickDue(timerLaser, laserDuration)) DeactiveLaser();
}

// Lays a line from the fire point to what stops it, and says what that is.
engine::Ref<engine::Collider> LaserAttack::Stretch(engine::Line& line) const {
  const Vec2 from = FirePoint->position(), directionLaser = DirectionBullet();
  const engine::RayHit hit = engine::Physics::ray(from, directionLaser, layerTarget, maxLen);
  // If nothing is in the way the line ends at its full length.
  const Vec2 beamEnd = hit ? hit.point : from + directionLaser * maxLen;
  // The end comes last, since Beam puts the end effect at the last point.
  line.points = {from, beamEnd};
  return hit.collider;
}

void LaserAttack::ActiveLrChannelling() {
  constexpr float Widest = 0.3f, GrowTime = 0.5f;
  engine::Log::information("LaserActive");
  if (!LrChannelling) return;
  Stretch(*LrChannelling);
  LrChannelling->setWidth(0);
  LrChannelling->object().show();
  // An older tween would go on setting the width against the new one.
  tw_Lr.stop();
  tw_Lr = engine::tween::width(*LrChannelling, Widest, GrowTime);
}

void LaserAttack::DeactiveLrChannelling() {
  tw_Lr.stop();
  if (LrChannelling) LrChannelling->object().hide();
}

void LaserAttack::DeactiveLaser() {
  activeLaser = false;
  // A beam that was cut short would otherwise leave its seconds to the next one and shorten it.
  timerLaser = 0;
  if (lineRenderer) lineRenderer->object().hide();
  if (fxEndLaser) fxEndLaser->object().hide();
}

void LaserAttack::Interrupt() {
  DeactiveLrChannelling();
  DeactiveLaser();
}
