/*
 * Shortens the delay of the listed skills once on unlocking; ResetAttack permits it again.
 */
#include "battle/attacks/support/UpdateSpeedBulletAttack.h"

DESCRIBE(UpdateSpeedBulletAttack, BaseAttack, baseAttacks, isPercent, valueUpdate)

void UpdateSpeedBulletAttack::ResetAttack() {
  BaseAttack::ResetAttack();
  hasUpdated = false;
}

void UpdateSpeedBulletAttack::InitUnlockAttack(bool value) {
  BaseAttack::InitUnlockAttack(value);
  if (!value || hasUpdated) return;
  hasUpdated = true;
  for (const auto& skill : baseAttacks) {
    // A delay of 2 with valueUpdate 0.25 becomes 1.5 as a part, 1.75 as seconds. In seconds, the
    // minimum keeps a larger value from making it negative.
    if (skill) skill->delay -= isPercent ? skill->delay * valueUpdate : std::min(valueUpdate, skill->delay);
  }
}
