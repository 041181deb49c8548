#include "engine/physics/FixedJoint.h"

#include "engine/physics/Simulation.h"

namespace engine {

DESCRIBE(FixedJoint, Joint)

b2Joint* FixedJoint::make(const Ends& ends) {
  b2WeldJointDef def;
  def.bodyA = ends.partner;
  def.bodyB = ends.own;
  def.localAnchorA = toBox2d(ends.partnerAnchor);
  def.localAnchorB = toBox2d(ends.anchor);
  def.referenceAngle = ends.angle * DegreesToRadians;
  return Simulation::now().world.CreateJoint(&def);
}

}
