/*
 * Hands Outline the four corners of a rectangle centred on the offset, counter-clockwise; a new
 * size goes through shapeChanged so that the fixtures are built again.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/physics/Outline.h"

namespace engine {

void BoxCollider::describe(TypeBuilder<BoxCollider>& type) {
  type.base<Collider>();
  type.add<&BoxCollider::size_>("size");
  type.add<&BoxCollider::setSize>("setSize");
}
REGISTER_TYPE(BoxCollider)

void BoxCollider::setSize(Vec2 size) {
  size_ = size;
  shapeChanged();
}

void BoxCollider::outline(Outline& outline) const {
  // Size {2, 1} without offset spans {-1, -0.5} to {1, 0.5}.
  const Vec2 right{size_.x / 2, 0}, up{0, size_.y / 2};
  outline.polygon(
      std::array{offset() - right - up, offset() + right - up, offset() + right + up, offset() - right + up});
}

}
