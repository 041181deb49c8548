/*
 * A shot opens a span of time in which each step searches a circle about the fire point and hurts
 * the targets found there. Strike opens and closes that span through onAttack, onStep asks for it,
 * and OnAttack and HitOnce do the search and the damage. The list of targets hit and the shot's
 * data are shared members, so they serve one strike at a time.
 */
#include "battle/attacks/strikes/PointAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/MoveToTarget.h"
#include "battle/effects/VFXTankManager.h"
#include "battle/units/ICanTakeDamage.h"
#include "engine/drawing/Particles.h"
#include "engine/Log.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"
#include "engine/Text.h"

DESCRIBE(PointAttack, BaseAttack, dmgRadius, areaDuration, isShake, shakeDuration, shakeStreng, impactFX, impactEndFX)

using engine::Ref;
using engine::Seconds;

void PointAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  // Keeps a strike from reaching into the next one, which would empty the shared list. With delay
  // 2, firstDelay 0.5 and areaDuration 3 it lasts 1.5 seconds. The inner max keeps the upper bound
  // from falling below the lower one, which std::clamp does not allow.
  strikeDuration = std::clamp(areaDuration, 0.0f, std::max(0.0f, delay - firstDelay));
}

engine::Routine PointAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  return Strike(BulletInfor(infor));
}

engine::Routine PointAttack::Strike(ProjectileInfor share) {
  PlaySFXShoot();
  PlayFXChannelling();
  projectileInfor = share;
  listIctd.clear();
  co_await Seconds(firstDelay);

  if (isShake) battlefield::shake(shakeDuration, shakeStreng);
  onAttack = true;
  OnOpened();
  if (subFX) SpawnFX(subFX->object(), *MidlePoint);
  PlayFireFX();
  co_await Seconds(strikeDuration);
  onAttack = false;
}

void PointAttack::onStep() {
  OnAutoAttack();
  if (onAttack) OnAttack();
}

void PointAttack::OnAttack() {
  const auto found = engine::Physics::allInCircle(FirePoint->position(), dmgRadius, layerTarget);
  // An empty circle also clears the list, so a target that comes back into it later in the strike
  // counts as new.
  if (found.empty()) listIctd.clear();
  for (const auto& collider : found) {
    // One target may own several colliders; the list in HitOnce lets only the first of them count.
    if (collider) HitOnce(battlefield::targetOf(*collider), collider->object());
  }
}

void PointAttack::HitOnce(const Ref<ICanTakeDamage>& target, const engine::Object& part) {
  // A target that cannot take damage now is not listed, so a later step of the same strike may
  // still hit it.
  if (!target || std::ranges::count(listIctd, target) || !target->CanTakeDamage()) return;
  listIctd.push_back(target);
  SpawnImpactVFX(part);
  engine::Log::information(engine::format("dmg_{0}", projectileInfor.damage));
  // A copy for each target, so that a change made to it while the damage is dealt does not reach
  // the next one.
  ProjectileInfor own = projectileInfor;
  target->TakeDamage(own, {}, 0, true);
}

Ref<engine::Object> PointAttack::SpawnFX(const engine::Object& effect, const engine::Object& point) {
  const auto copy = engine::World::copy(effect, battlefield::level(), {.position = point.position()});
  battlefield::play(copy->get<engine::Particles>());
  return copy;
}

void PointAttack::SpawnImpactVFX(const engine::Object& hit) {
  if (!impactFX) return;
  const int count = engine::Random::shared().whole(2, 4);
  for (int i = 0; i < count; ++i) {
    const auto flight = SpawnFX(impactFX->root(), hit)->get<MoveToTarget>();
    // An effect without MoveToTarget simply plays where the hit was.
    if (!flight) continue;
    // The callback captures the two references and not the skill, as the flight may arrive after
    // the skill is gone.
    flight->Init(*MidlePoint, [end = impactEndFX, home = MidlePoint] {
      if (end && home) SpawnFX(end->root(), *home);
    });
  }
}

void PointAttack::PlayFireFX() {
  for (const auto& effect : fireFx) battlefield::play(effect);
}

void PointAttack::StopFireFX() {
  for (const auto& effect : fireFx) {
    if (effect) effect->object().hide();
  }
}

void PointAttack::SetQualityVFX(EQuality quality) {
  BaseAttack::SetQualityVFX(quality);
  for (const auto& effect : {impactFX, impactEndFX}) {
    if (effect) VFXTankManager::SetEmissionVFX(effect->root(), quality);
  }
}
