/*
 * Runs two kinds of healing from onStep: one for the unit itself and an aura for its side.
 * OnAutoAttack first tries the self-heal, then looks for a friend within range and fires if there
 * is one. OnShoot switches the aura on, and onStep then counts its total time and the gaps between
 * heals until it goes off. Both kinds end in HealHP.
 */
#include "battle/attacks/support/HealAroundAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/drawing/Particles.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(HealAroundAttack, BaseAttack, sizeDetect, timeHeal, deltaTimeHeal, percentHeal)

using engine::Physics;
using engine::Time;

namespace {

// The dead count as not hurt, so that no heal goes to them.
bool isHurt(const BaseCharacter& unit) {
  return !unit.IsDeath && unit.CurrentHealth() < unit.stats->health;
}

}

void HealAroundAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                  engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  // The search uses the owner's own team layer rather than the targets passed in, because this
  // skill looks for friends.
  layerDetect = engine::LayerMask::of(Const::GetLayerCharacter(owner.Team));
}

void HealAroundAttack::OnAutoAttack() {
  if (!MayFireByItself() || !HasCooledDown()) return;
  HealForMe();
  for (const auto& collider : Physics::allInCircle(baseCharacter->object().position(), rangeAttack, layerDetect)) {
    targetAtk = collider->object().getAbove<BaseCharacter>();
    if (!targetAtk) return;
    // The unit's own collider can lie in the circle too, and it must not count as a friend nearby.
    if (targetAtk != baseCharacter) return FireByItself();
  }
}

void HealAroundAttack::HealForMe() {
  if (!isHurt(*baseCharacter)) return;
  countHealMe += Time::step();
  if (countHealMe <= deltaTimeCount) return;
  countHealMe = 0;
  PlaySFXShoot();
  HealHP(*baseCharacter, false);
  StartCooldown();
}

void HealAroundAttack::OnShoot(bool, ProjectileInfor&) {
  PlaySFXShoot();
  // A new shot while the aura is on starts its time afresh.
  timeCount = 0;
  SetStatusPtcHeal(true);
}

void HealAroundAttack::SetStatusPtcHeal(bool isOn) {
  isHeal = isOn;
  if (ChannellingFX) ChannellingFX->object().setActive(isOn);
}

void HealAroundAttack::onStep() {
  OnAutoAttack();
  if (!isHeal) return;
  timeCount += Time::step();
  // The end is checked before the next heal. With timeHeal 2.5 and deltaTimeHeal 1, an aura that
  // starts with deltaTimeCount at 0 heals after about 1 and 2 seconds and then goes off.
  if (timeCount >= timeHeal) return SetStatusPtcHeal(false);
  deltaTimeCount += Time::step();
  if (deltaTimeCount < deltaTimeHeal) return;
  deltaTimeCount = 0;
  Heal();
}

void HealAroundAttack::Heal() {
  listbaseChar.clear();
  for (const auto& collider : Physics::allInBox(baseCharacter->object().position(), sizeDetect, 0, layerDetect)) {
    const auto unit = collider->object().getAbove<BaseCharacter>();
    // A unit may be found through several colliders; the list keeps it from being healed once for
    // each.
    if (!unit || !isHurt(*unit) || std::ranges::count(listbaseChar, unit)) continue;
    listbaseChar.push_back(unit);
    HealHP(*unit, true);
  }
}

void HealAroundAttack::HealHP(BaseCharacter& unit, bool checkMe) {
  // The amount depends on the whole health, not on what is missing: 0.1 of 500 gives 50 even to a
  // unit that lacks 10.
  const int amount = engine::toInt(percentHeal * static_cast<float>(unit.stats->health));
  unit.UpdateHealth(-amount, false, 0, 1);
  if (!checkMe || &unit != baseCharacter.get()) SpawnFX(unit);
  unit.ShowHealed(amount);
}

void HealAroundAttack::SpawnFX(BaseCharacter& unit) const {
  if (subFX) battlefield::play(engine::World::copy(subFX->object(), &unit.object())->get<engine::Particles>());
}
