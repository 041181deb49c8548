#pragma once

#include <span>

#include "gacha/pulls/RewardSlotMachineGacha.h"

// The deck from which the tank slot machine deals: 10,000 cards in the shares of its table. The better rewards join it
// in two later stages, and it is built anew when it has been dealt out.
struct DataCountGachaTank1 {
  DESCRIBED(DataCountGachaTank1)
  int count = 0;                   // pulls since it was built
  std::uint8_t idxGroupGacha = 0;  // the stage
  int countGachaRandom = 0;        // cards without a prize
  std::vector<int> countGacha;     // cards by reward id; scripted pulls may take them below 0
  int groupValue = 0;              // cards that can be dealt at this stage

  using Table = std::vector<RewardSlotMachineGacha>;
  // False for a deck that was saved with another table, or is damaged.
  bool Fits(const Table& reward) const;
  void ResetCountGacha(const Table& reward);
  // The reward id of any card that can be dealt, which stays in the deck.
  int getRewardIdByRate(engine::Random& luck) const { return getRewardIdIgnoreKey(luck, {}); }
  // The same, but the cards of the key rewards count as no prize.
  int getRewardIdIgnoreKey(engine::Random& luck, std::span<const int> keys) const;
  void CountGacha(int id);
  void CheckResetCountGacha(const Table& reward);

 private:
  bool IsOpen(int id) const;
  float GetRateGacha(int id) const;  // its share of the cards that can be dealt
  void CountOpenCards();
};
