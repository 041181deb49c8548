#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A rectangle that touches and is touched.
class BoxCollider final : public Collider {
  DESCRIBED(BoxCollider)

  Vec2 size() const { return size_; }
  void setSize(Vec2 size);

 private:
  void outline(Outline& outline) const override;

  Vec2 size_{1, 1};
};

}
