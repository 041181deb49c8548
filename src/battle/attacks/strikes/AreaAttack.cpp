/*
 * Splits one shot into equal ticks and lets each unit in a turned box be hit once per tick.
 * OnShootRoutine works out the share of a tick and hands it to Strike; OnAttack then searches the
 * box and empties the shared list of units hit when a tick is over. OnAutoAttack searches a box of
 * the same place and size, so the skill looks for targets where it would strike.
 */
#include "battle/attacks/strikes/AreaAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(AreaAttack, PointAttack, gObActive, timeIfgObActive, timeTakeDamage, sizeDetect, offset)

using engine::Physics;
using engine::Vec2;

void AreaAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  strikeDuration = areaDuration;
}

engine::Routine AreaAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  const int ticks = timeTakeDamage > 0 ? engine::toInt(areaDuration / timeTakeDamage) : 0;
  ProjectileInfor share = BulletInfor(infor);
  // With 2 seconds of area and ticks of 0.5, 100 damage becomes 4 shares of 25. No ticks means no
  // damage, and no division by zero.
  share.damage = ticks > 0 ? share.damage / ticks : 0;
  return Strike(share);
}

// The ground, on which the skill's box lies as a rule, is no target.
void AreaAttack::OnAutoAttack() {
  if (!MayFireByItself() || !HasCooledDown()) return;
  const auto targets = layerTarget.without(battlefield::Ground);
  if (const auto found = Physics::firstInBox(Middle(), sizeDetect, FirePoint->rotation(), targets)) FoundTarget(*found);
}

void AreaAttack::OnAttack() {
  if (!IsGateOpen()) return;
  for (const auto& collider : Physics::allInBox(Middle(), sizeDetect, FirePoint->rotation(), layerTarget)) {
    const auto unit = collider ? collider->object().getAbove<BaseCharacter>() : nullptr;
    // A part may lie on another layer than its unit, so the unit's own layer is checked too.
    if (unit && layerTarget.has(unit->object().layer())) HitOnce(unit, collider->object());
  }
  if (isTickDue(timeCount, timeTakeDamage)) listIctd.clear();
}

bool AreaAttack::IsGateOpen() {
  if (!gObActive) return true;
  if (!gObActive->active()) return false;
  // The time counts only while the object is shown, so hiding it pauses the window instead of
  // using it up.
  timeCountgOb += engine::Time::step();
  return timeCountgOb <= timeIfgObActive;
}

Vec2 AreaAttack::Middle() const {
  const Vec2 ahead{FirePoint->mirrored() ? -offset.x : offset.x, offset.y};
  return FirePoint->position() + ahead.turned(FirePoint->rotation());
}
