#pragma once

#include "framework/Singleton.h"
#include "records/DataResource.h"
#include "records/enums/Progression.h"
#include "records/Stats.h"

// What one kind of booster does.
struct BoosterData {
  DESCRIBED(BoosterData)
  EBoostType boostType = EBoostType::BoostDmg;
  HiddenStatsList boostEffects;

  void Apply(Stats& stats, const Stats& baseStats) const;
  // For each effect the key of its text and the value in it, such as "20%".
  std::vector<std::pair<std::string, std::string>> BoosterDescriptons() const;
};

struct BoosterManagerExtension {
  static DataTypeResource DataTypeResourceFromBoostType(EBoostType type);
};

// Boosters help in one battle. Those chosen before it wait here until the tank's numbers are worked out.
class BoosterManager : public master::Singleton<BoosterManager> {
  DESCRIBED(BoosterManager)
 public:
  std::vector<BoosterData> boosterDatas;

  void AddBoostOneTime(const std::vector<EBoostType>& boosts);
  // Uses up all boosters that are waiting, the one chosen last first.
  void ApplyBoostOneTime(Stats& stats, const Stats& base);
  const BoosterData& GetBooster(EBoostType type) const;
  auto GetBoosterDescription(EBoostType type) const { return GetBooster(type).BoosterDescriptons(); }
  const auto& OneTimeBoosterDatas() const { return oneTimeBoosterDatas; }

 private:
  std::vector<const BoosterData*> oneTimeBoosterDatas;  // waiting
};
