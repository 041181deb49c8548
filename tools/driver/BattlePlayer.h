#pragma once

#include <deque>
#include <utility>
#include <vector>

#include "driver/Keys.h"
#include "engine/Handle.h"
#include "engine/Vector.h"

class BaseCharacter;
class BaseTank;

// Plays a battle with simple sense, by the commands that the pad gives: drive on until the gun reaches an enemy, aim,
// shoot, go nearer when no shot lands, step back from who comes close and out of the marks where something comes down,
// and use skills and the drone when they are ready. It keeps the distance that suits its tank, holds what gains by it,
// and reacts as fast as a person does. Ask it once a frame.
//
//   BattlePlayer player;
//   driver.runUntil([&] { return player.play(), isOver(); }, 200);
class BattlePlayer {
 public:
  struct Habits {
    bool drives = true;    // otherwise he fights from where he stands
    double aimsAfter = 0;  // seconds for which the same enemy must have stood up to him
    bool usesSpecial = true;
    bool flees = false;        // backs away from whom he can hit, firing
    double looksEvery = 0.25;  // seconds; as fast as a person reacts
    double lateBy = 0;         // seconds
  };
  Habits habits;

  // With keys he presses the pad itself, so he can do only what a player at a desk can.
  void play(Keys* keys = nullptr);

 private:
  struct Plan {
    int drive = 0, tilt = 0;  // 1 is right and up, -1 left and down
    bool fires = false, usesSpecial = false, usesHelpers = false;
  };

  Plan look(BaseTank& tank);
  Plan asUsual(Plan plan) const;
  void command(BaseTank& tank) const;
  void fire(BaseTank& tank) const;
  void press(BaseTank& tank, Keys& keys) const;
  bool misses(BaseCharacter& enemy);
  engine::Ref<BaseCharacter> nearestEnemy(const BaseTank& tank) const;
  static int outOfMarks(const BaseTank& tank, int drive);
  static int aim(BaseTank& tank, engine::Vec2 target);

  double lastLook_ = -1;
  std::deque<std::pair<double, Plan>> intended_;  // and when he gets around to it
  Plan plan_;
  engine::Ref<BaseCharacter> enemy_;  // and when he met it, and last saw it lose health
  int health_ = 0;
  double met_ = 0, lastHit_ = 0;
  std::vector<engine::Ref<BaseCharacter>> passedBy_;  // too high for its gun, and not needed for the win
};
