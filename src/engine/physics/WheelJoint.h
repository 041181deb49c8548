#pragma once

#include "engine/physics/Joint.h"

namespace engine {

// Stands on a wheel and hangs it under its partner: it springs up and down and turns freely or by its motor.
class WheelJoint final : public Joint {
  DESCRIBED(WheelJoint)

  // Degrees a second, counter-clockwise, whichever way the vehicle faces.
  float motorSpeed() const { return motorSpeed_; }
  void setMotorSpeed(float speed);
  // The most that the motor can do to reach its speed; 0 lets the wheel roll freely.
  float motorTorque() const { return motorTorque_; }
  void setMotorTorque(float torque);

  // The spring lets go, so that the wheel hangs as before when it is switched on again.
  void onDisabled() override;

 private:
  b2Joint* make(const Ends& ends) override;

  float motorSpeed_ = 0;
  float motorTorque_ = 0;
  // The suspension: how often a second its partner would swing on it alone, and which part of a swing is swallowed.
  float frequency_ = 2;
  float damping_ = 0.7f;
};

}
