#pragma once

#include "battle/control/BaseController.h"

// The controller of units that do nothing by themselves.
class AICharacter : public BaseController {
  DESCRIBED(AICharacter)
};

// The controller of the practice target, which only hangs there to be shot at.
class AITutEnemy : public BaseController {
  DESCRIBED(AITutEnemy)

  void Init(BaseCharacter& unit) override { _baseTank = &unit; }
  void FixUpdateController() override;

 private:
  engine::Ref<BaseCharacter> _baseTank;
};
