/*
 * Ties the flame to a held button and raises its damage while it is held. With a pad controller,
 * onStep ends the hold at the limit and puts the flame out on release; without one, a normal skill
 * falls back on the time limit of the base class. OnFlame must store the opening damage before
 * FlameGun scales it.
 */
#include "battle/attacks/strikes/FlameBreathHoldAttack.h"

#include "battle/control/PadController.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"
#include "engine/Time.h"

DESCRIBE(FlameBreathHoldAttack, FlameBreathAttack)

void FlameBreathHoldAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                       engine::LayerMask targets) {
  FlameBreathAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  countBurn = 0;
  if (skillType != SkillType::NORMAL) return;
  controller = owner.baseController.as<PadController>();
  if (controller) controller->CanHoldSkill = true;
}

void FlameBreathHoldAttack::OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) {
  // The base class divides the damage by `duration`, so it has to be set before the shot goes on.
  duration = delay;
  timeUpdate = delay * 3 / 5;
  FlameBreathAttack::OnShoot(autoCalculateFireDir, infor);
}

void FlameBreathHoldAttack::OnFlame(int shotDamage) {
  FlameBreathAttack::OnFlame(shotDamage);
  // FlameGun overwrites `damage` at each step; scaling from this copy keeps the rises from
  // multiplying.
  damageDefault = static_cast<float>(damage);
}

void FlameBreathHoldAttack::onStep() {
  FlameBreathAttack::onStep();
  if (!controller) return;
  if (controller->timeHoldShoot >= delay) controller->EndHold();
  countBurn = controller->isHoldShoot ? countBurn + engine::Time::step() : 0;
  if (!controller->isHoldShoot && IsOpen()) StopFire();
}

void FlameBreathHoldAttack::FlameGun() {
  constexpr float Coolest = 0.8f, Rise = 0.5f;
  // The factor climbs from 0.8 to 1.3 and stays there. With a delay of 5, timeUpdate is 3, so a
  // tick of 100 does 80 at first, 105 after 1.5 seconds and 130 from 3 seconds on.
  if (controller && timeUpdate > 0)
    damage = engine::toInt(damageDefault * (std::min(countBurn / timeUpdate, 1.0f) * Rise + Coolest));
  FlameBreathAttack::FlameGun();
}

void FlameBreathHoldAttack::StopFireDuration() {
  if (!controller && skillType == SkillType::NORMAL) FlameBreathAttack::StopFireDuration();
}
