/*
 * Adds the bullet's own effects to those of the shot after the base set-up.
 */
#include "battle/bullets/HiddenStatsBullet.h"

DESCRIBE(HiddenStatsBullet, Projectile, hiddenStats)

void HiddenStatsBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                             const ProjectileInfor& infor, HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  HiddenStatsMap& effects = projectileInfor.DicHiddenStats;
  for (const HiddenStatsRef& effect : hiddenStats) {
    // The check also covers a kind listed twice in hiddenStats: the first entry counts.
    if (!effects.contains(effect->hiddenType)) effects[effect->hiddenType] = {effect};
  }
}
