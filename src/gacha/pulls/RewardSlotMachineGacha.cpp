/*
 * Looks up the rows of a slot machine's table and picks the equipment machine's reward ids. A
 * reward id is a row's index, and idNotMatch stands for the default row.
 */
#include "gacha/pulls/RewardSlotMachineGacha.h"

#include "data/Odds.h"
#include "engine/At.h"

DESCRIBE(RewardSlotMachineGacha, void, bingo, bingoId, rate, reward)
DESCRIBE(SlotMachineGachaTable, void, rewardDefault, reward)

int RewardSlotMachineGacha::GetBingo(engine::Random& luck) const {
  return luck.oneOf(bingo);
}

const RewardSlotMachineGacha& SlotMachineGachaTable::Row(int rewardId) const {
  // idNotMatch is -1 and no index, so it has to be caught before the lookup.
  return rewardId == idNotMatch ? rewardDefault : engine::at(reward, rewardId);
}

namespace {

// The equipment machine goes by its rates alone, but for the very first pull, which is row 0.
class GetRewardSlotMachineGachaItem : public IGetRewardSlotMachineGacha {
 public:
  EGetRewardSlotMachineGacha GetTypeGacha() const override { return EGetRewardSlotMachineGacha::GachaItem1; }

  std::vector<int> GetRewardBingo(engine::Random& luck, int totalGacha, int count,
                                  const std::vector<RewardSlotMachineGacha>& reward) override {
    // The rates from the last row to the first, as fractions: 2.5 percent becomes 0.025.
    std::vector<float> bestFirst;
    for (auto row = reward.rbegin(); row != reward.rend(); ++row) bestFirst.push_back(row->rate / 100);
    std::vector<int> ids;
    for (int pull = totalGacha; pull < totalGacha + count; ++pull) {
      const auto fromBest = Odds::Pick(luck, bestFirst);
      // Turns the place in bestFirst back into a row: of 9 rows, place 0 is row 8.
      ids.push_back(pull <= 0 ? 0 : fromBest ? engine::countOf(reward) - 1 - *fromBest : idNotMatch);
    }
    return ids;
  }
};

}

IMPLEMENTS(IGetRewardSlotMachineGacha, GetRewardSlotMachineGachaItem)
