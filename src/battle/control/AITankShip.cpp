/*
 * Steers a boss ship with a tank's brain: in each physics step a living ship whose action time is
 * up moves first and then attacks, and outside the running battle it is stopped.
 */
#include "battle/control/AITankShip.h"

#include "battle/units/bosses/BossShip.h"
#include "data/GameManager.h"

DESCRIBE(AITankShip, AITank)

void AITankShip::Init(BaseCharacter& unit) {
  // For a unit of another kind the cast gives null, and each later step then returns at once.
  ship = dynamic_cast<BossShip*>(&unit);
  _baseTank = ship.get();
  if (ship) InitAITank();
}

void AITankShip::FixUpdateController() {
  if (!ship) return;
  if (GameManager::Instance()->gameState != GameState::PLAYING) return ship->StopMove();
  if (!ship->IsDeath && ship->actionTime <= 0) ProceedAITank();
}

void AITankShip::ProceedAITank() {
  AIMovement();
  AIAttack();
}

void AITankShip::AIMovement() {
  ship->AIMovement();
}

void AITankShip::Fire() {
  ship->AIAttack();
}
