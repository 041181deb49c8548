/*
 * Runs the plain flight and the leaping in the same step; the leaping waits until a touch fills
 * the target list.
 */
#include "battle/bullets/JumpNormalBullet.h"

#include "engine/physics/Body.h"

DESCRIBE(JumpNormalBullet, JumpBullet)

void JumpNormalBullet::onStep() {
  Projectile::onStep();
  JumpBullet::onStep();
}

void JumpNormalBullet::Oncolision(engine::Collider&) {
  // A static body no longer flies by itself, which leaves the movement to the leaps.
  if (FindingTarget() && rbBullet) rbBullet->setKind(engine::BodyKind::Static);
}
