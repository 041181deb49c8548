#pragma once

#include "battle/attacks/BaseAttack.h"

// Some bullets have skills of their own on board, and fire them for whoever shot them.
namespace carried {

using Skills = std::vector<engine::Ref<BaseAttack>>;

void bind(const Skills& skills, const Projectile& carrier, engine::LayerMask layerTarget);
// One after the other, with `delayShoot` seconds between them.
engine::Routine fire(Skills skills, ProjectileInfor infor, float firstDelay, float delayShoot);

}
