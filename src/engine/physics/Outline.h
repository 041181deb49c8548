#pragma once

#include <span>

#include "engine/Vector.h"

class b2Shape;

namespace engine {

class Collider;

// Takes a collider's shape, in its object's coordinates, to Box2D. What is too thin to touch anything is left out.
class Outline {
 public:
  Outline(Collider& collider, const Matrix& pose) : collider_(collider), pose_(pose) {}

  void circle(Vec2 center, float radius);
  void capsule(Vec2 center, Vec2 size, bool horizontal);
  void polygon(std::span<const Vec2> points);
  void line(std::span<const Vec2> points);

 private:
  void convex(std::span<const Vec2> points);
  void add(const b2Shape& shape);

  Collider& collider_;
  Matrix pose_;
};

}
