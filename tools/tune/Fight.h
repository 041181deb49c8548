#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "driver/Driver.h"
#include "records/saved/DataSkillTree.h"
#include "records/saved/DataUnit.h"

// One battle in a game of its own, from its start to its end.
struct Fight {
  struct Result {
    bool isOver = false;
    bool isWon = false;
    std::string reason;  // as the level reports it
    double seconds = 0;
    double health = 0;  // left, 0 to 1
    int enemies = 0;    // left
    double beaten = 0;  // of the enemies, 0 to 1
  };

  std::function<void()> start;  // fits the player out and starts the battle
  std::function<void()> play;   // once a frame
  std::uint64_t seed = 1;
  std::string pictures;  // a folder, to look at the battle afterwards: it gets a picture every other second

  Result run() const;
};

// What the month's player has when he comes to a level of the campaign. `tune month 90 --keep 1` writes it down, and
// all other commands take it as their usual player's.
struct Outfit {
  DESCRIBED(Outfit)
  int level = 1;  // of the campaign
  DataUnit tank;
  std::vector<DataUnit> house;  // his other tanks of its faction, which help it
  DataSkillTree tree;
  int vip = 0;

  static Outfit ofNow();
  static Outfit at(int level);
  Outfit on(int tankId, int levelsBehind) const;  // another tank, with a house as strong
  void wear() const;
};
void keepOutfits(const std::vector<Outfit>& outfits);

// Begins in the evening after the one whose files `tune month --saves` kept in this folder, which is named after its
// day. `start.data` is an empty folder and gets a copy. Returns the day.
int goOnFrom(const std::filesystem::path& saved, Driver::Options& start);

// Gives the current tank this level, and the evolution that goes with it.
void raiseTank(int level);
int tankLevelAt(int level);  // of the usual player

double median(std::vector<double> values);
// "9 of 10 won  52 s  80 % health left", with medians, and what was left in the battles that were lost.
std::string summary(const std::vector<Fight::Result>& results);
