#pragma once

#include "data/modes/MinigameConfig.h"

namespace engine {
class Random;
}

// One visit to the three chests. What they hold is decided when the player opens one, and his is never the best.
class ThreeChests {
 public:
  static constexpr int Count = 3;

  // The sets of rewards take turns from visit to visit. Nothing when there aren't three.
  static std::optional<ThreeChests> Deal();

  void Open(engine::Random& luck, int chest);
  std::vector<DataResource> Content(int chest) const;
  std::vector<DataResource> AllContent() const;

 private:
  // By chest. They are the config's own, whose last drawn amounts rank them at the next visit.
  std::vector<ListRdReward*> _currentRewards;
};
