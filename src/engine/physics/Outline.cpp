/*
 * Turns outlines in an object's coordinates into fixtures on the collider's holder. The shape
 * methods put points through pose_, convert them to Box2D's units and leave out what is too small
 * for it; add then creates the fixture and notes it in the collider. Polygons are first cut into
 * convex pieces that Box2D can take. The collider's holder_ and filteredLayer_ must be set
 * beforehand, as Collider::build does.
 */
#include "engine/physics/Outline.h"

#include <memory_resource>

#include "engine/physics/Collider.h"
#include "engine/physics/Simulation.h"

namespace engine {

namespace {
// Box2D merges corners that lie closer together, in its own units.
constexpr float Thinnest = b2_linearSlop;

// Positive for counter-clockwise corners, negative for clockwise ones. The square {0, 0}, {1, 0},
// {1, 1}, {0, 1} sums to 2, so its area is 1.
float areaOf(std::span<const Vec2> points) {
  float twice = 0;
  for (std::size_t i = 0; i < points.size(); ++i) twice += points[i].cross(points[(i + 1) % points.size()]);
  return twice / 2;
}

// Expects counter-clockwise corners, where a right turn gives a negative cross product. Corners on
// a straight line pass.
bool isConvex(std::span<const Vec2> points) {
  for (std::size_t i = 0; i < points.size(); ++i) {
    const Vec2 a = points[i], b = points[(i + 1) % points.size()], c = points[(i + 2) % points.size()];
    if ((b - a).cross(c - b) < 0) return false;
  }
  return true;
}

// The triangle must be counter-clockwise; points on its edges count as held.
bool holds(Vec2 a, Vec2 b, Vec2 c, Vec2 p) {
  return (b - a).cross(p - a) >= 0 && (c - b).cross(p - b) >= 0 && (a - c).cross(p - c) >= 0;
}
}

void Outline::add(const b2Shape& shape) {
  b2FixtureDef def;
  def.shape = &shape;
  def.friction = collider_.friction_;
  def.restitution = collider_.bounce_;
  def.isSensor = collider_.trigger_;
  // Triggers weigh next to nothing beside solid shapes; a body of triggers alone still has a middle.
  def.density = collider_.trigger_ ? 1e-5f : 1;
  // Leads from a fixture back to its collider.
  def.userData.pointer = reinterpret_cast<std::uintptr_t>(&collider_);
  def.filter = filterFor(collider_.filteredLayer_);
  collider_.fixtures_.push_back(collider_.holder_->CreateFixture(&def));
}

void Outline::circle(Vec2 center, float radius) {
  b2CircleShape shape;
  shape.m_p = toBox2d(pose_.point(center));
  shape.m_radius = radius * std::max(pose_.xAxis.length(), pose_.yAxis.length()) / UnitsPerMeter;
  if (shape.m_radius >= Thinnest) add(shape);
}

void Outline::capsule(Vec2 center, Vec2 size, bool horizontal) {
  const float width = size.x * pose_.xAxis.length(), height = size.y * pose_.yAxis.length();
  const float length = horizontal ? width : height, thickness = horizontal ? height : width;
  if (thickness <= 0 || length <= 0) return;
  const Vec2 along = (horizontal ? pose_.xAxis : pose_.yAxis).normalized();
  const Vec2 reach = along * std::max(0.0f, (length - thickness) / 2);
  const Vec2 side = Vec2{-along.y, along.x} * (thickness / 2);
  const Vec2 middle = pose_.point(center);

  // These points are already in the holder's coordinates, so pose_ must not be applied to them a
  // second time.
  Outline straight(collider_, {});
  straight.circle(middle + reach, thickness / 2);
  if (reach == Vec2{}) return;
  straight.circle(middle - reach, thickness / 2);
  straight.convex(
      std::array{middle + reach + side, middle - reach + side, middle - reach - side, middle + reach - side});
}

// Takes points in the holder's coordinates.
void Outline::convex(std::span<const Vec2> points) {
  // Room is fixed, so callers may pass at most b2_maxPolygonVertices points.
  std::array<b2Vec2, b2_maxPolygonVertices> corners;
  std::transform(points.begin(), points.end(), corners.begin(), toBox2d);
  float area = 0, longest = 0;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const b2Vec2 a = corners[i], b = corners[(i + 1) % points.size()];
    area += b2Cross(a, b) / 2;
    longest = std::max(longest, b2Distance(a, b));
  }
  // Area over longest edge measures thickness: a box of 2 by 0.5 has area 1 and gives 0.5. Testing
  // the edge first also avoids dividing by zero.
  if (longest < Thinnest || std::abs(area) / longest < Thinnest) return;
  b2PolygonShape shape;
  shape.Set(corners.data(), static_cast<int>(points.size()));
  add(shape);
}

void Outline::polygon(std::span<const Vec2> points) {
  // A box that grows is outlined anew at every step, and its corners fit in here.
  std::array<std::byte, 256> room;
  std::pmr::monotonic_buffer_resource memory(room.data(), room.size());
  std::pmr::vector<Vec2> left(&memory);
  for (const Vec2 point : points) left.push_back(pose_.point(point));
  if (left.size() < 3) return;
  // A mirroring pose reverses the order, and the tests below need it counter-clockwise.
  if (areaOf(left) < 0) std::reverse(left.begin(), left.end());
  // Cuts off one ear after the other until the rest is convex.
  while (left.size() > b2_maxPolygonVertices || !isConvex(left)) {
    const std::size_t count = left.size();
    std::size_t ear = 0;
    for (; ear < count; ++ear) {
      const Vec2 a = left[(ear + count - 1) % count], b = left[ear], c = left[(ear + 1) % count];
      // Corners in the same place as one of the ear's own don't count, or an outline that touches
      // itself there would block the cut.
      const auto inside = [&](Vec2 p) { return p != a && p != b && p != c && holds(a, b, c, p); };
      if ((b - a).cross(c - b) > 0 && std::none_of(left.begin(), left.end(), inside)) break;
    }
    if (ear == count) return;  // the outline crosses itself
    convex(std::array{left[(ear + count - 1) % count], left[ear], left[(ear + 1) % count]});
    // Each round takes one corner away, so the loop must end. A convex outline with one corner too
    // many loses a single ear.
    left.erase(left.begin() + static_cast<std::ptrdiff_t>(ear));
  }
  convex(left);
}

void Outline::line(std::span<const Vec2> points) {
  std::vector<b2Vec2> corners;
  for (const Vec2 point : points) {
    const b2Vec2 corner = toBox2d(pose_.point(point));
    // Compares with the last corner kept, not the last one read, because CreateChain asserts that
    // neighbours lie farther apart than this.
    if (corners.empty() || b2Distance(corner, corners.back()) > b2_linearSlop) corners.push_back(corner);
  }
  if (corners.size() < 2) return;
  // Box2D's lines hold on their right side; seen in a mirror, left is right.
  if (pose_.determinant() > 0) std::reverse(corners.begin(), corners.end());
  // Box2D wants a neighbour beyond each end. Carrying the end edges straight on gives {-1, 0} and
  // {2, 0} for a line from {0, 0} to {1, 0}.
  const b2Vec2 before = 2 * corners[0] - corners[1];
  const b2Vec2 after = 2 * corners.back() - corners[corners.size() - 2];
  b2ChainShape shape;
  shape.CreateChain(corners.data(), static_cast<int>(corners.size()), before, after);
  add(shape);
}

}
