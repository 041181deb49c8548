#pragma once

#include "engine/physics/Body.h"
#include "engine/physics/WheelJoint.h"

// Drives a bare tank by the rules of the game's units: a push, a little lift at the front, driven wheels, a cap on
// speed and a hand that keeps it from tipping over.
class SandboxDriver final : public engine::Component {
  DESCRIBED(SandboxDriver)

  void drive(int direction) { direction_ = direction; }  // -1 left, 0 not at all, 1 right
  void push(int way) { direction_ += way; }              // by a key: one way when it goes down, back when it comes up

  void onCreated() override;
  void onStep() override;
  void onFrame() override;

 private:
  void balance();

  float motorSpeed_ = 100;  // degrees a second
  engine::Ref<engine::Body> body_;
  std::vector<engine::WheelJoint*> wheels_;
  int direction_ = 0;
};
