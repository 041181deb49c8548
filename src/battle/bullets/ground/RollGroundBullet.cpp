/*
 * Movement and hits come from ProjectileIgnoreGround; added here are a spinning picture and a way
 * to let go of the ground beyond the screen.
 */
#include "battle/bullets/ground/RollGroundBullet.h"

#include "battle/attacks/Battlefield.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Sprite.h"
#include "engine/physics/Collider.h"

DESCRIBE(RollGroundBullet, ProjectileIgnoreGround, isOffCol, isRotate, speedRotateBullet)

void RollGroundBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                            const ProjectileInfor& infor, HitCallback callback) {
  ProjectileIgnoreGround::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  if (!isRotate || !sprBullet) return;
  engine::Object& picture = sprBullet->object();
  // One round of the tween lasts the whole LifeTime: 20 turns are 7200 degrees. Incremental makes
  // a further round go on from the angle reached, with no jump back.
  engine::tween::rotate(picture, picture.localRotation() + speedRotateBullet * 360, LifeTime)
      .ease(engine::Easing::Linear)
      .forever(engine::Loops::Incremental);
}

void RollGroundBullet::Oncolision(engine::Collider& collider) {
  // Only a contact leads here, so leaving the screen alone doesn't switch the collider off.
  if (isOffCol && Col2D && battlefield::isOffScreen(Position().x)) Col2D->switchOn(false);
  ProjectileIgnoreGround::Oncolision(collider);
}
