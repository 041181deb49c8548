/*
 * Registers the counters of pulls, spins, small games and free rewards. The four records are
 * independent: none of them holds another.
 */
#include "records/saved/DataDraws.h"

// Free, weekly and total counts come in threes, for tanks, items and blue items, so a new kind of
// pull needs a field in each group. DataMinigame's SessionOpenChestCount is absent from its list
// below, and so starts at 0 in each new record.
DESCRIBE(DataGacha, void, cummulativeRateGachaTank, cummulativeRateGachaEquipment, cummulativeRateGachaBlueEquipment,
         freeAdsGachaTankUsed, freeAdsGachaItemUsed, freeAdsGachaItemBlueUsed, freeGachaTankUsed, freeGachaItemUsed,
         freeGachaItemBlueUsed, weeklyGachaTankCount, weeklyGachaItemCount, weeklyGachaItemBlueCount,
         totalGachaTankCount, totalGachaItemCount, totalGachaItemBlueCount, tankGachaCountToGetEpic,
         tankGachaCountToGetLegend, itemGachaCountToGetEpic, itemGachaCountToGetBlue, weeklyGachaTankMileStoneClaimed,
         weeklyGachaItemMileStoneClaimed, weeklyGachaItemBlueMileStoneClaimed)
DESCRIBE(DataSpin, void, listCountDailyAdsNormalPack, listIndexSpinnedInDay, dailyAdsWatched, spinRwProgress)
DESCRIBE(DataMinigame, void, openedChest, completedRoundMinigameRollDice, slotMachineAdsWatched, rollDiceAdsWatched,
         lastTimeOpenChest, lastTimeDrawCard, currentRollDiceIndex, showTutOpenChest, showTutDrawCard,
         lastTimePurchaseRollDicePack, lastTimePurchaseSlotMachinePack, showPromoRollDicePack, showPromoSlotMachinePack,
         buySlotMachinePack, buyRollDicePack, claimedMinigame12Slot, minigame12SlotDailyReceivedCount,
         minigame12SlotDailyReceived)
DESCRIBE(DataFreeReward, void, id, progress, remain)
