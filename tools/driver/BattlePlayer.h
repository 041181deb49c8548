#pragma once

#include <vector>

#include "engine/Handle.h"
#include "engine/Vector.h"

class BaseCharacter;
class BaseTank;

// Plays a battle with simple sense, by the commands that the pad gives: drive on, stop before an enemy, aim, shoot, go
// nearer when no shot lands, and use skills and the drone when they are ready. It keeps the distance that suits its
// tank, holds what gains by it, and reacts as fast as a person does. Ask it once a frame.
//
//   BattlePlayer player;
//   driver.runUntil([&] { return player.play(), isOver(); }, 200);
class BattlePlayer {
 public:
  void play();

 private:
  void look(BaseTank& tank);
  void fire(BaseTank& tank) const;
  bool misses(BaseCharacter& enemy);
  engine::Ref<BaseCharacter> nearestEnemy(const BaseTank& tank) const;
  static void aim(BaseTank& tank, engine::Vec2 target);

  double lastLook_ = -1;
  bool firing_ = false;
  engine::Ref<BaseCharacter> enemy_;  // and when it was last seen to lose health
  int health_ = 0;
  double lastHit_ = 0;
  std::vector<engine::Ref<BaseCharacter>> passedBy_;  // too high for its gun, and not needed for the win
};
