/*
 * Gives Outline one circle about the offset. Under uneven scale the longer axis decides: radius
 * 0.5 scaled by {2, 1} becomes 1.
 */
#include "engine/physics/CircleCollider.h"

#include "engine/physics/Outline.h"

namespace engine {

void CircleCollider::describe(TypeBuilder<CircleCollider>& type) {
  type.base<Collider>();
  type.add<&CircleCollider::radius_>("radius");
  type.add<&CircleCollider::setRadius>("setRadius");
}
REGISTER_TYPE(CircleCollider)

void CircleCollider::setRadius(float radius) {
  radius_ = radius;
  shapeChanged();
}

void CircleCollider::outline(Outline& outline) const {
  outline.circle(offset(), radius_);
}

}
