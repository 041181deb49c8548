#pragma once

#include "framework/FactoryBase.h"
#include "records/DataResource.h"

namespace engine {
class Random;
}

// The slot-machine form of the gacha decides every pull before its reels move.

ENUM(EGetRewardSlotMachineGacha, GachaTank1 = 0, GachaItem1)

constexpr int idNotMatch = -1;  // the reward id, line and symbol of a pull without a prize

struct RewardSlotMachineGacha {
  DESCRIBED(RewardSlotMachineGacha)
  std::vector<int> bingo;  // the lines on which it may be shown
  int bingoId = 0;         // the symbol that shows it
  float rate = 0;          // percent
  std::vector<DataResource> reward;

  int GetBingo(engine::Random& luck) const;  // any of its lines
};

struct SlotMachineGachaTable {
  DESCRIBED(SlotMachineGachaTable)
  RewardSlotMachineGacha rewardDefault;        // of a pull without a prize
  std::vector<RewardSlotMachineGacha> reward;  // by reward id, the best last

  const RewardSlotMachineGacha& Row(int rewardId) const;
};

// What one spin gives. The reels show only the best of its pulls.
struct SlotPulls {
  std::vector<int> rewardId;
  std::vector<DataResource> gifts;
  int bingo = idNotMatch, bingoId = idNotMatch;
};

class IGetRewardSlotMachineGacha {
 public:
  virtual ~IGetRewardSlotMachineGacha() = default;
  virtual EGetRewardSlotMachineGacha GetTypeGacha() const = 0;
  // The reward ids of `count` pulls of a player who has made `totalGacha` of that kind before.
  virtual std::vector<int> GetRewardBingo(engine::Random& luck, int totalGacha, int count,
                                          const std::vector<RewardSlotMachineGacha>& reward) = 0;
};

using FactoryGetRewardSlotMachineGacha = FactoryBase<EGetRewardSlotMachineGacha, IGetRewardSlotMachineGacha>;
