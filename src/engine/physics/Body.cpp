/*
 * Keeps an object and its Box2D body in step both ways. Moves from outside reach onPlaceChanged,
 * which queues the body with the Simulation, and follow then passes them to Box2D; writeBack
 * carries a step's result out to the object. writtenPlace_ holds the place version both sides
 * agree on. box2d_ exists from onEnabled until leave, and without it setters just store their
 * values for the next onEnabled.
 */
#include "engine/physics/Body.h"

#include "engine/physics/Joint.h"
#include "engine/physics/Simulation.h"
#include "engine/Time.h"

namespace engine {

DESCRIBE(Freeze, void, x, y, rotation)

void Body::describe(TypeBuilder<Body>& type) {
  type.base<Component>();
  type.add<&Body::kind_>("kind");
  type.add<&Body::simulated_>("simulated");
  type.add<&Body::gravityScale_>("gravityScale");
  type.add<&Body::mass_>("mass");
  type.add<&Body::frozen_>("frozen");
  type.add<&Body::setKind>("setKind");
  type.add<&Body::setSimulated>("setSimulated");
  type.add<&Body::setVelocity>("setVelocity");
  type.add<&Body::setGravityScale>("setGravityScale");
}
REGISTER_TYPE(Body)

namespace {
int depthOf(const Object& object) {
  int depth = 0;
  for (const Object* above = object.parent(); above; above = above->parent()) ++depth;
  return depth;
}

b2BodyType typeOf(BodyKind kind) {
  return kind == BodyKind::Dynamic ? b2_dynamicBody : kind == BodyKind::Kinematic ? b2_kinematicBody : b2_staticBody;
}
}

void Body::onEnabled() {
  b2BodyDef def;
  def.type = typeOf(kind_);
  def.position = toBox2d(object().position());
  def.angle = object().rotation() * DegreesToRadians;
  def.linearVelocity = toBox2d(velocity_);
  def.angularVelocity = angularVelocity_ * DegreesToRadians;
  def.gravityScale = gravityScale_;
  def.enabled = simulated_;
  def.fixedRotation = frozen_.rotation;
  // Leads from the Box2D body back to this one.
  def.userData.pointer = reinterpret_cast<std::uintptr_t>(this);
  box2d_ = Simulation::now().world.CreateBody(&def);
  scale_ = object().worldScale();
  depth_ = depthOf(object());
  writtenPlace_ = object().placeVersion();
  Simulation::now().join(*this);
  object().addFollower(*this);
  object().placeChanged();  // colliders below belong to this body now
  weighLater();
}

void Body::onDisabled() {
  object().removeFollower(*this);
  leave();
}

void Body::leave() {
  // follow() may already have left for a body that is no longer alive, so a second call does
  // nothing.
  if (!box2d_) return;
  object().placeChanged();
  Simulation::now().leave(*this);
  changed_ = reweigh_ = false;
  Simulation::now().world.DestroyBody(std::exchange(box2d_, nullptr));
  // Box2D destroys a body's joints along with it, so the pointer is only forgotten here.
  holding_ = nullptr;
  velocity_ = {};
  angularVelocity_ = 0;
}

void Body::onPlaceChanged() {
  // One entry in the queue is enough, however often the object moves before follow() runs.
  if (changed_ || !box2d_) return;
  if (Simulation::now().writingBack() && kind_ == BodyKind::Dynamic && simulated_) return;  // Box2D has it there
  changed_ = true;
  Simulation::now().changed(*this);
}

// The object was moved by something else than physics.
void Body::follow() {
  changed_ = false;
  if (!alive()) return leave();
  // The version is still the one written last, so Box2D already has this place.
  if (object().placeVersion() == writtenPlace_) return;
  writtenPlace_ = object().placeVersion();
  box2d_->SetTransform(toBox2d(object().position()), object().rotation() * DegreesToRadians);
  // The old joint is anchored where the body was and would pull it back.
  hold();
  if (const int depth = depthOf(object()); depth != depth_) {
    depth_ = depth;
    Simulation::now().depthChanged();
  }
  const Vec2 scale = object().worldScale();
  if (scale == scale_) return;
  scale_ = scale;
  remakeJoints();
}

void Body::writeBack(float seconds) {
  if (kind_ == BodyKind::Static || !simulated_) return;
  if (way_) {
    // moveTo's velocity lasts one step; then the one it saved returns.
    way_ = false;
    setVelocity(velocity_);
  }
  if (kind_ == BodyKind::Kinematic) {
    // The body also moves with its parent, so only its own part of the way is added.
    const Vec2 velocity = this->velocity();
    const float turn = angularVelocity();
    if (velocity != Vec2{}) object().setPosition(object().position() + velocity * seconds);
    if (turn != 0) object().setRotation(object().rotation() + turn * seconds);
    return;
  }
  object().setPlace(fromBox2d(box2d_->GetPosition()), box2d_->GetAngle() * RadiansToDegrees);
  // Marks this place as Box2D's own, so that follow() doesn't send it back.
  writtenPlace_ = object().placeVersion();
}

Matrix Body::poseOf(const Object& below) const {
  // A Box2D body has a position and an angle but no scale, so the object's scale has to go into
  // what hangs on it.
  const Matrix scaled{{scale_.x, 0}, {0, scale_.y}, {}};
  if (&below == &object()) return scaled;
  Matrix pose;
  // Climbs from the object below to this one, putting each step's matrix in front. This object's
  // scale comes last: a child at (10, 0) under a scale of (2, 1) lands at (20, 0).
  for (const Object* step = &below; step != &object(); step = step->parent()) {
    const Vec2 size = step->localScale();
    const float turn = step->localRotation();
    const Vec2 right = turn == 0 ? Vec2{1, 0} : Vec2{1, 0}.turned(turn);
    pose = Matrix{right * size.x, Vec2{-right.y, right.x} * size.y, step->localPosition()} * pose;
  }
  return scaled * pose;
}

void Body::setKind(BodyKind kind) {
  if (kind_ == kind) return;
  kind_ = kind;
  if (!box2d_) return;
  box2d_->SetType(typeOf(kind));
  // SetType makes Box2D work out the mass from the shapes again, so mass_ must be put back.
  weighLater();
}

void Body::setSimulated(bool simulated) {
  simulated_ = simulated;
  if (box2d_) box2d_->SetEnabled(simulated);
}

Vec2 Body::velocity() const {
  return box2d_ ? fromBox2d(box2d_->GetLinearVelocity()) : velocity_;
}
void Body::setVelocity(Vec2 velocity) {
  velocity_ = velocity;
  if (box2d_) box2d_->SetLinearVelocity(toBox2d(velocity));
}
float Body::angularVelocity() const {
  return box2d_ ? box2d_->GetAngularVelocity() * RadiansToDegrees : angularVelocity_;
}
void Body::setAngularVelocity(float velocity) {
  angularVelocity_ = velocity;
  if (box2d_) box2d_->SetAngularVelocity(velocity * DegreesToRadians);
}

void Body::setGravityScale(float scale) {
  gravityScale_ = scale;
  if (box2d_) box2d_->SetGravityScale(scale);
}

void Body::setMass(float mass) {
  mass_ = mass;
  weighLater();
}

void Body::setFrozen(Freeze frozen) {
  if (frozen_ == frozen) return;
  frozen_ = frozen;
  if (!box2d_) return;
  box2d_->SetFixedRotation(frozen.rotation);
  // SetFixedRotation also resets the mass, and weigh() ends in hold(), which applies the frozen
  // axes.
  weighLater();
}

void Body::weighLater() {
  // Gathers several changes into one weighing. Without a Box2D body there is nothing to weigh;
  // onEnabled asks again.
  if (reweigh_ || !box2d_) return;
  reweigh_ = true;
  Simulation::now().reweigh(*this);
}

// The colliders say how the mass lies, the body how much it is.
void Body::weigh() {
  reweigh_ = false;
  if (kind_ == BodyKind::Dynamic) {
    box2d_->ResetMassData();
    b2MassData data;
    box2d_->GetMassData(&data);
    constexpr float SmallestRadius = 0.5f / UnitsPerMeter;
    // Inertia over mass depends only on how the shapes lie, so it carries over to any mass: 6 at
    // mass 2 becomes 30 at mass 10. The smallest radius keeps tiny shapes from having almost no
    // resistance to turning.
    data.I = std::max(data.I / data.mass, SmallestRadius * SmallestRadius) * mass_;
    data.mass = mass_;
    box2d_->SetMassData(&data);
    remakeJoints();  // their springs are as stiff as the mass asks
  }
  // Comes after the weighing, because it anchors at the centre of mass, which may have shifted.
  hold();
}

// Box2D can only lock rotation. A frozen x is a wheel's suspension without a spring: it leaves the other axis and the
// rotation free.
void Body::hold() {
  b2World& world = Simulation::now().world;
  if (holding_) world.DestroyJoint(std::exchange(holding_, nullptr));
  if (kind_ != BodyKind::Dynamic || !(frozen_.x || frozen_.y)) return;
  const auto make = [&](auto def) {
    def.bodyA = Simulation::now().fixedPlace;
    def.bodyB = box2d_;
    // A world point serves as a local one here, which needs fixedPlace to stand unturned at the
    // origin.
    def.localAnchorA = box2d_->GetWorldCenter();
    def.localAnchorB = box2d_->GetLocalCenter();
    return def;
  };
  if (frozen_.x && frozen_.y) {
    // Pins the centre of mass on both axes, and the body can still turn around it.
    const auto def = make(b2RevoluteJointDef());
    holding_ = world.CreateJoint(&def);
  } else {
    auto def = make(b2WheelJointDef());
    def.localAxisA = frozen_.x ? b2Vec2{0, 1} : b2Vec2{1, 0};
    holding_ = world.CreateJoint(&def);
  }
}

void Body::remakeJoints() {
  for (b2JointEdge* edge = box2d_->GetJointList(); edge; edge = edge->next) {
    // The joint from hold() is in this list as well but carries no Joint, so it is passed over.
    // changed() must not destroy the joint at once, since the loop still reads its edge.
    if (Joint* joint = reinterpret_cast<Joint*>(edge->joint->GetUserData().pointer)) joint->changed();
  }
}

void Body::addForce(Vec2 force) {
  // The true wakes a sleeping body, which would otherwise ignore the force.
  if (box2d_) box2d_->ApplyForceToCenter(toBox2d(force), true);
}
void Body::addForceAt(Vec2 force, Vec2 worldPoint) {
  if (box2d_) box2d_->ApplyForce(toBox2d(force), toBox2d(worldPoint), true);
}
void Body::addTorque(float torque) {
  // A torque contains two lengths, that of the force and that of its arm, so it is divided by the
  // scale twice.
  if (box2d_) box2d_->ApplyTorque(torque / (UnitsPerMeter * UnitsPerMeter), true);
}
void Body::addImpulse(Vec2 impulse) {
  if (!box2d_) return;
  Simulation::now().catchUp();  // the mass may have changed
  box2d_->ApplyLinearImpulseToCenter(toBox2d(impulse), true);
}

void Body::moveTo(Vec2 place) {
  if (!box2d_) return object().setPosition(place);
  // Saves the velocity for writeBack to restore. A second call before the step must not save the
  // first call's velocity in its place.
  if (!way_) velocity_ = velocity();
  way_ = true;
  // Covers the way in exactly one step: 5 units in 0.02 seconds need 250 a second. setVelocity
  // would overwrite the saved velocity.
  box2d_->SetLinearVelocity(toBox2d((place - object().position()) / Time::step()));
}

}
