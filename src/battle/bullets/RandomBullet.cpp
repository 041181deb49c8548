/*
 * Flies as a plain bullet until a routine, started by Init, opens it. What comes out is drawn at
 * the start, and the routine launches it before it halts and bursts the carrier.
 */
#include "battle/bullets/RandomBullet.h"

#include "engine/physics/Body.h"
#include "engine/Random.h"

DESCRIBE(RandomBullet, Projectile, delaySpawn, ObjectRandom, dropPercent)

void RandomBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                        const ProjectileInfor& infor, HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  start(Spawn(Draw()));
}

engine::TemplateRef RandomBullet::Draw() const {
  const float drawn = engine::Random::shared().fraction(0, 1);
  float sum = 0;
  // The chances add up until they reach the draw: with 0.5 and 0.3, a draw of 0.6 takes the second
  // and 0.9 takes nothing. Entries without a partner in the other list are ignored.
  for (std::size_t i = 0; i < std::min(dropPercent.size(), ObjectRandom.size()); ++i) {
    sum += dropPercent[i];
    if (drawn <= sum) return ObjectRandom[i];
  }
  return nullptr;
}

engine::Routine RandomBullet::Spawn(engine::TemplateRef currentSpawn) {
  co_await engine::Seconds(delaySpawn);
  if (currentSpawn) {
    const auto inside = engine::instantiate<Projectile>(currentSpawn, object().parent(), {.position = Position()});
    // The velocity already contains the speed, so the factor is 1. It has to be read before Stop
    // makes the body static.
    if (inside) inside->Init(rbBullet->velocity(), 1, layerTarget, projectileInfor, nullptr);
  }
  active = false;
  ShowPicture(false);
  Stop();
  // Explosding does nothing without this flag, which otherwise only a hit would raise.
  exploding = true;
  Explosding(nullptr, areaDmg);
  PlayHitSound();
}
