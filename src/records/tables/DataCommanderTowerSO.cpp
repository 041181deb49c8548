/*
 * Finds the tower row for a player's points.
 */
#include "records/tables/DataCommanderTowerSO.h"

DESCRIBE(DataCommanderTowerSO, void, RankPoint, DamageTower, HpTower)

std::size_t DataCommanderTowerSO::GetIndex(int rankPoint) const {
  const auto row = std::ranges::lower_bound(RankPoint, rankPoint);
  // With 100, 200 and 300, 150 gives row 1 and 999 row 2; the table must not be empty.
  return static_cast<std::size_t>(std::min(row, RankPoint.end() - 1) - RankPoint.begin());
}
