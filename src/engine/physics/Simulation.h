// How the engine's bodies and Box2D's are kept alike. Only the sources of this folder and the figures include it.
#pragma once

#include <box2d/b2_distance.h>
#include <box2d/box2d.h>

#include <span>
#include <vector>

#include "engine/Object.h"

namespace engine {

class Body;
class Collider;
class Joint;

// Box2D moves a body by at most 2 of its units a step, so ours are four times as long.
constexpr float UnitsPerMeter = 4;

inline b2Vec2 toBox2d(Vec2 v) {
  return {v.x / UnitsPerMeter, v.y / UnitsPerMeter};
}
inline Vec2 fromBox2d(b2Vec2 v) {
  return {v.x * UnitsPerMeter, v.y * UnitsPerMeter};
}

// The definition of a joint of any kind, with its two bodies and where it holds them.
template <class Definition>
Definition jointBetween(const auto& ends) {
  Definition def;
  def.bodyA = ends.partner;
  def.bodyB = ends.own;
  def.localAnchorA = toBox2d(ends.partnerAnchor);
  def.localAnchorB = toBox2d(ends.anchor);
  return def;
}

// The world of Box2D and what has changed since it was last looked at. Nothing of the game runs during a step: contacts
// are collected and told afterwards, so the game may change anything at any time.
class Simulation final : b2ContactFilter, b2ContactListener, b2DestructionListener {
 public:
  Simulation();
  static Simulation& now();

  b2World world{{0, -9.81f / UnitsPerMeter}};
  b2Body* fixedPlace;  // what a joint without a partner holds on to

  void join(Body& body);
  void leave(Body& body);
  void depthChanged() { sorted_ = false; }
  void changed(Body& body) { changedBodies_.push_back(&body); }
  void changed(Collider& collider) { changedColliders_.push_back(&collider); }
  void changed(Joint& joint) { changedJoints_.push_back(&joint); }
  void reweigh(Body& body) { unweighed_.push_back(&body); }
  void forget(const Collider& collider);
  void forget(const Joint& joint);
  std::uint32_t nextPresence() { return ++presences_; }
  std::uint32_t nextQuery() { return ++queries_; }

  // Brings everything that changed to Box2D.
  void catchUp();
  void step(float seconds);
  // While the objects are put where a step has moved their bodies.
  bool writingBack() const { return writingBack_; }

  // The nearest one at or above the object.
  static Body* bodyOf(const Object& object);

 private:
  // How many shapes of two colliders touch. An entry lives until the end of the next step, so that a collider that is
  // rebuilt or rolls from one shape to the next doesn't meet the other again.
  struct Touch {
    std::uint64_t pair;
    int shapes = 0;
    bool told = false;
    bool operator<(const Touch& o) const { return pair < o.pair; }
  };
  struct Meeting {
    Ref<Collider> a;
    Ref<Collider> b;
    Vec2 place;
    Vec2 normal;  // from b to a
  };

  bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;
  void BeginContact(b2Contact* contact) override;
  void EndContact(b2Contact* contact) override;
  void SayGoodbye(b2Joint* joint) override;
  void SayGoodbye(b2Fixture* fixture) override;
  Touch& touchOf(b2Contact* contact);
  void writeBack(float seconds);
  void tell();
  void tell(Collider& own, Collider& other, Vec2 place, Vec2 normal);

  std::vector<Body*> bodies_;  // those above come first
  bool sorted_ = true;
  bool writingBack_ = false;
  std::vector<Body*> changedBodies_;
  std::vector<Collider*> changedColliders_;
  std::vector<Joint*> changedJoints_;
  std::vector<Body*> unweighed_;
  std::vector<Touch> touches_;
  bool parted_ = false;
  std::vector<Meeting> meetings_;
  std::uint32_t presences_ = 0;
  std::uint32_t queries_ = 0;
};

inline Collider* colliderOf(b2Fixture* fixture) {
  return reinterpret_cast<Collider*>(fixture->GetUserData().pointer);
}

// Our own filter decides what touches, so Box2D's group index is free to hold the layer. That spares a search the way
// to each collider.
inline int layerOf(const b2Fixture& fixture) {
  return fixture.GetFilterData().groupIndex;
}
inline b2Filter filterFor(int layer) {
  b2Filter filter;
  filter.groupIndex = static_cast<int16>(layer);
  return filter;
}

// From one part of a shape (A) to points in the world that span something convex (B). Touching is 0.
b2DistanceOutput distanceTo(const b2Fixture& fixture, int part, std::span<const b2Vec2> points);

}
