// What levels, stars and tanks cost, and what a won level of the campaign brings.
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "records/Clamped.h"
#include "records/tables/RewardCamnpainSO.h"

namespace {

struct ByDifficulty {
  int easy, normal, hard;
  int operator[](ELevelDiff diff) const {
    // Whatever is neither Easy nor Normal falls to hard, so a new difficulty would silently take
    // the hard value.
    return diff == ELevelDiff::Easy ? easy : diff == ELevelDiff::Normal ? normal : hard;
  }
};

// Only level 1 pays more gold for the first win; elsewhere isFirst has no effect. Level 10 pays
// 500, 525 or 1000.
int goldOf(int level, ELevelDiff diff, bool isFirst) {
  if (level == 1) return (isFirst ? ByDifficulty{1000, 1025, 2000} : ByDifficulty{50, 75, 100})[diff];
  return ByDifficulty{50 * level, 50 * level + 25, 100 * level}[diff];
}

int gemsOf(int level, ELevelDiff diff) {
  if (level == 1) return ByDifficulty{5, 10, 20}[diff];
  const bool isMarked = level % 4 == 0;  // on the map, these levels stand out
  return (isMarked ? ByDifficulty{10, 25, 50} : ByDifficulty{5, 10, 15})[diff];
}

bool isFirstWin(int level, ELevelDiff diff) {
  const DataCampain& campaign = *DataManager::Instance()->DbCampain;
  // Levels count from 1 and the list from 0. The test on Level comes first so that a level not yet
  // opened is not looked up. The answer follows the live progress, so it can change once a win is
  // recorded.
  return campaign.Level >= level && engine::at(campaign.listProgressLevel, level - 1) <= static_cast<int>(diff);
}

// The prizes of the level's row, but no tank that the player has.
void addPrizes(int level, ELevelDiff diff, std::vector<DataResource>& rewards) {
  const auto& rows = ConfigStats::Instance()->dbRewardCamnpain->data;
  // An empty table would make the remainder below divide by zero. Otherwise the rows repeat: with
  // 30 rows, level 31 takes the first one again.
  if (rows.empty()) return;
  const auto& row = rows[static_cast<std::size_t>(level - 1) % rows.size()].data;
  const auto prizes = std::ranges::find(row, diff, &DB_RewardCamnpainDiff::diff);
  if (prizes == row.end()) return;
  for (const DataResource& prize : prizes->reward) {
    const bool isOwned = prize.type.resType == RES_type::Char_Player && DataManager::Instance()->IsOwned(prize.type);
    if (!isOwned) rewards.push_back(prize);
  }
}

}

bool ConfigStats::CheckEvolution(const DataUnit& unit) {
  // True one level short of the end of a block, at 10, 21 and so on with blocks of 11, but not at
  // the last level before the maximum.
  return unit.level % LEVEL_PER_EVO == LEVEL_PER_EVO - 1 && unit.level < MAX_LEVEL_PLAYER - 1;
}

bool ConfigStats::HasEvolutionAhead(const DataUnit& unit) {
  return unit.level < MAX_LEVEL_PLAYER - LEVEL_PER_EVO;
}

bool ConfigStats::CheckCanMerge(const DataUnit& unit, const std::vector<DataTypeResource>& targets) {
  return unit.level == MAX_LEVEL_PLAYER && !targets.empty();
}

DataResource ConfigStats::GetPriceUpgrade(const DataUnit& unit) {
  const auto& character = DataManager::Instance()->dbCharacter().GetDatabaseCharacter(unit.type);
  return DataResource::Init(RES_type::Gold, 0, GetPriceUpgrade(unit.level, character.mix));
}

int ConfigStats::GetPriceUpgrade(int level, int mix) {
  const auto& steps = Instance()->stepUpgradeGold;
  // The price is for the level about to be reached, counted on through earlier merges as in
  // EffectiveLevel.
  const int next = level + MAX_LEVEL_PLAYER * mix + 1;
  int gold = 0, block = 0;
  // Whole blocks add their step 11 times, the open one only for the levels into it. With steps of
  // 10 and 20, going from level 12 to 13 costs 110 + 20 * 2 = 150.
  for (; LEVEL_PER_EVO * (block + 1) <= next; ++block) gold += Clamped(steps, block) * LEVEL_PER_EVO;
  return gold + Clamped(steps, block) * (next % LEVEL_PER_EVO);
}

int ConfigStats::GetPriceEvolution(const DataUnit& unit) {
  return DataManager::Instance()->dbCharacter().GetPriceEvolution(unit);
}

DataResource ConfigStats::GetPriceUnlock(const DataUnit& unit) {
  return DataManager::Instance()->dbCharacter().GetDatabaseCharacter(unit.type).price;
}

std::vector<DataResource> ConfigStats::GetRewardWinCampain(int level, ELevelDiff diff, bool isNewReward) {
  // The caller can force the first-win reward with isNewReward; a repeated win brings gold alone.
  const bool isFirst = isNewReward || isFirstWin(level, diff);
  std::vector rewards{DataResource::Init(RES_type::Gold, 0, goldOf(level, diff, isFirst))};
  if (!isFirst) return rewards;
  rewards.push_back(DataResource::Init(RES_type::Gem, 0, gemsOf(level, diff)));
  // The book's id runs through 0 to 5 with the level, so level 13 gives the book with id 1.
  rewards.push_back(DataResource::Init(RES_type::BookUpgradeItem, static_cast<std::int16_t>(level % 6), 1));
  addPrizes(level, diff, rewards);
  return rewards;
}

std::vector<DataResource> ConfigStats::GetRewardChestCampaign(int chapter, int state) {
  return Clamped(Clamped(Instance()->dbRewardCamnpain->dataChest, chapter).reward, state).data;
}

int ConfigStats::GetGoldBonusTutorial(int level, ELevelDiff diff) {
  constexpr int LastBeforeEvolution = LEVEL_PER_EVO - 1, Most = 10'000;
  const auto hub = DataManager::Instance();
  const DataUnit& tank = *hub->GetCurrentDataUnit();
  // The gift is tied to one moment: level 2 on Easy, with the tank of id 0 still below the last
  // level before its evolution.
  if (level != 2 || diff != ELevelDiff::Easy || tank.type.id != 0 || tank.level >= LastBeforeEvolution) return 0;
  int needed = 0;
  // Both ends are included, so a tank at level 8 is given the prices asked at 8, 9 and 10. If
  // these come to 3000 and the player holds 1200, the gift is 1800; with enough gold it is 0.
  for (int at = tank.level; at <= LastBeforeEvolution; ++at) needed += GetPriceUpgrade(at, 0);
  return std::clamp(needed - hub->GetRes(RES_type::Gold), 0, Most);
}
