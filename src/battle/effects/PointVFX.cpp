/*
 * Colours all sprites and particles of a slot's place at once, hidden ones too, so that they have
 * the right colour when they are shown later.
 */
#include "battle/effects/PointVFX.h"

#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"
#include "engine/Object.h"

DESCRIBE(PointVFX, engine::Component, VFXPos)

void PointVFX::InitColor(engine::Color colorVFX, engine::Color colorSpr) {
  for (auto* const sprite : object().allBelow<engine::Sprite>(engine::Inactive::Include)) sprite->setColor(colorSpr);
  for (auto* const effect : object().allBelow<engine::Particles>(engine::Inactive::Include)) effect->setColor(colorVFX);
}
