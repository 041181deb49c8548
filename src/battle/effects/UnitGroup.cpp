#include "battle/effects/UnitGroup.h"

#include "engine/Time.h"

DESCRIBE(UnitGroup, engine::Group)

// Pushes the units aside, and farther the higher a part is, so that they lean as well.
void UnitGroup::draw(engine::Painter& painter) {
  constexpr float Lean = 0.2f, Middle = 2;  // units above the ground
  if (aside == 0 && shift == 0) return Group::draw(painter);
  const float slant = aside * Lean, ground = object().position().y - Middle;
  const engine::Matrix view = painter.view();
  painter.setView(view * engine::Matrix{{1, 0}, {slant, 1}, {aside + shift - slant * ground, 0}});
  Group::draw(painter);
  painter.setView(view);
}

void UnitGroup::onFrame() {
  constexpr float Back = 9, Least = 0.01f;  // times the rest of the way, a second
  aside -= aside * std::min(1.0f, Back * engine::Time::frame());
  if (std::abs(aside) < Least) aside = 0;
}
