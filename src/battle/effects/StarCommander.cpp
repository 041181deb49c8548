/*
 * Writes the stars as "3x" and picks the picture by colour; an index outside sprStars makes at()
 * throw.
 */
#include "battle/effects/StarCommander.h"

#include "engine/drawing/Sprite.h"
#include "engine/interface/Label.h"

DESCRIBE(StarCommander, engine::Component, txtStar, sprRenderStar, sprStars)

void StarCommander::SetTextStar(int star, int color) {
  txtStar->setText(std::to_string(star) + "x");
  sprRenderStar->setPicture(sprStars.at(static_cast<std::size_t>(color)));
}
