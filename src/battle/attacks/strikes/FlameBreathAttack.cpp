/*
 * Keeps a flame open over many steps and burns what its growing box touches. A firing reaches
 * OnFlame, which sets the damage of a tick and opens the flame; from then on onStep either feeds
 * it through FlameGun or puts it out through StopFire. The flag `open` links the two halves, and
 * derived flames change the damage, the growth step or the time limit by overriding the virtual
 * methods.
 */
#include "battle/attacks/strikes/FlameBreathAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/obstacles/BaseObstacles.h"
#include "engine/drawing/Particles.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(FlameBreathAttack, BaseAttack, isMoveAttack, FXFlame, duration, tick, offset, distanceX, distanceY,
         colliderFlames)

using engine::Time;
using engine::Vec2;

void FlameBreathAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                   engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  CalAngle();
  if (colliderFlames) colliderFlames->setLayer(battlefield::bulletLayer(targets));
}

void FlameBreathAttack::CalAngle() {
  const auto trap = object().getAbove<BaseObstacles>();
  // A trap gives the box its own rotation, otherwise the first effect does. FXFlame needs at least
  // one entry, since Burn measures from the first one in either case.
  angle = (trap ? trap->object() : FXFlame.at(0)->object()).rotation();
}

engine::Routine FlameBreathAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  PlayFXFire(AnyBullet);
  OnFlame(infor.damage);
}

void FlameBreathAttack::OnFlame(int shotDamage) {
  damage = CalcDamage(shotDamage);
  currentDuration = 0;
  // A firing into an open flame renews its time and damage, but neither restarts the effects nor
  // shrinks the box.
  if (std::exchange(open, true)) return;
  for (const auto& flame : FXFlame) flame->play();
  if (colliderFlames) colliderFlames->show();
}

int FlameBreathAttack::CalcDamage(int shotDamage) const {
  if (duration <= 0) return 0;
  // With both rates at 1, a shot of 100, ticks of 0.1 and a duration of 2 seconds, a tick does 5.
  return engine::toInt(dameRate * static_cast<float>(shotDamage) * dameRateSplit * tick / duration);
}

void FlameBreathAttack::onStep() {
  BaseAttack::onStep();
  if (!isUnlock || !open) return;
  // A stun puts out a gun. A special burns on, or it would be lost.
  const bool isOutOfBreath = skillType == SkillType::NORMAL && baseCharacter && baseCharacter->isStun;
  baseCharacter && !baseCharacter->IsDeath && !isOutOfBreath ? FlameGun() : StopFire();
}

void FlameBreathAttack::FlameGun() {
  // Each step covers a part of what is still missing, so growth slows down: at a part of 0.1 the
  // size goes 0.1, 0.19, 0.271.
  grown = engine::lerp(grown, 1, speedBullet * Time::step());
  StopFireDuration();
  if (isMoveAttack) angle = FXFlame.front()->object().rotation();
  // StopFireDuration may just have put the flame out and set its size to zero, so `open` is asked
  // again.
  if (open) Burn();
}

// Every collider in the flame brings the next tick nearer, and a tick burns one unit.
void FlameBreathAttack::Burn() {
  const Vec2 ahead{baseCharacter->Team == ETeam::Enemy ? -offset.x : offset.x, offset.y};
  const Vec2 currentOffset = ahead * grown, middle = FXFlame.front()->object().position() + currentOffset;
  const float currentDistanceX = distanceX * grown, currentDistanceY = distanceY * grown;
  listICTD.clear();
  for (const auto& collider :
       engine::Physics::allInBox(middle, {currentDistanceX, currentDistanceY}, angle, layerDetect)) {
    if (!collider || !isTickDue(timer, tick)) continue;
    const auto target = battlefield::targetOf(*collider);
    // A unit can have several colliders in the box; the list keeps a second tick in the same step
    // from burning it again.
    if (!target || std::ranges::count(listICTD, target)) continue;
    listICTD.push_back(target);
    target->TakeDamage(damage, {}, 0, true);
  }
}

void FlameBreathAttack::StopFireDuration() {
  if (currentDuration >= duration) return StopFire();
  currentDuration += Time::step();
}

void FlameBreathAttack::StopFire() {
  open = false;
  // Size and time go back to zero, so the next flame starts small.
  InitRay();
  if (colliderFlames) colliderFlames->hide();
  for (const auto& flame : FXFlame) flame->stop();
}
