/*
 * Draws the results of the small games and looks up what they pay. For the slot machine,
 * GetPseudoRandomMatchResult first decides the kind of row and then builds one to fit, and
 * GetSlotMachineReward finds the pattern for it. Rewards with random amounts are drawn in place by
 * DrawAmounts and then read through Gifts, in that order.
 */
#include "data/modes/MinigameConfig.h"

#include "data/ConfigStats.h"
#include "data/Odds.h"
#include "engine/At.h"
#include "framework/MasterExtention.h"

DESCRIBE(ListRdReward, void, rewards)
DESCRIBE(SlotMachineMatchesReward, void, matches, rewards)
DESCRIBE(MinigameConfig, void, openChestInterval, minigameOpenChestReward, minigameOpenChestOpenAtLevel,
         drawCardInterval, minigameDrawCardReward, minigameDrawCardOpenAtLevel, slotMachineAdsSpinPerDay,
         minigameSlotMachineReward, matchRate, slot, rollDiceAdsSpinPerDay, minigameRollDiceReward,
         minigameRollDiceCompleteRoundReward, specialCompleteRoundReward, randomCurveForUIEffect, ticketRequiredPerSpin)

void ListRdReward::DrawAmounts(engine::Random& luck) {
  for (DataResourceRdAmount& reward : rewards) reward.GetAmount(luck);
}

std::vector<DataResource> ListRdReward::Gifts() const {
  return {rewards.begin(), rewards.end()};
}

bool SlotMachineMatchesReward::Match(const SlotRow& row) const {
  // The lengths must agree too, so a pattern without exactly three entries never matches. {-1, 2,
  // 2} matches the row 0, 2, 2.
  return std::ranges::equal(matches, row, [](int wanted, int symbol) { return wanted == -1 || wanted == symbol; });
}

MinigameConfig& MinigameConfig::Get() {
  return *ConfigStats::Instance()->minigameConfig;
}

SlotRow MinigameConfig::GetPseudoRandomMatchResult(engine::Random& luck) {
  constexpr int Pair = 1, ThreeOfAKind = 2;
  // Without a pick the result is the number of rates. With three rates that is 3, which is neither
  // constant below and so gives three different symbols.
  const int result = Odds::Pick(luck, matchRate).value_or(engine::countOf(matchRate));
  // Reorders the stored list itself, which is why the method isn't const. The first entries differ
  // only as long as the list holds no symbol twice.
  MasterExtention::Shuffle(slot, luck);
  if (result == ThreeOfAKind) return {slot.at(0), slot.at(0), slot.at(0)};
  if (result != Pair) return {slot.at(0), slot.at(1), slot.at(2)};

  std::vector<int> row{slot.at(0), slot.at(1)};
  const int place = luck.whole(0, 2);
  const int repeated = row[luck.whole(0, 2)];
  // Puts a second copy of one symbol into the row. From 3, 1, a 3 put at place 0 gives 3, 3, 1,
  // and a 1 put there gives 1, 3, 1.
  row.insert(row.begin() + place, repeated);
  return {row[0], row[1], row[2]};
}

std::vector<DataResource> MinigameConfig::GetSlotMachineReward(const SlotRow& row) const {
  // The first match wins, so a pattern with wildcards hides any narrower one listed after it.
  for (const SlotMachineMatchesReward& pattern : minigameSlotMachineReward) {
    if (pattern.Match(row)) return pattern.rewards;
  }
  return {};
}

const engine::Curve& MinigameConfig::GetRandomCurveForUIEffect() const {
  return engine::Random::shared().oneOf(randomCurveForUIEffect);
}
