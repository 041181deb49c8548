/*
 * Drives a tank through physics and keeps it within limits. Key presses add up in direction_,
 * which onStep turns into motor speed, force and torque, while onFrame rights a tilted tank and
 * caps its speed.
 */
#include "sandbox/SandboxDriver.h"

#include "engine/Time.h"

using namespace engine;

void SandboxDriver::describe(TypeBuilder<SandboxDriver>& type) {
  type.base<Component>();
  type.add<&SandboxDriver::motorSpeed_>("motorSpeed");
  type.add<&SandboxDriver::push>("push");
}
REGISTER_TYPE(SandboxDriver)

namespace {
constexpr float Push = 20;
constexpr float Lift = 50;
constexpr float TopSpeed = 20;
constexpr float Lean = 0.5f;        // of a rotation's z, so 60 degrees
constexpr float UprightAgain = 20;  // degrees
}

void SandboxDriver::onCreated() {
  body_ = object().get<Body>();
  wheels_ = object().allBelow<WheelJoint>();
}

void SandboxDriver::onStep() {
  const auto way = static_cast<float>(direction_);
  for (WheelJoint* wheel : wheels_) wheel->setMotorSpeed(-way * motorSpeed_);
  const Vec2 velocity = body_->velocity();
  // Without a direction the tank coasts to rest, losing 7.5 % of its sideways speed a step, 10 to
  // 9.25, while its fall goes on unchanged.
  if (direction_ == 0) body_->setVelocity({velocity.x * 0.925f, velocity.y});
  body_->addForce({way * Push, 0});
  body_->addTorque(Time::step() * Lift * way * Push);
}

void SandboxDriver::onFrame() {
  balance();
  const Vec2 velocity = body_->velocity();
  const float capped = std::clamp(velocity.x, -TopSpeed, TopSpeed);
  if (capped != velocity.x) body_->setVelocity({capped, velocity.y});
}

void SandboxDriver::balance() {
  const float z = quaternionZ(object().rotation());
  if (std::abs(z) < Lean) return;
  // Closes a twentieth of the gap to 20 degrees on the same side, so 70 becomes 67.5.
  object().setRotation(lerpAngle(object().rotation(), z > 0 ? UprightAgain : -UprightAgain, 0.05f));
}
