/*
 * A bullet that looks for targets with the ground layer taken out of its mask, so that Colision
 * never reports terrain.
 */
#include "battle/attacks/ProjectileIgnoreGround.h"

#include "engine/physics/Physics.h"
#include "records/Const.h"

DESCRIBE(ProjectileIgnoreGround, Projectile)

void ProjectileIgnoreGround::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                                  const ProjectileInfor& infor, HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  // Reads layerTarget, so it has to follow the base Init, which takes in the targets of this shot.
  SetUpLayer();
}

void ProjectileIgnoreGround::SetUpLayer() {
  layerDetect = layerTarget.without(engine::LayerMask::of(Const::Layer_Ground));
}

void ProjectileIgnoreGround::Colision() {
  const auto found = engine::Physics::firstInBox(Position() + offset, sizeDetect, angle, layerDetect);
  if (found) Oncolision(*found);
}
