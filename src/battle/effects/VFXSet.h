#pragma once

#include <string>
#include <vector>

#include "engine/animation/Gradient.h"
#include "engine/Template.h"
#include "records/enums/Equipment.h"
#include "records/enums/Resources.h"

// How the items of one set look on a tank. Each list has a template for each rarity; its last one serves the rest.
struct VFXSet {
  DESCRIBED(VFXSet)
  using Effects = std::vector<engine::TemplateRef>;

  std::string SetName;
  engine::Gradient gradient;  // of particles, from the lowest rarity to the highest
  engine::Color color;        // of sprites
  RES_type SetType = RES_type::Item_Dame;
  Effects VFXMainWeapon, VFXSubWeapon, VFXMotor, VFXBullet, VFXShield, VFXGear;

  // Nothing when the set has none for that place.
  engine::TemplateRef GetRarityVFX(EItemPosition position, ERarity rarity) const;
  static engine::TemplateRef GetRarityVFX(const Effects& listVFX, ERarity rarity);
  engine::Color ColorOf(ERarity rarity) const;
};
