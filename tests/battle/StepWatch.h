#pragma once

#include "engine/World.h"

// Counts the physics steps that allocate although nothing begins in them. Made before all units, it has the first turn
// in a step and in what follows.
class StepWatch : public engine::Component {
  DESCRIBED(StepWatch)

  int steps = 0, quietSteps = 0, greedySteps = 0;

  void onStep() override;
  void onFrame() override;

 private:
  std::uint64_t census = 0;
  bool isQuiet = false;
  std::size_t before = 0;
};
