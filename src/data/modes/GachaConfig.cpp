/*
 * Turns the configured pull tables into results. Each roll gives a table of shares to Odds::Pick
 * and uses the index that comes back either as a rarity or as a place in the reward list. The card
 * amounts are the exception: they involve no luck, and a valid remote list replaces the configured
 * one. No method changes the config, and the caller brings the random source.
 */
#include "data/modes/GachaConfig.h"

#include <nlohmann/json.hpp>

#include "data/ConfigStats.h"
#include "data/Odds.h"
#include "records/Clamped.h"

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
  const auto remote = engine::jsonOrNull(ConfigStats::cfTankCardPerGacha());
  const auto isAmount = [](const engine::Json& cards) {
    // Negative numbers, fractions and text fail the first test. The value is read as 64 bits
    // before the range check, so 3000000000 is rejected instead of being cut down to an int.
    return cards.is_number_unsigned() && std::in_range<int>(cards.get<std::uint64_t>());
  };
  // The test for an empty list is needed because all_of is true for one. A single bad entry
  // rejects the whole list: [10, 5, -1] gives the configured amounts.
  const bool isList = remote.is_array() && !remote.empty() && std::ranges::all_of(remote, isAmount);
  return isList ? remote.get<std::vector<int>>() : fixedTankCardByRarityPerGacha;
}

ERarityUnit GachaConfig::GetRandomTankRarity(engine::Random& luck) const {
  // The index becomes the rarity, so the order of the table must follow the values of ERarityUnit.
  return static_cast<ERarityUnit>(Odds::Pick(luck, tankRarityRate).value_or(0));
}

DataResource GachaConfig::GetRandomOtherItem(engine::Random& luck) const {
  // otherItemRate and otherItemReward run in parallel: the index drawn from the first selects the
  // entry of the second.
  const int picked = Odds::Pick(luck, otherItemRate).value_or(0);
  return Clamped(otherItemReward, picked);
}

ERarity GachaConfig::GetRandomEquipmentRarity(engine::Random& luck) const {
  return static_cast<ERarity>(Odds::Pick(luck, equipmentRarity).value_or(0));
}

ERarity GachaConfig::GetRandomBlueEquipmentRarity(engine::Random& luck) const {
  return static_cast<ERarity>(Odds::Pick(luck, equipmentBlueRarity).value_or(0));
}
