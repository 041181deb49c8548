#pragma once

#include <vector>

#include "engine/Component.h"

// The end of a leg. Each time it is switched on, it is put on the ground below it and turned along the slope.
class LegAboveSurface : public engine::Component {
  DESCRIBED(LegAboveSurface)

  float offset2Surface = 1;             // its height above the ground
  engine::Ref<engine::Object> RootLeg;  // the hip
  float maxLegStretch = 0;              // where the ground is farther from the hip, it stands right below the hip
  float anglePlus = 90;                 // degrees, added to the slope
  engine::Ref<engine::Object> EdCol;    // may be missing; it gets an edge through these, and the last is the leg's end
  std::vector<engine::Ref<engine::Object>> PointEdge;

  void onEnabled() override { Setup(); }
  void Setup();
  void AddEdgeCol();

 private:
  engine::Vec2 Hit(engine::Vec2 origin) const;
};
