/*
 * A mine watches a circle around itself and, once a unit of the other side enters, starts a short
 * fuse that ends in a single hit. Arm makes it ready, whether it is called by Init or at the start
 * of the level, and onStep then watches until activeMine is set.
 */
#include "battle/bullets/ground/Mine.h"

#include "battle/attacks/Battlefield.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Sprite.h"
#include "engine/physics/Physics.h"

DESCRIBE(Mine, Projectile, delayExplosion)

void Mine::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                HitCallback callback) {
  isAutoMove = false;
  Load(direction, bulletSpeed, targets, infor, std::move(callback));
  Arm();
}

// A mine that is part of the level is armed too, though nobody has thrown it.
void Mine::Arm() {
  // This can run more than once, and the last call counts: layerDetect is taken anew from the
  // present layerTarget.
  active = true;
  layerDetect =
      engine::LayerMask::of(layerTarget.has(Const::Layer_Player) ? Const::Layer_Player : Const::Layer_Enemies);
  if (rbBullet) rbBullet->setKind(engine::BodyKind::Static);
}

void Mine::onStep() {
  // activeMine keeps a unit that stays in the circle from lighting a second fuse.
  if (!active || activeMine || !engine::Physics::firstInCircle(Position(), explosionRadius, layerDetect)) return;
  activeMine = true;
  _cor.cancel();
  start(GoOff());
}

engine::Routine Mine::GoOff() {
  constexpr float FlashTime = 0.1f;
  if (sprBullet) engine::tween::color(*sprBullet, {1, 0, 0, 1}, FlashTime).ease(engine::Easing::Linear).forever();
  co_await engine::Seconds(delayExplosion);
  battlefield::shake(0.25f, 0.5f);
  // Targets are looked for only now, so a unit that has left in the meantime gets away.
  Colision();
}
