#pragma once

#include <limits>
#include <memory_resource>
#include <vector>

#include "engine/Layers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine {

struct RayHit {
  Ref<Collider> collider;
  Vec2 point;
  Vec2 normal;
  float distance = 0;

  explicit operator bool() const { return bool(collider); }
};

// The memory of these lists is used again, so that a search at every step costs none.
using Colliders = std::pmr::vector<Ref<Collider>>;

// What is where. Queries see everything that was made, moved, resized or switched so far, triggers too. What they find
// is ordered by distance from the start or the middle, then by age.
class Physics {
 public:
  static constexpr float Unbounded = std::numeric_limits<float>::infinity();

  // The length of the direction doesn't matter. A ray that starts inside a collider hits it there.
  static RayHit ray(Vec2 from, Vec2 direction, LayerMask layers, float length = Unbounded);
  static std::vector<RayHit> allOnRay(Vec2 from, Vec2 direction, LayerMask layers, float length = Unbounded);
  static Ref<Collider> firstInCircle(Vec2 center, float radius, LayerMask layers);
  static Colliders allInCircle(Vec2 center, float radius, LayerMask layers);
  static Ref<Collider> firstInBox(Vec2 center, Vec2 size, float degrees, LayerMask layers);
  static Colliders allInBox(Vec2 center, Vec2 size, float degrees, LayerMask layers);

  // Lets two colliders pass through each other, or meet again.
  static void ignore(Collider& a, Collider& b, bool ignored = true);

 private:
  friend class Engine;
  // Movement, then contacts.
  static void step();
  template <class Search>
  static Colliders all(const Search& search);
};

}
