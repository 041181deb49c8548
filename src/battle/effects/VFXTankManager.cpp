/*
 * Looks up effect sets and faction badges, and thins particle effects according to quality.
 * SetEmissionVFX walks all particles below an effect and passes rates and bursts through newValue,
 * which divides by the factor for the quality. Amounts given as curves stay as they are.
 */
#include "battle/effects/VFXTankManager.h"

#include "engine/At.h"
#include "engine/drawing/Particles.h"
#include "widgets/UIClass.h"

DESCRIBE(VFXClass, void, eFactionUnit, ColorClass, PrefUIClass)
DESCRIBE(VFXTankManager, engine::Component, VFXSets, DefaultSet, VFXClasses)

using engine::Amount;

namespace {

constexpr std::array<float, 4> multi{8, 4, 2, 1};  // by quality

float thinned(float value, EQuality quality, bool limit) {
  // The fraction is dropped before the division, so a rate of 0.8 becomes 0.
  return VFXTankManager::newValue(std::trunc(value), quality, limit);
}

void thinRate(Amount& rate, EQuality quality) {
  // A range of rates becomes one number, made from its upper end.
  if (!rate.isCurve()) rate = thinned(rate.high, quality, false);
}

void thinCount(Amount& count, EQuality quality) {
  if (count.isOneNumber()) {
    // A single count keeps at least one particle: 3 divided by 8 gives 0.375, which is raised to
    // 1. A count of 0 stays 0.
    count = thinned(count.low, quality, true);
  } else if (!count.isCurve()) {
    // A range may fall to nothing: 3 to 20 divided by 4 becomes 0 to 5.
    count = {std::trunc(thinned(count.low, quality, false)), std::trunc(thinned(count.high, quality, false))};
  }
}

}

float VFXTankManager::newValue(float value, EQuality quality, bool limit) {
  if (value == 0) return 0;
  const float thin = value / multi.at(static_cast<std::size_t>(quality));
  return limit ? std::max(1.0f, thin) : thin;
}

void VFXTankManager::SetEmissionVFX(const engine::Object& effect, EQuality quality) {
  if (quality == EQuality::Hight) return;
  // The amounts are overwritten in place, so a second call on the same effect would divide them
  // again.
  for (engine::Particles* const particles : effect.allBelow<engine::Particles>(engine::Inactive::Include)) {
    if (!particles->emits) continue;
    thinRate(particles->overTime, quality);
    thinRate(particles->overDistance, quality);
    for (engine::Burst& burst : particles->bursts) thinCount(burst.count, quality);
  }
}

const VFXSet* VFXTankManager::GetVFXSet(RES_type resType) const {
  return engine::findBy(VFXSets, resType, &VFXSet::SetType);
}

void VFXTankManager::ActiveUIClass(EFactionUnit faction, engine::Object& root) const {
  const auto found = std::ranges::find(VFXClasses, faction, &VFXClass::eFactionUnit);
  if (found == VFXClasses.end()) return;
  const auto badge = engine::instantiate<UIClass>(found->PrefUIClass, &root);
  badge->object().moveToStart();  // behind the controls
  badge->InitClass(found->ColorClass);
}
