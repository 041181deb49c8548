#pragma once

#include <functional>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "engine/Object.h"

namespace engine {
class Pointer;
}

// Presses the red dots, from home to where they lead. A dot promises something that can be done now, so at its end
// something of the player's must change, or a game begin.
class DotFollower {
 public:
  // `wait` lets the game run for so many seconds.
  DotFollower(std::mt19937_64& luck, std::function<void(double)> wait) : luck_(luck), wait_(std::move(wait)) {}

  // Picks one at random and goes on from dot to dot. Returns the way there if it ends nowhere.
  std::optional<std::string> Follow();
  static bool hasBegunGame();  // a battle, or the ladder of cards, which pays at its end

 private:
  struct Dot {
    engine::Ref<engine::Object> object;
    engine::Ref<engine::Pointer> control;
  };
  static std::vector<Dot> Lit();
  void Press(const engine::Object& control);
  void WatchAd();
  bool Changes(const std::function<void()>& deed);  // something of the player's
  bool CanFinish();
  void Choose();

  std::mt19937_64& luck_;
  std::function<void(double)> wait_;
};
