/*
 * Gives a collider its shape from a list of points, which setPoints replaces as a whole.
 */
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A closed outline that doesn't cross itself.
class PolygonCollider final : public Collider {
  DESCRIBED(PolygonCollider)

  const std::vector<Vec2>& points() const { return points_; }
  void setPoints(std::vector<Vec2> points);

 private:
  void outline(Outline& outline) const override;

  std::vector<Vec2> points_;
};

}
