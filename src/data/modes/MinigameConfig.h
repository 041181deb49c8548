#pragma once

#include <array>

#include "engine/animation/Curve.h"
#include "records/DataResource.h"

namespace engine {
class Random;
}

struct ListRdReward {
  DESCRIBED(ListRdReward)
  std::vector<DataResourceRdAmount> rewards;

  void DrawAmounts(engine::Random& luck);
  std::vector<DataResource> Gifts() const;  // at the amounts that they have now
};

using SlotRow = std::array<int, 3>;  // a symbol of each reel

struct SlotMachineMatchesReward {
  DESCRIBED(SlotMachineMatchesReward)
  std::vector<int> matches;  // a symbol for each reel; -1 stands for any
  std::vector<DataResource> rewards;

  bool Match(const SlotRow& row) const;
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
  std::vector<ListRdReward> minigameRollDiceReward;               // by tile
  std::vector<ListRdReward> minigameRollDiceCompleteRoundReward;  // by round; the last one repeats
  std::vector<int> specialCompleteRoundReward;                    // the rounds that the bar marks
  std::vector<engine::Curve> randomCurveForUIEffect;
  std::vector<int> ticketRequiredPerSpin;  // by the number of cells taken

  static MinigameConfig& Get();

  // The middle row of a spin of the slot machine, and the reward of the first pattern that it matches, if any.
  SlotRow GetPseudoRandomMatchResult(engine::Random& luck);
  std::vector<DataResource> GetSlotMachineReward(const SlotRow& row) const;
  const engine::Curve& GetRandomCurveForUIEffect() const;
};
