/*
 * Gives Outline the points as an open line, after shifting a copy of them by the offset; points_
 * stays as set, so rebuilding never adds the offset twice.
 */
#include "engine/physics/GroundCollider.h"

#include "engine/physics/Outline.h"

namespace engine {

void GroundCollider::describe(TypeBuilder<GroundCollider>& type) {
  type.base<Collider>();
  type.add<&GroundCollider::points_>("points");
}
REGISTER_TYPE(GroundCollider)

void GroundCollider::setPoints(std::vector<Vec2> points) {
  points_ = std::move(points);
  shapeChanged();
}

void GroundCollider::outline(Outline& outline) const {
  std::vector<Vec2> points = points_;
  for (Vec2& point : points) point += offset();
  outline.line(points);
}

}
