#include "gacha/pulls/GachaConfig.h"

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
