/*
 * Fills the lots of DropResManager for single modes. The secret treasure writes into the list it
 * is handed, while the dungeon goes through DistributeDropResource and so needs the lots of Init
 * first.
 */
#include "battle/drops/ModeDrops.h"

#include "battle/drops/DropResManager.h"
#include "data/ConfigStats.h"
#include "data/modes/ModeConfigs.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/Random.h"

// `pieces` must be above zero, as it is the divisor. 100 in 3 pieces makes three of 33.
void AddPieces(std::vector<DataResource>& lot, const DataTypeResource& type, int amount, int pieces) {
  lot.insert(lot.end(), static_cast<std::size_t>(pieces),
             DataResource::Init(type.resType, type.id, engine::divide(amount, pieces)));
}

void DropResourceSecretTreasure::InitDataDropGold(std::deque<std::vector<DataResource>>& listDrop) {
  constexpr int LastPieces = 10;
  if (listDrop.size() < 2) return;
  const int aKill = SecretTreasureLevelConfig::ActualGoldDropForLevel() / engine::countOf(listDrop);
  for (auto& lot : listDrop) {
    const int pieces = engine::Random::shared().whole(3, 6);
    // The last kill gets the same amount as the others, only in more and smaller pieces.
    AddPieces(lot, {RES_type::Gold, 0}, aKill, &lot == &listDrop.back() ? LastPieces : pieces);
  }
}

void DropResourceDungeon::InitDataDrop(int totalEnemyCount) {
  constexpr int Pieces = 5;
  // Fewer than three enemies make a third of zero, and then nothing is spread.
  for (const DataResource& loot : ConfigStats::Instance()->dungeonLevelConfig->ActualDropResourceList()) {
    DropResManager::Instance()->DistributeDropResource(totalEnemyCount, loot.amount, totalEnemyCount / 3, loot.type,
                                                       false, Pieces);
  }
}
