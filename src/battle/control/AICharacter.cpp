/*
 * Stops the practice target in each controller step while the game is not being played.
 */
#include "battle/control/AICharacter.h"

#include "battle/units/BaseCharacter.h"
#include "data/GameManager.h"

DESCRIBE(AICharacter, BaseController)
DESCRIBE(AITutEnemy, BaseController)

void AITutEnemy::FixUpdateController() {
  if (_baseTank && GameManager::Instance()->gameState != GameState::PLAYING) _baseTank->StopMove();
}
