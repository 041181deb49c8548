/*
 * The wall is set up entirely in Init: it is fixed in place, put on its side's shield layer, and
 * handed to tweens that grow it and fade it out. Nothing is done at each step.
 */
#include "battle/bullets/ground/Shield.h"

#include "engine/animation/Tween.h"
#include "engine/drawing/Sprite.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/Random.h"
#include "records/Const.h"

DESCRIBE(Shield, Projectile, scaleDuration, easeScale, startScale, minScale, maxScale)

void Shield::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                  HitCallback callback) {
  constexpr float FadeTime = 0.2f;
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  if (rbBullet) rbBullet->setKind(engine::BodyKind::Static);
  // The side is read from the targets: who aims at enemies belongs to the player.
  const bool isFriendly = targets.has(Const::Layer_Enemies);
  if (Col2D) Col2D->object().setLayer(isFriendly ? Const::Layer_ShieldPlayer : Const::Layer_ShieldEnemies);
  object().setLocalScale({startScale, startScale});
  engine::tween::scale(object(), engine::Random::shared().fraction(minScale, maxScale), scaleDuration).ease(easeScale);
  // The fade fills the last 0.2 seconds, so with a LifeTime of 5 it begins at 4.8. A shorter life
  // has no room for it.
  if (sprBullet && LifeTime > FadeTime) engine::tween::fade(*sprBullet, 0, FadeTime).delay(LifeTime - FadeTime);
}
