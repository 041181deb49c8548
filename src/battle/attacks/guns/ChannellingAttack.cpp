/*
 * The time that a pad's button was held decides the strength of the shot. During the hold onStep
 * shows the growing charge and ends it at the cooldown; OnShootRoutine then turns the time at
 * release into one multiplier for the whole volley. Only a NORMAL skill of a unit with a
 * PadController gets a controller, and without one onStep does no more than its base.
 */
#include "battle/attacks/guns/ChannellingAttack.h"

#include "battle/bullets/Projectile.h"
#include "battle/control/PadController.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Skeleton.h"
#include "engine/Log.h"
#include "engine/Text.h"

DESCRIBE(ChannellingAttack, BaseAttack, HoldDuration, DmgMultiplier, holdAnimation)

void ChannellingAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                   engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  InitChannellingAttack();
}

void ChannellingAttack::InitChannellingAttack() {
  if (skillType != SkillType::NORMAL) return;
  controller = baseCharacter->baseController.as<PadController>();
  if (controller) controller->isReleaseShoot = controller->CanHoldSkill = true;
}

// A shot can't be held for longer than the skill's cooldown. One that cools down sooner is gathered sooner.
void ChannellingAttack::onStep() {
  BaseAttack::onStep();
  if (!controller) return;
  if (controller->timeHoldShoot >= delay) controller->EndHold();
  ShowHold(controller->isHoldShoot && !baseCharacter->isStun);
}

// Shows as much as has been gathered: after a stun it goes on from there, and a gun that reloads sooner is quicker.
void ChannellingAttack::ShowHold(bool isHeld) {
  constexpr int Track = 6;  // above those of the shots
  constexpr float Mix = 0.1f;
  // Goes on only when the state changes, or the animation would start again at each step.
  if (std::exchange(isShown, isHeld) == isHeld || !baseCharacter) return;
  if (!baseCharacter->CheckAnimAvailable(holdAnimation)) return;
  if (isHeld) {
    const float pace = 1 / CooldownRate();
    const auto growth = baseCharacter->PlayAnimation(holdAnimation, false, pace, Track);
    // A CooldownRate of 0.5 gives a pace of 2, so after 1 second of holding it goes on from 2
    // seconds into the animation. Only onStep passes true, after its check of the controller.
    if (growth) growth->setCurrent(pace * controller->timeHoldShoot);
  } else {
    baseCharacter->skeletonAnimation->playNothing(Track, Mix);
  }
}

engine::Routine ChannellingAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  const float multiplier = GetDmgMultiplier();
  engine::Log::information(engine::format("Dmg_multiplier_{0}", multiplier));
  infor.damage = DamageBullet(multiplier * static_cast<float>(infor.damage));
  for (int i = 0; i < totalBullet; ++i) {
    PlayFXFire(i);
    const auto shot = SpawnBullet();
    // A weak shot is slower but not smaller: 0.5 halves the speed and keeps the size.
    shot->object().setLocalScale(shot->object().localScale() * std::max(multiplier, 1.0f));
    shot->Init(DirectionBullet(), speedBullet * multiplier, layerTarget, infor, cbProjectile);
    co_await engine::Seconds(shootDelay);
  }
}

float ChannellingAttack::GetHoldTime() const {
  return baseCharacter->timeReleaseShoot;
}

float ChannellingAttack::GetDmgMultiplier() const {
  if (DmgMultiplier.empty()) return 1;
  // Three multipliers over a HoldDuration of 3 at a CooldownRate of 0.5 make steps of 0.5 seconds,
  // so a hold of 0.6 gets the second one.
  const float step = HoldDuration * CooldownRate() / static_cast<float>(DmgMultiplier.size());
  for (std::size_t i = 0; i < DmgMultiplier.size(); ++i) {
    if (GetHoldTime() <= step * static_cast<float>(i + 1)) return DmgMultiplier[i];
  }
  return DmgMultiplier.back();
}
