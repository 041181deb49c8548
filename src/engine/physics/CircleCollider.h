#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A circle that touches and is touched.
class CircleCollider final : public Collider {
  DESCRIBED(CircleCollider)

  float radius() const { return radius_; }
  void setRadius(float radius);

 private:
  void outline(Outline& outline) const override;

  float radius_ = 0.5f;
};

}
