#include "battle/bullets/ProjectileIgnoreGround.h"

#include "battle/attacks/Battlefield.h"
#include "engine/drawing/Sprite.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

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

// A bullet that passes through a hill is drawn behind it.
void ProjectileIgnoreGround::onFrame() {
  constexpr int BehindSoil = -60;
  const bool isInSoil = active && IsInSoil();
  if (std::exchange(isBuried, isInSoil) == isInSoil) return;
  for (engine::Graphic* const part : object().allBelow<engine::Graphic>(engine::Inactive::Include))
    part->order += isInSoil ? BehindSoil : -BehindSoil;
}

// Whether a hill stands above all but the lowest quarter of the bullet, so that one which runs along the ground stays
// in front of it. Only a ray from above meets the ground, which is a line without an inside.
bool ProjectileIgnoreGround::IsInSoil() const {
  constexpr float Highest = 40;  // that a hill stands above a bullet
  const auto seen = sprBullet ? sprBullet->bounds() : std::nullopt;
  const engine::Vec2 place = seen ? engine::Vec2{seen->center().x, seen->min.y + seen->size().y / 4} : Position();
  return bool(engine::Physics::ray(place + engine::Vec2{0, Highest}, {0, -1}, battlefield::Ground, Highest));
}
