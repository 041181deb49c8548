#pragma once

#include <functional>

#include "battle/control/AITank.h"

// The brain of a tank that plays a part in a story. Left to itself it fights as any tank does, but without its special
// skill; a script can take it over and send it somewhere.
class BaseControllerIntroTut : public AITank {
  DESCRIBED(BaseControllerIntroTut)

  bool AutoControl = true;
  float valueStopAutoControl = 1000;  // from this x on it stands its ground before an opponent, instead of backing off

  void Init(BaseCharacter& unit) override;
  void UpdateController() override {}
  void FixUpdateController() override;

  void Acceleration();  // three times as fast, once
  // Drives backward or forward until it has passed the target's x.
  void MoveToTarget(engine::Vec2 target, bool isMoveLeft, std::function<void()> onDone);
  static bool IsCheckMoveLeft(bool targetLeft, bool dicMove, bool localScale) {
    return (dicMove != localScale) == targetLeft;
  }

 private:
  engine::Routine DriveTo(float x, bool isMoveLeft, std::function<void()> onDone);

  bool isAccelerated = false;
};
