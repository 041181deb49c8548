#pragma once

#include "engine/physics/Collider.h"

namespace engine {

ENUM(CapsuleDirection, Horizontal, Vertical)

// A box with half circles at two ends. One that is shorter than wide is a circle.
class CapsuleCollider final : public Collider {
  DESCRIBED(CapsuleCollider)

  Vec2 size() const { return size_; }
  void setSize(Vec2 size);
  CapsuleDirection direction() const { return direction_; }
  void setDirection(CapsuleDirection direction);

 private:
  void outline(Outline& outline) const override;

  Vec2 size_{2, 1};
  CapsuleDirection direction_ = CapsuleDirection::Horizontal;
};

}
