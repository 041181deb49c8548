/*
 * Keeps a polygon's points and hands them, shifted by the collider's offset, to an Outline;
 * setPoints announces each new list through shapeChanged.
 */
#include "engine/physics/PolygonCollider.h"

#include "engine/physics/Outline.h"

namespace engine {

void PolygonCollider::describe(TypeBuilder<PolygonCollider>& type) {
  type.base<Collider>();
  type.add<&PolygonCollider::points_>("points");
}
REGISTER_TYPE(PolygonCollider)

void PolygonCollider::setPoints(std::vector<Vec2> points) {
  points_ = std::move(points);
  shapeChanged();
}

void PolygonCollider::outline(Outline& outline) const {
  // A copy, so that points_ itself stays without the offset.
  std::vector<Vec2> points = points_;
  for (Vec2& point : points) point += offset();
  outline.polygon(points);
}

}
