#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

// One battle in a game of its own, from its start to its end.
struct Fight {
  struct Result {
    bool isOver = false;
    bool isWon = false;
    std::string reason;  // as the level reports it
    double seconds = 0;
    double health = 0;  // left, 0 to 1
    int enemies = 0;    // left
  };

  std::function<void()> start;  // fits the player out and starts the battle
  std::function<void()> play;   // once a frame
  std::uint64_t seed = 1;
  std::string pictures;  // a folder, to look at the battle afterwards: it gets a picture every other second

  Result run() const;
};

// Gives the current tank this level, and the evolution that goes with it.
void raiseTank(int level);
// The level of an eager player's tank when he comes to this level of the campaign.
int tankLevelAt(int level);

double median(std::vector<double> values);
// "9 of 10 won  52 s  80 % health left", with medians, and what was left in the battles that were lost.
std::string summary(const std::vector<Fight::Result>& results);
