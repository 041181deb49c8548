/*
 * Draws a unit pushed sideways and slanted after a hit, while its object keeps its place.
 * ThrowBack starts the swing, onFrame works out from the time since then how much is left, and
 * draw turns that into a matrix around the parts.
 */
#include "battle/effects/UnitGroup.h"

#include <numbers>

#include "engine/animation/Skeleton.h"
#include "engine/Time.h"

DESCRIBE(UnitGroup, engine::Group, give, lean, rocks, press)

// Its feet are pushed aside, and each part farther or less the higher it is.
void UnitGroup::draw(engine::Painter& painter) {
  constexpr float Middle = 2;  // units above the ground
  if (aside == 0 && shift == 0) return drawParts(painter);
  const engine::Vec2 feet = object().position() - engine::Vec2{0, Middle};
  const float slant = aside * lean, flat = std::abs(aside) * press;
  const engine::Matrix view = painter.view();
  // The last pair cancels what widening and slanting do at the feet: they move by exactly aside +
  // shift and keep their height.
  painter.setView(view * engine::Matrix{{1 + flat, 0},
                                        {slant, 1 - flat},
                                        {aside + shift - flat * feet.x - slant * feet.y, flat * feet.y}});
  drawParts(painter);
  painter.setView(view);
}

void UnitGroup::drawParts(engine::Painter& painter) {
  constexpr float Edge = 0.32f;  // units
  constexpr engine::Color Light{1, 0.96f, 0.86f, 0.65f};
  if (lit && lit->enabled()) lit->drawEdge(painter, Edge, Light);
  Group::draw(painter);
}

void UnitGroup::ThrowBack(float way) {
  aside = thrown = way * give;
  since = 0;
}

void UnitGroup::onFrame() {
  constexpr float Back = 9, Rocking = 4.5f, Least = 0.01f;  // times the rest of the way, a second
  if (thrown == 0) return;
  since += engine::Time::frame();
  const float rest = thrown * std::exp(-since * (rocks > 0 ? Rocking : Back));
  aside = rest * std::cos(since * rocks * 2 * std::numbers::pi_v<float>);
  // Tests rest and not aside, because the cosine also passes through zero in mid-swing.
  if (std::abs(rest) < Least) thrown = aside = 0;
}
