#pragma once

#include "records/DataResource.h"
#include "records/enums/Equipment.h"
#include "records/enums/Units.h"

namespace engine {
class Random;
}

// The chances and prices of tank pulls, item pulls and blue-item pulls.
struct GachaConfig {
  DESCRIBED(GachaConfig)
  float baseGachaTankRate = 0;                // the chance of a hit
  float cummulativeGachaTankRatePerRoll = 0;  // added after each miss
  std::vector<float> tankRarityRate;          // among hits
  std::vector<int> fixedTankCardByRarityPerGacha;
  std::vector<DataResource> otherItemReward;  // of a miss
  std::vector<float> otherItemRate;
  std::vector<int> gachaTankMilestoneWeekly;  // pulls
  std::vector<DataResource> gachaTankMilestoneRewardWeekly;
  int freeGachaTankPerDay = 0;
  int freeAdsGachaTankPerDay = 0;
  int gachaCountToGetEpicTank = 0;  // pulls after which a purple tank is certain
  int gachaCountToGetLegendTank = 0;
  int gemGachaTankX10 = 0;
  int gemGachaTankX1 = 0;

  float baseGachaEquipmentRate = 0;
  float cummulativeGachaEquipmentRatePerRoll = 0;
  std::vector<float> equipmentRarity;
  std::vector<int> gachaEquipmentMilestoneWeekly;
  std::vector<DataResource> gachaEquipmentMilestoneRewardWeekly;
  int freeGachaItemPerDay = 0;
  int freeAdsGachaItemPerDay = 0;
  int gachaCountToGetEpicEquipment = 0;
  int gemGachaEquipmentX10 = 0;
  int gemGachaEquipmentX1 = 0;

  float baseGachaEquipmentBlueRate = 0;
  float cummulativeGachaEquipmentBlueRatePerRoll = 0;
  std::vector<float> equipmentBlueRarity;
  std::vector<int> gachaEquipmentBlueMilestoneWeekly;
  std::vector<DataResource> gachaEquipmentBlueMilestoneRewardWeekly;
  int freeGachaItemBluePerDay = 0;
  int freeAdsGachaItemBluePerDay = 0;
  int gachaCountToGetBlueEquipment = 0;
  int gemGachaEquipmentBlueX10 = 0;
  int gemGachaEquipmentBlueX1 = 0;

  // The cards that a tank hit gives, by rarity: those of the remote setting, if that is a list of numbers.
  std::vector<int> FixedTankCardByRarityPerGacha() const;

  // Rolls over the tables. One that is beyond all shares gives the first entry.
  ERarityUnit GetRandomTankRarity(engine::Random& luck) const;
  DataResource GetRandomOtherItem(engine::Random& luck) const;
  ERarity GetRandomEquipmentRarity(engine::Random& luck) const;
  ERarity GetRandomBlueEquipmentRarity(engine::Random& luck) const;
};
