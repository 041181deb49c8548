/*
 * Looks for a tank weak enough to be finished, then bites it at even intervals. OnAutoAttack keeps
 * the shared target up to date and fires when health and cooldown allow; OnShootRoutine fixes its
 * own victim and the damage, and writes that victim back before each call that reads the target.
 * OnEndBite undoes the hold and bites with the same damage.
 */
#include "battle/attacks/strikes/BiteAttack.h"

#include "battle/units/BaseTank.h"
#include "engine/physics/FixedJoint.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(BiteAttack, BaseAttack, canBite, biteTime, listCol2D, fixedJoint2D, OnEndBite)

namespace {
constexpr int Bites = 4;
}

void BiteAttack::OnAutoAttack() {
  if (!isUnlock || !baseCharacter || baseCharacter->IsDeath || skillType != SkillType::AUTO) return;
  const auto found = engine::Physics::firstInCircle(object().position(), rangeAttack, layerDetect);
  const auto tank = found ? found->object().getAbove<BaseTank>() : nullptr;
  if (!tank || !tank->CanTakeDamage()) return;
  targetAtk = tank;
  // A tank with 400 health in its stats is bitten from 100 downwards, and each bite then takes
  // 100. The target is set before this check, so it can also be a tank that is still too healthy.
  if (tank->CurrentHealth() > tank->stats->health / Bites) return;
  if (engine::Time::now() - lastTimeAutoSkill >= delayAutoSkill) FireByItself();
}

// The search goes on meanwhile, so the bites stay with the victim that they began with.
engine::Routine BiteAttack::OnShootRoutine(bool, ProjectileInfor) {
  const engine::Ref<BaseCharacter> victim = targetAtk;
  if (!victim) co_return;
  dmg = victim->stats->health / Bites;
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  targetAtk = victim;
  OnBite();
  for (int i = 0; i < Bites; ++i) {
    targetAtk = victim;
    Bite();
    // With a biteTime of 1 the bites fall at 0, 0.25, 0.5 and 0.75 seconds after the delay.
    co_await engine::Seconds(biteTime / Bites);
  }
}

void BiteAttack::OnBite() {
  constexpr float Standstill = 100;  // percent slower
  if (canBite && targetAtk) targetAtk->TakeEffectDamage(biteTime, Standstill, 0);
}

void BiteAttack::Bite() {
  if (targetAtk) targetAtk->TakeDamage(dmg, {}, 0, false);
}

void BiteAttack::OnEndBite() {
  if (fixedJoint2D) fixedJoint2D->object().remove(*fixedJoint2D);
  if (targetAtk) targetAtk->RbBody->setGravityScale(1);
  Bite();
  SetColPart(false, 1);
}

// The first two colliders are those of the hull and of the figure, which keep their weight.
void BiteAttack::SetColPart(bool isTrigger, int gravity) {
  for (std::size_t i = 0; i < listCol2D.size(); ++i) {
    listCol2D[i]->setTrigger(isTrigger);
    if (i >= 2) listCol2D[i]->body()->setGravityScale(static_cast<float>(gravity));
  }
}
