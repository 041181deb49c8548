/*
 * Draws prizes from a finite deck, so the odds shift as cards are dealt. Drawing only reads the
 * deck: after a draw CountGacha has to take the card out, and CheckResetCountGacha then opens the
 * next stage or builds a new deck. groupValue is the divisor of the odds and must be kept in step
 * with the cards that are open.
 */
#include "gacha/pulls/DataCountGachaTank1.h"

#include <numeric>

#include "data/Odds.h"
#include "engine/At.h"

DESCRIBE(DataCountGachaTank1, void, count, idxGroupGacha, countGachaRandom, countGacha, groupValue)

namespace {

constexpr int MUL = 100;  // cards for one percent
constexpr int LastStage = 2;
constexpr std::array groupIdxGacha{0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 2, 2, 2};  // the stage of each reward id
constexpr std::array groupGachaStep{80, 150};                                     // pulls beyond which a stage ends

}

bool DataCountGachaTank1::Fits(const Table& reward) const {
  return countGacha.size() == reward.size() && idxGroupGacha <= LastStage;
}

void DataCountGachaTank1::ResetCountGacha(const Table& reward) {
  *this = {};
  // A rate of 2.5 becomes 250 cards. A fraction of a card is cut off and ends up among the blanks,
  // which fill the deck up to 10,000.
  for (const RewardSlotMachineGacha& row : reward) countGacha.push_back(static_cast<int>(row.rate * MUL));
  countGachaRandom = 100 * MUL - std::reduce(countGacha.begin(), countGacha.end());
  CountOpenCards();
}

bool DataCountGachaTank1::IsOpen(int id) const {
  return engine::at(groupIdxGacha, id) <= idxGroupGacha;
}

void DataCountGachaTank1::CountOpenCards() {
  groupValue = countGachaRandom;
  for (int id = 0; id < engine::countOf(countGacha); ++id) {
    if (IsOpen(id)) groupValue += countGacha[id];
  }
}

float DataCountGachaTank1::GetRateGacha(int id) const {
  // A count below 0 is taken as 0, so that it can't give a negative share.
  return IsOpen(id) ? static_cast<float>(std::max(0, countGacha[id])) / static_cast<float>(groupValue) : 0;
}

int DataCountGachaTank1::getRewardIdIgnoreKey(engine::Random& luck, std::span<const int> keys) const {
  if (groupValue <= 0) return idNotMatch;
  std::vector<float> shares;
  for (int id = 0; id < engine::countOf(countGacha); ++id) {
    shares.push_back(std::ranges::count(keys, id) == 0 ? GetRateGacha(id) : 0);
  }
  // The shares are of all open cards, blanks included, so what they leave below 1 is the chance of
  // no prize; the zeroed share of a key adds to it.
  return Odds::Pick(luck, shares).value_or(idNotMatch);
}

void DataCountGachaTank1::CountGacha(int id) {
  ++count;
  --groupValue;
  --(id == idNotMatch ? countGachaRandom : engine::at(countGacha, id));
}

void DataCountGachaTank1::CheckResetCountGacha(const Table& reward) {
  if (idxGroupGacha == LastStage) {
    if (groupValue < 1) ResetCountGacha(reward);
  } else if (count > groupGachaStep[idxGroupGacha]) {
    // count runs from the building of the deck, not of the stage: the 81st pull opens stage 1 and
    // the 151st stage 2. The recount brings the newly opened cards into groupValue.
    ++idxGroupGacha;
    CountOpenCards();
  }
}
