/*
 * When unlocked, replaces the bullet template of the listed skills.
 */
#include "battle/attacks/support/ChangeProjectileOrAttack.h"

DESCRIBE(ChangeProjectileOrAttack, BaseAttack, baseAttackOrigin, projectileChange)

void ChangeProjectileOrAttack::InitUnlockAttack(bool value) {
  isUnlock = value;
  if (value) ChangeProjectile();
}

void ChangeProjectileOrAttack::ChangeProjectile() {
  if (projectileChange.empty()) return;
  for (std::size_t i = 0; i < baseAttackOrigin.size(); ++i) {
    const bool hasOwn = i < projectileChange.size() && projectileChange[i];
    // A skill with no template of its own gets the first one: three skills and one template all
    // end up with that one.
    const engine::TemplateRef& chosen = projectileChange[hasOwn ? i : 0];
    if (baseAttackOrigin[i] && chosen) baseAttackOrigin[i]->bullet = chosen;
  }
}
