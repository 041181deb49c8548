#include "engine/physics/Physics.h"

#include "engine/physics/Simulation.h"
#include "engine/Time.h"
#include "engine/World.h"

namespace engine {

namespace {
struct Found {
  Collider* collider = nullptr;
  float distance = 0;

  bool operator<(const Found& o) const {
    if (distance != o.distance) return distance < o.distance;
    return collider->object().number() < o.collider->object().number();
  }
};

std::pmr::memory_resource& listMemory() {
  static std::pmr::unsynchronized_pool_resource pool;
  return pool;
}

// Calls `visit` with each shape near a box that the layers let through, and which part of a line it is.
template <class Visit>
void searchNear(const b2AABB& box, LayerMask layers, const Visit& visit) {
  struct Search {
    const b2BroadPhase& shapes;
    LayerMask layers;
    const Visit& visit;

    bool QueryCallback(int proxy) {
      const auto& shape = *static_cast<const b2FixtureProxy*>(shapes.GetUserData(proxy));
      if (!layers.has(layerOf(*shape.fixture))) return true;
      Collider& collider = *colliderOf(shape.fixture);
      if (collider.alive()) visit(collider, *shape.fixture, shape.childIndex);
      return true;
    }
  };
  Simulation& simulation = Simulation::now();
  simulation.catchUp();
  const b2BroadPhase& shapes = simulation.world.GetContactManager().m_broadPhase;
  Search search{shapes, layers, visit};
  shapes.Query(&search, box);
}

template <class Visit>
void searchCircle(Vec2 center, float radius, LayerMask layers, const Visit& visit) {
  const b2Vec2 middle = toBox2d(center), reach = toBox2d({radius, radius});
  const float most = reach.x;
  searchNear({middle - reach, middle + reach}, layers, [&](Collider& collider, const b2Fixture& fixture, int part) {
    const float distance = distanceTo(fixture, part, {&middle, 1}).distance;
    if (distance <= most) visit(Found{&collider, distance});
  });
}

template <class Visit>
void searchBox(Vec2 center, Vec2 size, float degrees, LayerMask layers, const Visit& visit) {
  const Vec2 right = Vec2{size.x / 2, 0}.turned(degrees), up = Vec2{0, size.y / 2}.turned(degrees);
  const b2Vec2 middle = toBox2d(center);
  const b2Vec2 corners[] = {toBox2d(center - right - up), toBox2d(center + right - up), toBox2d(center + right + up),
                            toBox2d(center - right + up)};
  const b2Vec2 reach = b2Max(b2Abs(corners[0] - middle), b2Abs(corners[1] - middle));
  searchNear({middle - reach, middle + reach}, layers, [&](Collider& collider, const b2Fixture& fixture, int part) {
    if (distanceTo(fixture, part, corners).distance > 0) return;
    visit(Found{&collider, distanceTo(fixture, part, {&middle, 1}).distance});
  });
}

// The nearest collider found; of equally near ones the oldest.
template <class Search>
Ref<Collider> first(const Search& search) {
  Found best;
  search([&best](const Found& found) {
    if (!best.collider || found < best) best = found;
  });
  return best.collider;
}
}

// A collider of several shapes counts once, by its nearest.
template <class Search>
Colliders Physics::all(const Search& search) {
  // Lists of one size use the same blocks again; each new size would ask the system for memory once.
  constexpr std::size_t Usual = 32;
  std::pmr::vector<Found> list(&listMemory());
  list.reserve(Usual);
  const std::uint32_t query = Simulation::now().nextQuery();
  search([&](const Found& found) {
    Collider& collider = *found.collider;
    if (std::exchange(collider.query_, query) != query) {
      collider.found_ = static_cast<std::uint32_t>(list.size());
      list.push_back(found);
    } else if (found < list[collider.found_]) {
      list[collider.found_] = found;
    }
  });
  std::sort(list.begin(), list.end());
  Colliders colliders(&listMemory());
  colliders.reserve(list.capacity());
  for (const Found& found : list) colliders.emplace_back(found.collider);
  return colliders;
}

Ref<Collider> Physics::firstInCircle(Vec2 center, float radius, LayerMask layers) {
  return first([&](const auto& visit) { searchCircle(center, radius, layers, visit); });
}
Colliders Physics::allInCircle(Vec2 center, float radius, LayerMask layers) {
  return all([&](const auto& visit) { searchCircle(center, radius, layers, visit); });
}
Ref<Collider> Physics::firstInBox(Vec2 center, Vec2 size, float degrees, LayerMask layers) {
  return first([&](const auto& visit) { searchBox(center, size, degrees, layers, visit); });
}
Colliders Physics::allInBox(Vec2 center, Vec2 size, float degrees, LayerMask layers) {
  return all([&](const auto& visit) { searchBox(center, size, degrees, layers, visit); });
}

namespace {
// Calls `visit` with each hit; it returns how much of the way is still of interest.
template <class Visit>
void searchRay(Vec2 from, Vec2 direction, LayerMask layers, float length, const Visit& visit) {
  struct Search {
    const b2BroadPhase& shapes;
    LayerMask layers;
    Vec2 from;
    Vec2 way;
    float length;
    const Visit& visit;

    float RayCastCallback(const b2RayCastInput& input, int proxy) {
      const auto& shape = *static_cast<const b2FixtureProxy*>(shapes.GetUserData(proxy));
      if (!layers.has(layerOf(*shape.fixture))) return input.maxFraction;
      Collider& collider = *colliderOf(shape.fixture);
      if (!collider.alive()) return input.maxFraction;
      if (shape.fixture->TestPoint(input.p1)) return visit(RayHit{&collider, from, -way, 0}) / length;
      b2RayCastOutput hit;
      if (!shape.fixture->RayCast(&hit, input, shape.childIndex)) return input.maxFraction;
      const float distance = hit.fraction * length;
      return visit(RayHit{&collider, from + way * distance, {hit.normal.x, hit.normal.y}, distance}) / length;
    }
  };
  constexpr float Farthest = 20000;  // beyond it a hit would lie beside the surface
  const Vec2 way = direction.normalized();
  if (way == Vec2{} || length <= 0) return;
  length = std::min(length, Farthest);
  // So far out that the way is lost in rounding, or at no number at all, Box2D would end the program.
  if (!((toBox2d(from + way * length) - toBox2d(from)).LengthSquared() > 0)) return;
  Simulation& simulation = Simulation::now();
  simulation.catchUp();
  const b2BroadPhase& shapes = simulation.world.GetContactManager().m_broadPhase;
  Search search{shapes, layers, from, way, length, visit};
  shapes.RayCast(&search, {toBox2d(from), toBox2d(from + way * length), 1});
}

bool nearer(const RayHit& a, const RayHit& b) {
  if (a.distance != b.distance) return a.distance < b.distance;
  return a.collider->object().number() < b.collider->object().number();
}
}

RayHit Physics::ray(Vec2 from, Vec2 direction, LayerMask layers, float length) {
  RayHit first;
  searchRay(from, direction, layers, length, [&first](const RayHit& hit) {
    if (!first || nearer(hit, first)) first = hit;
    // With a distance of 0 the search would end before an older collider at the same place is found.
    return std::max(first.distance, 1e-3f);
  });
  return first;
}

std::vector<RayHit> Physics::allOnRay(Vec2 from, Vec2 direction, LayerMask layers, float length) {
  std::vector<RayHit> hits;
  searchRay(from, direction, layers, length, [&](const RayHit& hit) {
    const auto same = [&hit](const RayHit& other) { return other.collider == hit.collider; };
    const auto known = std::find_if(hits.begin(), hits.end(), same);
    if (known == hits.end()) {
      hits.push_back(hit);
    } else if (nearer(hit, *known)) {
      *known = hit;
    }
    return std::min(length, 20000.0f);
  });
  std::sort(hits.begin(), hits.end(), nearer);
  return hits;
}

void Physics::ignore(Collider& a, Collider& b, bool ignored) {
  constexpr std::size_t Usual = 16;  // so that the list doesn't grow with each further part of the same thing
  std::erase(a.ignored_, &b);
  std::erase(b.ignored_, &a);
  a.ignored_.reserve(Usual);
  if (ignored) a.ignored_.push_back(&b);
  for (b2Fixture* fixture : a.fixtures_) fixture->Refilter();
}

void Physics::step() {
  World::startNew();  // what came during this step may be touched in it
  Simulation::now().step(Time::step());
}

}
