#pragma once

#include <string>
#include <utility>

#include "engine/Time.h"

// A tank body without driven wheels: it goes at a set pace and shows that by its animations. After each stop it rests
// for a moment, so that walking and standing don't flicker. An order only says where it wants to go, and is kept: at
// every step the walk follows the latest one as soon as it has rested.
template <class Tank>
class Striding : public Tank {
 public:
  std::string animIdle;
  std::string animMoveLeft;
  std::string animMoveRight;
  float minTimeIdle = 0.2f;  // seconds

  void StopMove() override {
    Tank::StopMove();
    lastTimeIdle = engine::Time::now();
  }
  void MotorMovement() override {}
  void RbMovement() override { this->KeepPace(Way()); }

  void onStep() override {
    Tank::onStep();
    const float way = Way();
    if (std::exchange(shownWay, way) != way) OnIdle();
  }
  // A stunned unit must be seen to reel.
  void OnIdle() override {
    if (this->isStun) return;
    this->PlayAnimation(shownWay > 0 ? animMoveRight : shownWay < 0 ? animMoveLeft : animIdle, true, 1, 0);
  }

 private:
  // 1 forward, -1 backward, 0 where it stands.
  float Way() const {
    const bool hasRested = engine::Time::now() - lastTimeIdle > minTimeIdle;
    return hasRested ? this->horizontalMove : 0;
  }

  double lastTimeIdle = 0;
  float shownWay = 0;
};
