#pragma once

#include <cstdint>
#include <vector>

// Plays a lane battle of the commander mode in the simplest way: a card whenever it can.
class LanePlayer {
 public:
  // The player owns these tanks at this level, and they are his formation.
  static void field(const std::vector<std::int16_t>& tanks, int level);

  // Once a frame. It takes the cards in turn, and passes over one that can't be played.
  void play();

 private:
  std::size_t next = 0;
};
