/*
 * Picks the template and colour of an item from its place on the tank and its rarity.
 */
#include "battle/effects/VFXSet.h"

DESCRIBE(VFXSet, void, SetName, gradient, color, SetType, VFXMainWeapon, VFXSubWeapon, VFXMotor, VFXBullet, VFXShield,
         VFXGear)

engine::TemplateRef VFXSet::GetRarityVFX(EItemPosition position, ERarity rarity) const {
  // The position is used as an index, so this order must match the values of EItemPosition.
  const std::array lists{&VFXMainWeapon, &VFXSubWeapon, &VFXMotor, &VFXBullet, &VFXShield, &VFXGear};
  const auto place = static_cast<std::size_t>(position);
  return place < lists.size() ? GetRarityVFX(*lists[place], rarity) : nullptr;
}

engine::TemplateRef VFXSet::GetRarityVFX(const Effects& listVFX, ERarity rarity) {
  return listVFX.empty() ? nullptr : listVFX[std::min(static_cast<std::size_t>(rarity), listVFX.size() - 1)];
}

engine::Color VFXSet::ColorOf(ERarity rarity) const {
  // With 5 main weapon templates, rarity 2 reads the gradient at 0.4; an empty list divides by 1.
  const auto steps = static_cast<float>(std::max<std::size_t>(1, VFXMainWeapon.size()));
  return gradient(static_cast<float>(rarity) / steps);
}
