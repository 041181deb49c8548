#pragma once

#include "engine/Color.h"
#include "engine/Component.h"
#include "records/enums/Equipment.h"

// A place on a tank where the item of one slot shows.
class PointVFX : public engine::Component {
  DESCRIBED(PointVFX)

  EItemPosition VFXPos = EItemPosition::MainWeapon;

  // Of the particles and of the sprites, on it and below it.
  void InitColor(engine::Color colorVFX, engine::Color colorSpr);
};
