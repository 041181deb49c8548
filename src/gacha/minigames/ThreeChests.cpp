/*
 * Deals three sets of rewards for a visit and settles which chest holds which only when one is
 * opened. Deal comes first and Open once after it, because Open relies on the order by amount that
 * Deal made and then breaks it by shuffling.
 */
#include "gacha/minigames/ThreeChests.h"

#include "data/modes/MinigameDataManager.h"
#include "data/Odds.h"
#include "engine/At.h"
#include "framework/MasterExtention.h"

std::optional<ThreeChests> ThreeChests::Deal() {
  std::vector<ListRdReward>& sets = MinigameConfig::Get().minigameOpenChestReward;
  const int groups = engine::countOf(sets) / Count;
  if (groups == 0) return std::nullopt;
  // With 7 sets there are 2 groups; a count of 3 gives 3 % 2 = 1, so sets 3 to 5 are dealt, and
  // the seventh is left out.
  const int first = Count * (MinigameDataManager::Record().SessionOpenChestCount % groups);

  ThreeChests chests;
  for (int i = 0; i < Count; ++i) chests._currentRewards.push_back(&sets[first + i]);
  std::ranges::stable_sort(chests._currentRewards, {}, [](ListRdReward* set) { return set->rewards.at(0).amount; });
  return chests;
}

void ThreeChests::Open(engine::Random& luck, int chest) {
  constexpr float ChanceOfLeast = 0.75f;
  // Index 0 is the least set and 1 the middle one; 2, the best, can't be picked.
  const auto picked = _currentRewards.begin() + (Odds::Roll(luck) <= ChanceOfLeast ? 0 : 1);
  ListRdReward* const set = *picked;
  _currentRewards.erase(picked);
  MasterExtention::Shuffle(_currentRewards, luck);
  // Two sets are left at this point, so any chest from 0 to 2 is a valid place to insert.
  _currentRewards.insert(_currentRewards.begin() + chest, set);
  for (ListRdReward* const each : _currentRewards) each->DrawAmounts(luck);
}

std::vector<DataResource> ThreeChests::Content(int chest) const {
  return engine::at(_currentRewards, chest)->Gifts();
}

std::vector<DataResource> ThreeChests::AllContent() const {
  std::vector<DataResource> all;
  for (const ListRdReward* const set : _currentRewards) all.insert(all.end(), set->rewards.begin(), set->rewards.end());
  return all;
}
