#pragma once

#include "records/DataResource.h"

struct ListRdReward {
  DESCRIBED(ListRdReward)
  std::vector<DataResourceRdAmount> rewards;
};

struct SlotMachineMatchesReward {
  DESCRIBED(SlotMachineMatchesReward)
  std::vector<int> matches;  // the pattern
  std::vector<DataResource> rewards;
};

// The small games: three chests, a ladder of cards, a slot machine, dice on a board, and a board of 16 cells.
struct MinigameConfig {
  DESCRIBED(MinigameConfig)
  std::int64_t openChestInterval = 0;                 // milliseconds
  std::vector<ListRdReward> minigameOpenChestReward;  // three at a time
  int minigameOpenChestOpenAtLevel = 0;
  std::int64_t drawCardInterval = 0;                 // milliseconds
  std::vector<ListRdReward> minigameDrawCardReward;  // by step
  int minigameDrawCardOpenAtLevel = 0;
  int slotMachineAdsSpinPerDay = 0;
  std::vector<SlotMachineMatchesReward> minigameSlotMachineReward;
  std::vector<float> matchRate;  // of three different ones, a pair, three of a kind
  std::vector<int> slot{0, 1, 2, 3, 4};
  int rollDiceAdsSpinPerDay = 0;
  std::vector<ListRdReward> minigameRollDiceReward;  // by tile
  std::vector<ListRdReward> minigameRollDiceCompleteRoundReward;
  std::vector<int> specialCompleteRoundReward;
  std::vector<int> ticketRequiredPerSpin;  // by cells taken
};
