#pragma once

#include "driver/Keys.h"
#include "engine/Describe.h"
#include "engine/Random.h"

// Holds: keeps "right" and "fire" down from start to end.
// Bursts: keeps "fire" down and drives in fits and starts.
// Raised: the same, after one tap on "up".
// Told: holds both as the first one does, but has read after a defeat when to raise the barrel.
ENUM(Clumsiness, Holds, Bursts, Raised, Told)

// Plays a battle on the keys as a beginner does: he never aims, never backs off, and uses nothing else unless a hint
// points at it. Ask him once a frame.
class ClumsyPlayer {
 public:
  explicit ClumsyPlayer(Clumsiness way, std::uint64_t seed = 1);

  void play();

 private:
  bool drives();

  Clumsiness way_;
  engine::Random chance_;  // his own, so that he doesn't change the luck of the battle
  Keys keys_;
  bool driving_ = false;
  double nextChange_ = 0;
  int tapFrames_;
};
