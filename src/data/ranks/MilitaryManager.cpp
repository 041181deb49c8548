/*
 * Works out the military rank from the campaign stars at each request and looks up rows of the
 * rank table. The table needs at least one row, because at(0) throws on an empty one.
 */
#include "data/ranks/MilitaryManager.h"

#include "data/DataManager.h"

DESCRIBE(DB_MilitaryValue, void, type, value, isPercent)
DESCRIBE(DB_Military, void, name, type, iconRank, require, buffDame)
DESCRIBE(MilitaryManager, engine::Component, _dbMilitary)

const DB_Military& MilitaryManager::GetCurRankDb() const {
  const int stars = DataManager::Instance()->DbCampain->TotalStars;
  const DB_Military* reached = &_dbMilitary.at(0);
  for (const DB_Military& rank : _dbMilitary) {
    // The last row that fits wins, so requirements have to rise down the table: with 0, 10 and 30,
    // a player with 15 stars gets the second row.
    if (rank.require <= stars) reached = &rank;
  }
  return *reached;
}

const DB_Military& MilitaryManager::GetDbMilitary(EMilitaryRank type) const {
  const auto found = std::ranges::find(_dbMilitary, type, &DB_Military::type);
  return found == _dbMilitary.end() ? _dbMilitary.at(0) : *found;
}

float MilitaryManager::GetMilitaryValue(float baseValue, EMilitaryRank rank, EMiliraryRankValue type) const {
  const auto found = std::ranges::find(_dbMilitary, rank, &DB_Military::type);
  // Unlike GetDbMilitary, an unknown rank doesn't fall back to the first row but adds nothing.
  if (found == _dbMilitary.end() || found->buffDame.type != type) return 0;
  // As a percentage, a value of 5 on a base of 200 adds 10; otherwise it adds 5 whatever the base.
  return found->buffDame.isPercent ? found->buffDame.value * baseValue / 100 : found->buffDame.value;
}
