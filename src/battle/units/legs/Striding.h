#pragma once

#include <string>

#include "engine/Time.h"

// A tank body without driven wheels: it goes at a set pace and shows that by its animations. After each stop it takes
// no order for a moment, so that walking and standing don't flicker.
template <class Tank>
class Striding : public Tank {
 public:
  std::string animIdle;
  std::string animMoveLeft;
  std::string animMoveRight;
  float minTimeIdle = 0.2f;  // seconds

  void RbMovement() override { this->KeepPace(); }
  void MotorMovement() override {}

  void MoveLeft() override {
    if (!HasRested()) return;
    Tank::MoveLeft();
    Show(animMoveLeft);
  }
  void MoveRight() override {
    if (!HasRested()) return;
    Tank::MoveRight();
    Show(animMoveRight);
  }
  void StopMove() override {
    Tank::StopMove();
    OnIdle();
    lastTimeIdle = engine::Time::now();
  }
  void OnIdle() override {
    if (HasRested()) Show(animIdle);
  }

 private:
  bool HasRested() const { return engine::Time::now() - lastTimeIdle > minTimeIdle; }
  // Brains go on giving orders to a stunned unit, which must be seen to reel all the same.
  void Show(const std::string& animation) {
    if (!this->isStun) this->PlayAnimation(animation, true, 1, 0);
  }

  double lastTimeIdle = 0;
};
