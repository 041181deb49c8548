/*
 * Passes size and direction to Outline, which puts the capsule together from circles and a box;
 * both setters ask for a rebuild through shapeChanged.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/physics/Outline.h"

namespace engine {

void CapsuleCollider::describe(TypeBuilder<CapsuleCollider>& type) {
  type.base<Collider>();
  type.add<&CapsuleCollider::size_>("size");
  type.add<&CapsuleCollider::direction_>("direction");
  type.add<&CapsuleCollider::setSize>("setSize");
}
REGISTER_TYPE(CapsuleCollider)

void CapsuleCollider::setSize(Vec2 size) {
  size_ = size;
  shapeChanged();
}
void CapsuleCollider::setDirection(CapsuleDirection direction) {
  direction_ = direction;
  shapeChanged();
}

void CapsuleCollider::outline(Outline& outline) const {
  // Size {2, 1} lying flat becomes a straight part 1 long between circles of radius 0.5.
  outline.capsule(offset(), size_, direction_ == CapsuleDirection::Horizontal);
}

}
