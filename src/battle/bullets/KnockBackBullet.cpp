/*
 * Limits the bullet's flight and picks its target in two stages. Init notes the starting place,
 * onStep removes the bullet once it is too far from there, and Colision looks for whom to hit.
 */
#include "battle/bullets/KnockBackBullet.h"

#include "battle/attacks/Battlefield.h"
#include "engine/physics/Collider.h"

DESCRIBE(KnockBackBullet, ProjectileIgnoreGround, distanceMove)

void KnockBackBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                           const ProjectileInfor& infor, HitCallback callback) {
  if (battlefield::isTournament()) forceKnockBack /= 2;
  ProjectileIgnoreGround::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  vtPosFirst = Position();
}

void KnockBackBullet::onStep() {
  ProjectileIgnoreGround::onStep();
  // Measures the straight line from the start, not the path flown.
  if (Position().distance(vtPosFirst) >= distanceMove) object().destroy();
}

// When anything touches the bullet's box, it hits the nearest target in a box twice as large.
void KnockBackBullet::Colision() {
  // The wide box just chooses whom to hit; without a touch in the normal box a target beside the
  // bullet sets nothing off.
  if (!Touched(layerDetect)) return;
  if (const auto nearest = Touched(layerDetect, 2)) Oncolision(*nearest);
}

void KnockBackBullet::Explosding(const ICanTakeDamage* excluded, bool areaDamage) {
  ProjectileIgnoreGround::Explosding(excluded, areaDamage);
  JoinItsSide();
}
