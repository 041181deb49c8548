/*
 * Registers the fields of GachaConfig by name and chooses the list of tank cards by rarity, where
 * a usable list from ConfigStats goes before the one in the config.
 */
#include "gacha/pulls/GachaConfig.h"

#include <nlohmann/json.hpp>

#include "data/ConfigStats.h"

DESCRIBE(GachaConfig, void, baseGachaTankRate, cummulativeGachaTankRatePerRoll, tankRarityRate,
         fixedTankCardByRarityPerGacha, otherItemReward, otherItemRate, gachaTankMilestoneWeekly,
         gachaTankMilestoneRewardWeekly, freeGachaTankPerDay, freeAdsGachaTankPerDay, gachaCountToGetEpicTank,
         gachaCountToGetLegendTank, gemGachaTankX10, gemGachaTankX1, baseGachaEquipmentRate,
         cummulativeGachaEquipmentRatePerRoll, equipmentRarity, gachaEquipmentMilestoneWeekly,
         gachaEquipmentMilestoneRewardWeekly, freeGachaItemPerDay, freeAdsGachaItemPerDay, gachaCountToGetEpicEquipment,
         gemGachaEquipmentX10, gemGachaEquipmentX1, baseGachaEquipmentBlueRate,
         cummulativeGachaEquipmentBlueRatePerRoll, equipmentBlueRarity, gachaEquipmentBlueMilestoneWeekly,
         gachaEquipmentBlueMilestoneRewardWeekly, freeGachaItemBluePerDay, freeAdsGachaItemBluePerDay,
         gachaCountToGetBlueEquipment, gemGachaEquipmentBlueX10, gemGachaEquipmentBlueX1)

std::vector<int> GachaConfig::FixedTankCardByRarityPerGacha() const {
  // With exceptions turned off, malformed text yields a discarded value, which is not an array and
  // so leads to the config's list.
  const auto remote = engine::Json::parse(ConfigStats::cfTankCardPerGacha(), nullptr, false);
  // An empty array has to be refused by itself, since all_of is true for it. The list is taken
  // whole or not at all: [10, 5] is used, while [10, 2.5] falls back.
  const bool isList =
      remote.is_array() && !remote.empty() && std::ranges::all_of(remote, &engine::Json::is_number_integer);
  return isList ? remote.get<std::vector<int>>() : fixedTankCardByRarityPerGacha;
}
