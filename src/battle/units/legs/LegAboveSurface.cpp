#include "battle/units/legs/LegAboveSurface.h"

#include "battle/attacks/Battlefield.h"
#include "engine/physics/GroundCollider.h"

DESCRIBE(LegAboveSurface, engine::Component, offset2Surface, RootLeg, maxLegStretch, anglePlus, EdCol, PointEdge,
         AddEdgeCol)

using engine::Vec2;

void LegAboveSurface::Setup() {
  const Vec2 here = object().position(), lift{0, offset2Surface};
  Vec2 placed = Hit(here + Vec2{0, 2}) + lift;
  if (RootLeg->position().distance(placed) > maxLegStretch) placed = Hit(RootLeg->position() - Vec2{0, 2}) + lift;
  const Vec2 slope = (Hit(here - Vec2{2, 0}) - Hit(here + Vec2{2, 0})).normalized();
  object().setPosition(placed);
  object().setLocalRotation(slope.angle() + anglePlus);
  if (EdCol) callLater("AddEdgeCol", 0.5f);
}

Vec2 LegAboveSurface::Hit(Vec2 origin) const {
  constexpr float Reach = 100;
  return battlefield::groundBelow(origin, Reach).value_or(object().position());
}

// Lays an edge through the leg's points, of which the last is where it stands now. When the leg is put down again, the
// same edge moves.
void LegAboveSurface::AddEdgeCol() {
  if (PointEdge.empty()) return;
  PointEdge.back()->setPosition(object().position());
  std::vector<Vec2> points;
  for (const auto& corner : PointEdge) points.push_back(corner->localPosition());
  const auto edge = EdCol->get<engine::GroundCollider>();
  (edge ? *edge : EdCol->add<engine::GroundCollider>()).setPoints(std::move(points));
}
