#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// An open line, written from left to right, that holds what comes from above. It has no inside.
class GroundCollider final : public Collider {
  DESCRIBED(GroundCollider)

  const std::vector<Vec2>& points() const { return points_; }
  void setPoints(std::vector<Vec2> points);

 private:
  void outline(Outline& outline) const override;

  std::vector<Vec2> points_;
};

}
