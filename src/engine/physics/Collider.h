#pragma once

#include <vector>

#include "engine/Object.h"

class b2Body;
class b2Fixture;

namespace engine {

class Body;
class Outline;

// A shape that touches others. It belongs to the nearest body at or above it; without any it stands still. Everything
// about it may change while it is alive: size, scale, layer, parent, switch. Scaled to nothing it touches nothing.
class Collider : public Component, private PlaceFollower {
  DESCRIBED(Collider)

  // A trigger tells of contacts and lets everything through.
  bool trigger() const { return trigger_; }
  void setTrigger(bool trigger);
  Vec2 offset() const { return offset_; }
  void setOffset(Vec2 offset);
  float friction() const { return friction_; }
  float bounce() const { return bounce_; }

  Ref<Body> body() const;
  int layer() const { return object().layer(); }
  // A place inside is its own closest point.
  Vec2 closestPoint(Vec2 worldPoint);

  void onEnabled() override;
  void onDisabled() override;

 protected:
  Collider() = default;
  ~Collider() override = default;

  // Draws the shape in the object's own coordinates.
  virtual void outline(Outline& outline) const = 0;
  void shapeChanged();

 private:
  friend class Body;
  friend class Outline;
  friend class Physics;
  friend class Simulation;

  void onPlaceChanged() override;
  void follow();
  void build(const Matrix& pose);
  void clear();
  bool ignores(const Collider& other) const;

  bool trigger_ = false;
  Vec2 offset_;
  float friction_ = 0.4f;
  float bounce_ = 0;

  std::vector<b2Fixture*> fixtures_;
  std::vector<Ref<Collider>> ignored_;
  Body* body_ = nullptr;
  b2Body* holder_ = nullptr;    // the body's, or its own where it stands still
  Matrix pose_;                 // from the object's coordinates to the holder's
  std::uint32_t presence_ = 0;  // a new number each time it is switched on
  int filteredLayer_ = 0;
  bool changed_ = false;
  bool reshaped_ = false;
  std::uint32_t query_ = 0;  // the last query that found it, and its place in that query's list
  std::uint32_t found_ = 0;
};

}
