/*
 * Fights by itself or follows a script. While AutoControl is on, each physics step attacks and
 * then either moves or holds its ground. A scripted drive is a routine that repeats the drive
 * command step by step; it leaves AutoControl as it is, so a script that wants the tank to itself
 * has to clear it.
 */
#include "battle/control/BaseControllerIntroTut.h"

#include "battle/units/BaseTank.h"
#include "engine/physics/Collider.h"

DESCRIBE(BaseControllerIntroTut, AITank, AutoControl, valueStopAutoControl, Acceleration)

void BaseControllerIntroTut::Init(BaseCharacter& unit) {
  _baseTank = dynamic_cast<BaseTank*>(&unit);
  if (_baseTank) PlaceAimMarkers();
}

void BaseControllerIntroTut::FixUpdateController() {
  if (!_baseTank || !AutoControl) return;
  BaseTank& tank = *_baseTank;
  NormalAttack();
  // Lifts the freeze of the step before, so that the tank can move again as soon as no opponent is
  // in range.
  tank.UnFreezeMove();
  const bool holdsGround = tank.object().position().x >= valueStopAutoControl && Hit(tank.minRangeMove);
  holdsGround ? tank.FreezeMove() : AIMovement();
}

void BaseControllerIntroTut::Acceleration() {
  if (!std::exchange(isAccelerated, true)) _baseTank->Accelerate(3);
}

void BaseControllerIntroTut::MoveToTarget(engine::Vec2 target, bool isMoveLeft, std::function<void()> onDone) {
  _baseTank->UnFreezeMove();
  start(DriveTo(target.x, isMoveLeft, std::move(onDone)));
}

engine::Routine BaseControllerIntroTut::DriveTo(float x, bool isMoveLeft, std::function<void()> onDone) {
  const auto way = [this, x] { return x - _baseTank->object().position().x; };
  // The side is noted before the tank moves, so having passed x shows as a change of sign. From 10
  // to a target at 4 the way is -6, and the loop ends once it reaches 0. The direction has to lead
  // towards x, or the sign doesn't change.
  const bool liesRight = way() > 0;
  do {
    isMoveLeft ? _baseTank->MoveLeft() : _baseTank->MoveRight();
    co_await engine::NextStep();
  } while (liesRight ? way() >= 0 : way() < 0);
  _baseTank->FreezeMove();
  if (onDone) onDone();
}
