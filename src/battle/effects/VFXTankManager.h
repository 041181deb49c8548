#pragma once

#include "battle/effects/VFXSet.h"
#include "engine/Color.h"
#include "engine/Template.h"
#include "framework/Singleton.h"
#include "records/enums/Battle.h"
#include "records/enums/Units.h"

// The badge that is shown when a tank uses the skill of its faction.
struct VFXClass {
  DESCRIBED(VFXClass)
  EFactionUnit eFactionUnit = EFactionUnit::Neutral;
  engine::Color ColorClass;
  engine::TemplateRef PrefUIClass;
};

// The effects that tanks share, and how many particles a weak device is spared.
class VFXTankManager : public Singleton<VFXTankManager> {
  DESCRIBED(VFXTankManager)

  std::vector<VFXSet> VFXSets;
  VFXSet DefaultSet;  // for a tank without items
  std::vector<VFXClass> VFXClasses;

  const VFXSet* GetVFXSet(RES_type resType) const;  // nothing for a set of items without effects
  const VFXSet& GetDefaultVFXSet() const { return DefaultSet; }
  void ActiveUIClass(EFactionUnit faction, engine::Object& root) const;

  // Thins an effect and all below it for good.
  static void SetEmissionVFX(const engine::Object& effect, EQuality quality);
  // With `limit`, the result is at least 1.
  static float newValue(float value, EQuality quality, bool limit);
};
