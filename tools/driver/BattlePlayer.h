#pragma once

#include "engine/Handle.h"
#include "engine/Vector.h"

class BaseTank;

namespace engine {
class Collider;
}

// Plays a battle with simple sense, by the commands that the pad gives: drive on, stop before an enemy, aim, shoot, and
// use skills when they are ready. Ask it once a frame.
//
//   BattlePlayer player;
//   driver.runUntil([&] { return player.play(), isOver(); }, 200);
class BattlePlayer {
 public:
  void play();

 private:
  static engine::Ref<engine::Collider> nearestEnemy(const BaseTank& tank);
  static void drive(BaseTank& tank, float distance);
  static void aim(BaseTank& tank, engine::Vec2 target);
};
