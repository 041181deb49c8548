#pragma once

#include "engine/Object.h"

class b2Body;
class b2Joint;

namespace engine {

// Dynamic ones are moved by forces, kinematic ones only by their velocity, static ones by nothing. What isn't dynamic
// goes where its parent goes. Contacts need a dynamic one on at least one side.
ENUM(BodyKind, Dynamic, Kinematic, Static)

// Which movements of a dynamic body are held back.
struct Freeze {
  DESCRIBED(Freeze)
  bool x = false;
  bool y = false;
  bool rotation = false;

  static constexpr Freeze all() { return {true, true, true}; }
  constexpr bool operator==(const Freeze&) const = default;
};

// Hands an object over to physics. Setting the object's place moves it there at once. Units: world units, seconds,
// degrees (counter-clockwise).
class Body final : public Component, private PlaceFollower {
  DESCRIBED(Body)

  BodyKind kind() const { return kind_; }
  void setKind(BodyKind kind);
  // One that isn't simulated neither moves by itself nor touches anything, and no query finds its colliders.
  bool simulated() const { return simulated_; }
  void setSimulated(bool simulated);

  Vec2 velocity() const;
  void setVelocity(Vec2 velocity);
  float angularVelocity() const;
  void setAngularVelocity(float velocity);

  float gravityScale() const { return gravityScale_; }
  void setGravityScale(float scale);
  float mass() const { return mass_; }
  void setMass(float mass);
  Freeze frozen() const { return frozen_; }
  void setFrozen(Freeze frozen);

  // Work until the end of the next step.
  void addForce(Vec2 force);
  void addForceAt(Vec2 force, Vec2 worldPoint);
  void addTorque(float torque);
  // Works at once.
  void addImpulse(Vec2 impulse);

  // Goes there during the next step, touching what lies on the way.
  void moveTo(Vec2 place);

  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class Collider;
  friend class Joint;
  friend class Physics;
  friend class Simulation;

  void onPlaceChanged() override;
  void follow();
  void writeBack(float seconds);
  void weighLater();
  void weigh();
  void hold();
  void remakeJoints();
  void leave();
  // From the coordinates of an object at or below its own to those of Box2D's body, which has no scale.
  Matrix poseOf(const Object& below) const;

  BodyKind kind_ = BodyKind::Dynamic;
  bool simulated_ = true;
  Vec2 velocity_;  // kept here while the body isn't simulated
  float angularVelocity_ = 0;
  float gravityScale_ = 1;
  float mass_ = 1;
  Freeze frozen_;

  b2Body* box2d_ = nullptr;
  b2Joint* holding_ = nullptr;  // keeps frozen axes in place
  Vec2 scale_{1, 1};            // of the object, at the last look
  std::uint32_t writtenPlace_ = 0;
  int depth_ = 0;  // how many stand above its object
  bool changed_ = false;
  bool reweigh_ = false;
  bool way_ = false;  // moveTo is under way in this step; afterwards the body goes on with its velocity
};

}
