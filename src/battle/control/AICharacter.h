#pragma once

#include "battle/control/BaseController.h"

// For units that need no thoughts.
class AICharacter : public BaseController {
  DESCRIBED(AICharacter)
};

// Hangs there to be shot at.
class AITutEnemy : public BaseController {
  DESCRIBED(AITutEnemy)

  void Init(BaseCharacter& unit) override { _baseTank = &unit; }
  void FixUpdateController() override;

 private:
  engine::Ref<BaseCharacter> _baseTank;
};
