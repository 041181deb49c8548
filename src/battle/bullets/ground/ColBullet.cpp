/*
 * The bullet lays burning patches, which are projectiles of their own with a small part of its
 * damage. Every step onStep calls Colision, which leaves the work to Projectile unless the bullet
 * can roll. A rolling one deals with targets first and then with the ground, where Roll lays
 * patches on a timer. Hits lay theirs in Oncolision, and both ways end in SpawnOtherPrj.
 */
#include "battle/bullets/ground/ColBullet.h"

#include "battle/attacks/Battlefield.h"
#include "engine/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/Time.h"

DESCRIBE(ColBullet, Projectile, NumSpawn, _percentDmgBurn, PrefPrjSpawn, isCanRoll, prefPrjRoll, timeSpawn)

void ColBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                     HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  if (Col2D) Col2D->switchOn(false);
  // The timer starts full, so the first patch is laid at the first step on the ground and not
  // timeSpawn later.
  countTimeSpawn = timeSpawn;
}

void ColBullet::onStep() {
  if (!active) return;
  Colision();
  if (!isCanRoll && isAutoMove) Turn(1);
}

void ColBullet::Colision() {
  if (!isCanRoll) return Projectile::Colision();
  if (const auto target = Touched(layerTarget.without(battlefield::Ground))) Oncolision(*target);
  // The hit just above can end the bullet, so active is asked again before it rolls on.
  if (active && Touched(battlefield::Ground)) Roll();
}

void ColBullet::Roll() {
  if (battlefield::isOffScreen(Position().x)) return;
  if (Col2D) Col2D->switchOn(true);
  countTimeSpawn += engine::Time::step();
  if (countTimeSpawn < timeSpawn) return;
  countTimeSpawn = 0;
  SpawnOtherPrj(prefPrjRoll);
}

void ColBullet::Oncolision(engine::Collider& collider) {
  Projectile::Oncolision(collider);
  if (battlefield::isOffScreen(Position().x)) return;
  for (int i = 0; i < NumSpawn; ++i) SpawnOtherPrj(PrefPrjSpawn);
}

// A burning patch has no shooter, so it makes no critical hits and carries no effects.
void ColBullet::SpawnOtherPrj(const engine::TemplateRef& patch) {
  // PrefPrjSpawn is needed for both kinds of patch, as it also stands in for an unset prefPrjRoll.
  if (!PrefPrjSpawn) return;
  constexpr float Reach = 100;
  // Where no ground lies within 100 units below, the patch is put at the bullet's own height.
  const engine::Vec2 place = battlefield::groundBelow(Position(), Reach).value_or(Position());
  // A damage of 200 with _percentDmgBurn at 0.05 gives the patch 10.
  const ProjectileInfor infor{.damage = engine::toInt(_percentDmgBurn * static_cast<float>(projectileInfor.damage))};
  const auto laid = battlefield::spawn(patch ? patch : PrefPrjSpawn, place);
  laid->setLocalScale({1, 1});
  laid->get<Projectile>()->Init({}, 0, layerTarget, infor, cbResult1);
}
