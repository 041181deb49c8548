/*
 * Describes the combat numbers, without DicHiddenStats, and copies or resets them.
 */
#include "records/Stats.h"

DESCRIBE(Stats, void, health, damage, armor, critRate, critDamage, amorReduction, dodge, accurate, attackSpeed)

Stats Stats::Numbers() const {
  Stats numbers = *this;
  numbers.DicHiddenStats.clear();
  return numbers;
}

void Stats::InitDefault() {
  // Moved out first, because the assignment below replaces the whole record.
  const HiddenStatsMap kept = std::move(DicHiddenStats);
  *this = {.health = 1000, .damage = 100, .armor = 100, .accurate = 100, .DicHiddenStats = kept};
}
