#pragma once

#include "records/KeyValue.h"

// The counters of everything that is drawn: tank and item pulls, the spin wheel, the small games, free rewards.

struct DataGacha {
  DESCRIBED(DataGacha)
  float cummulativeRateGachaTank = 0;
  float cummulativeRateGachaEquipment = 0;
  float cummulativeRateGachaBlueEquipment = 0;
  int freeAdsGachaTankUsed = 0;
  int freeAdsGachaItemUsed = 0;
  int freeAdsGachaItemBlueUsed = 0;
  int freeGachaTankUsed = 0;
  int freeGachaItemUsed = 0;
  int freeGachaItemBlueUsed = 0;
  int weeklyGachaTankCount = 0;
  int weeklyGachaItemCount = 0;
  int weeklyGachaItemBlueCount = 0;
  int totalGachaTankCount = 0;
  int totalGachaItemCount = 0;
  int totalGachaItemBlueCount = 0;
  int tankGachaCountToGetEpic = 0;
  int tankGachaCountToGetLegend = 0;
  int itemGachaCountToGetEpic = 0;
  int itemGachaCountToGetBlue = 0;
  int weeklyGachaTankMileStoneClaimed = 0;
  int weeklyGachaItemMileStoneClaimed = 0;
  int weeklyGachaItemBlueMileStoneClaimed = 0;
};

struct DataSpin {
  DESCRIBED(DataSpin)
  std::vector<KeyValue<int, std::uint8_t>> listCountDailyAdsNormalPack;  // by ticket offer: ads watched today
  std::vector<int> listIndexSpinnedInDay;
  int dailyAdsWatched = 0;  // those that have earned a ticket
  int spinRwProgress = 0;   // 0 to 3
};

struct DataMinigame {
  DESCRIBED(DataMinigame)
  bool openedChest = false;
  int completedRoundMinigameRollDice = 0;
  int slotMachineAdsWatched = 0;
  int rollDiceAdsWatched = 0;
  std::int64_t lastTimeOpenChest = 0;  // times in Unix ms
  std::int64_t lastTimeDrawCard = 0;
  int currentRollDiceIndex = 0;
  bool showTutOpenChest = false;
  bool showTutDrawCard = false;
  std::int64_t lastTimePurchaseRollDicePack = 0;
  std::int64_t lastTimePurchaseSlotMachinePack = 0;
  bool showPromoRollDicePack = false;
  bool showPromoSlotMachinePack = false;
  bool buySlotMachinePack = false;
  bool buyRollDicePack = false;
  std::vector<int> claimedMinigame12Slot;
  int minigame12SlotDailyReceivedCount = 0;
  bool minigame12SlotDailyReceived = false;

  int SessionOpenChestCount = 0;  // of this run, not saved
};

struct DataFreeReward {
  DESCRIBED(DataFreeReward)
  std::int16_t id = 0;
  int progress = 0;
  int remain = 0;
};
