/*
 * Builds a Box2D wheel joint: a sprung axle with a motor. New motor values go straight to a joint
 * that exists and are kept for make, which reads them when the next one is built.
 */
#include "engine/physics/WheelJoint.h"

#include "engine/physics/Simulation.h"

namespace engine {

void WheelJoint::describe(TypeBuilder<WheelJoint>& type) {
  type.base<Joint>();
  type.add<&WheelJoint::motorSpeed_>("motorSpeed");
  type.add<&WheelJoint::motorTorque_>("motorTorque");
  type.add<&WheelJoint::frequency_>("frequency");
  type.add<&WheelJoint::damping_>("damping");
}
REGISTER_TYPE(WheelJoint)

namespace {
// Torque grows with the square of length, and lengths shrink to a quarter, so 32 here becomes 2 in
// Box2D.
constexpr float TorqueToBox2d = 1 / (UnitsPerMeter * UnitsPerMeter);
}

b2Joint* WheelJoint::make(const Ends& ends) {
  auto def = jointBetween<b2WheelJointDef>(ends);
  // Up in the partner's own frame, so the suspension tilts with the vehicle.
  def.localAxisA = {0, 1};
  def.enableMotor = motorTorque_ > 0;
  def.motorSpeed = motorSpeed_ * DegreesToRadians;
  def.maxMotorTorque = motorTorque_ * TorqueToBox2d;
  // Measured by what it carries, so that a vehicle that gets heavier sits as high as before.
  const float mass = def.bodyA->GetMass() > 0 ? def.bodyA->GetMass() : def.bodyB->GetMass();
  // A frequency of 2 gives about 12.6 radians a second; with a mass of 3 the stiffness is then
  // about 474.
  const float swing = 2 * Pi * frequency_;
  def.stiffness = mass * swing * swing;
  def.damping = 2 * mass * damping_ * swing;
  return Simulation::now().world.CreateJoint(&def);
}

void WheelJoint::onDisabled() {
  if (alive()) moveToPartner();
  Joint::onDisabled();
}

void WheelJoint::setMotorSpeed(float speed) {
  motorSpeed_ = speed;
  if (box2d()) static_cast<b2WheelJoint*>(box2d())->SetMotorSpeed(speed * DegreesToRadians);
}

void WheelJoint::setMotorTorque(float torque) {
  motorTorque_ = torque;
  if (!box2d()) return;
  auto* const joint = static_cast<b2WheelJoint*>(box2d());
  joint->EnableMotor(torque > 0);
  joint->SetMaxMotorTorque(torque * TorqueToBox2d);
}

}
