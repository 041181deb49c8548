/*
 * Makes a Box2D revolute joint from the ends that Joint works out.
 */
#include "engine/physics/HingeJoint.h"

#include "engine/physics/Simulation.h"

namespace engine {

void HingeJoint::describe(TypeBuilder<HingeJoint>& type) {
  type.base<Joint>();
  type.add<&HingeJoint::limited_>("limited");
  type.add<&HingeJoint::lowest_>("lowest");
  type.add<&HingeJoint::highest_>("highest");
}
REGISTER_TYPE(HingeJoint)

b2Joint* HingeJoint::make(const Ends& ends) {
  auto def = jointBetween<b2RevoluteJointDef>(ends);
  def.referenceAngle = ends.angle * DegreesToRadians;
  def.enableLimit = limited_;
  // Mirrored angles count the other way, so the limits swap places and signs: 10 to 45 becomes -45
  // to -10, still lowest first.
  def.lowerAngle = (ends.mirrored ? -highest_ : lowest_) * DegreesToRadians;
  def.upperAngle = (ends.mirrored ? -lowest_ : highest_) * DegreesToRadians;
  return Simulation::now().world.CreateJoint(&def);
}

void HingeJoint::setLimited(bool limited) {
  limited_ = limited;
  // Box2D got the limit angles when the joint was made, so switching them needs no rebuild.
  if (box2d()) static_cast<b2RevoluteJoint*>(box2d())->EnableLimit(limited);
}

void HingeJoint::setLimits(float lowest, float highest) {
  lowest_ = std::min(lowest, highest);
  highest_ = std::max(lowest, highest);
  changed();
}

}
