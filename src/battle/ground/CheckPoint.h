#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Particles;
}

// A place after which there is no way back.
class CheckPoint : public engine::Component {
  DESCRIBED(CheckPoint)

  engine::Ref<engine::Object> LimitBack;  // the barrier, hidden until the player has passed

  virtual void ActiveLimitBack();
};

// A bridge that breaks behind the player, plank by plank from the far end.
class NormalBridge : public CheckPoint {
  DESCRIBED(NormalBridge)

  float timeDelay = 0.25f;  // seconds between two planks
  std::vector<engine::Ref<engine::Object>> ListNote;
  std::vector<engine::Ref<engine::Particles>> VFX_Break;  // one for each plank
  std::vector<int> impact;                                // impact sounds

  void ActiveLimitBack() override;
  void BreakBridge();

 private:
  engine::Routine BreakPlanks();
};
