/*
 * Adapts layers and freezing to a tank on legs. The leg colliders get the team's character layer
 * after the base has set its own, and both freezing and unfreezing drop any pending
 * horizontalMove.
 */
#include "battle/units/legs/BaseCharLeg.h"

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "records/Const.h"

DESCRIBE(BaseCharLeg, BaseTank, animIdle, animMoveLeft, animMoveRight, minTimeIdle, collider2ds)

void BaseCharLeg::SetAllLayer(ETeam team) {
  BaseTank::SetAllLayer(team);
  for (const auto& leg : collider2ds) leg->object().setLayer(Const::GetLayerCharacter(team));
}

void BaseCharLeg::FreezeMove() {
  horizontalMove = 0;
  // A static body doesn't move, so it is given no velocity.
  if (RbBody->kind() != engine::BodyKind::Static) RbBody->setVelocity({});
}

void BaseCharLeg::UnFreezeMove() {
  horizontalMove = 0;
  RbBody->setFrozen({.rotation = true});
  object().setRotation(0);
}
