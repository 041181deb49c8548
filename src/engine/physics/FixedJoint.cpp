/*
 * Welds both bodies at the angle found when they were anchored, so joining doesn't turn them.
 */
#include "engine/physics/FixedJoint.h"

#include "engine/physics/Simulation.h"

namespace engine {

DESCRIBE(FixedJoint, Joint)

b2Joint* FixedJoint::make(const Ends& ends) {
  auto def = jointBetween<b2WeldJointDef>(ends);
  def.referenceAngle = ends.angle * DegreesToRadians;
  return Simulation::now().world.CreateJoint(&def);
}

}
