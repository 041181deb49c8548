#include "battle/bullets/ProjectileIgnoreGround.h"

#include "battle/attacks/Battlefield.h"
#include "engine/physics/Collider.h"

DESCRIBE(ProjectileIgnoreGround, Projectile)

void ProjectileIgnoreGround::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                                  const ProjectileInfor& infor, HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  SetUpLayer();
}

void ProjectileIgnoreGround::SetUpLayer() {
  layerDetect = layerTarget.without(battlefield::Ground);
}

void ProjectileIgnoreGround::Colision() {
  if (const auto found = Touched(layerDetect)) Oncolision(*found);
}
