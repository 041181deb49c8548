#pragma once

#include "battle/control/BaseController.h"

class FighterPlane;

// Keeps a fighter plane on its way. Planes don't call their brain, so it keeps its own time.
class AIFighterPlane : public BaseController {
  DESCRIBED(AIFighterPlane)

  void Init(BaseCharacter& unit) override;
  void FixUpdateController() override;
  void onStep() override { FixUpdateController(); }

 private:
  engine::Ref<FighterPlane> baseCharacter;
};
