/*
 * Chooses the reward ids of the tank slot machine. GetRewardBingo numbers the pulls on from
 * totalGacha. While that number lies within the fixed script, RewardOf goes by the script, and
 * afterwards by the counts in dataCountGacha, which take in the scripted pulls as well. The counts
 * are loaded at the first call, stay in the object and are saved once at the end of each batch.
 */
#include "engine/At.h"
#include "framework/store/SaveLoadUtil.h"
#include "gacha/pulls/DataCountGachaTank1.h"

namespace {

constexpr char FILE_COUNT_GACHA[] = "file_count_gacha.aadlc";  // stays on the device

constexpr int id3Key = 6, id5Key = 8;
constexpr std::array listRewardIdHasKey{id3Key, id5Key};
constexpr int idRd = -2;  // in the script: a card of the deck, but no key reward

// The reward ids of a player's first 56 tank pulls.
std::vector<int> openingScript() {
  const std::vector<int> groupRewardTut{5, 5, 5, 5, id3Key, idRd, idRd, idRd, idRd, idRd};
  const std::vector<std::vector<int>> groupReward{{id5Key, idRd, idRd},
                                                  {idRd, idRd, id3Key, idRd, id5Key},
                                                  {idRd, idRd, idRd, id3Key, idRd, id5Key},
                                                  {idRd, idRd, idRd, id3Key, idRd, idRd, idRd, idRd, idRd, idRd},
                                                  {id3Key, idRd, idRd},
                                                  {idRd, idRd, idRd, idRd, id3Key}};
  // Indexes into groupReward. The groups add 3 + 5 + 6 + 10 + 3 + 3 + 5 + 3 + 3 + 5 = 46 ids to
  // the 10 of groupRewardTut, which makes 56.
  constexpr std::array loopReward{0, 1, 2, 3, 4, 0, 5, 4, 0, 5};

  std::vector<int> script = groupRewardTut;
  for (const int group : loopReward) script.insert(script.end(), groupReward[group].begin(), groupReward[group].end());
  return script;
}

// The tank machine follows a script at first, and then deals from its deck.
class GetRewardSlotMachineGachaTank1 : public IGetRewardSlotMachineGacha {
 public:
  EGetRewardSlotMachineGacha GetTypeGacha() const override { return EGetRewardSlotMachineGacha::GachaTank1; }

  std::vector<int> GetRewardBingo(engine::Random& luck, int totalGacha, int count,
                                  const std::vector<RewardSlotMachineGacha>& reward) override {
    if (!dataCountGacha) dataCountGacha = SaveLoadUtil::LoadData<DataCountGachaTank1>(FILE_COUNT_GACHA, TypeSave::None);
    // Without saved counts, or with counts that don't fit this table, a new object is set up from
    // the table.
    if (!dataCountGacha || !dataCountGacha->Fits(reward)) dataCountGacha.emplace().ResetCountGacha(reward);

    std::vector<int> ids;
    for (int pull = totalGacha; pull < totalGacha + count; ++pull) {
      ids.push_back(RewardOf(luck, pull));
      dataCountGacha->CountGacha(ids.back());
      // Done after each pull and not after the batch, so that the next pull of the same batch
      // already sees a reset.
      dataCountGacha->CheckResetCountGacha(reward);
    }
    SaveLoadUtil::SaveData(*dataCountGacha, FILE_COUNT_GACHA, TypeSave::None);
    return ids;
  }

 private:
  int RewardOf(engine::Random& luck, int pull) const {
    // After 50 earlier pulls, a batch of ten takes pulls 50 to 55 from the script and 56 to 59
    // from the deck.
    if (!engine::hasIndex(script, pull)) return dataCountGacha->getRewardIdByRate(luck);
    return script[pull] == idRd ? dataCountGacha->getRewardIdIgnoreKey(luck, listRewardIdHasKey) : script[pull];
  }

  const std::vector<int> script = openingScript();
  std::optional<DataCountGachaTank1> dataCountGacha;
};

}

IMPLEMENTS(IGetRewardSlotMachineGacha, GetRewardSlotMachineGachaTank1)
