/*
 * Builds a Box2D distance joint from a length, a frequency and a damping. The setters only store
 * values and call changed; make reads them when a joint is built.
 */
#include "engine/physics/SpringJoint.h"

#include "engine/physics/Simulation.h"

namespace engine {

void SpringJoint::describe(TypeBuilder<SpringJoint>& type) {
  type.base<Joint>();
  type.add<&SpringJoint::distance_>("distance");
  type.add<&SpringJoint::frequency_>("frequency");
  type.add<&SpringJoint::damping_>("damping");
}
REGISTER_TYPE(SpringJoint)

b2Joint* SpringJoint::make(const Ends& ends) {
  auto def = jointBetween<b2DistanceJointDef>(ends);
  def.length = distance_ / UnitsPerMeter;
  // Turns frequency and damping into stiffness using the masses of both bodies, so these have to
  // be settled before.
  b2LinearStiffness(def.stiffness, def.damping, frequency_, damping_, def.bodyA, def.bodyB);
  return Simulation::now().world.CreateJoint(&def);
}

void SpringJoint::setDistance(float distance) {
  distance_ = distance;
  changed();
}

void SpringJoint::setSpring(float frequency, float damping) {
  frequency_ = frequency;
  damping_ = damping;
  changed();
}

}
