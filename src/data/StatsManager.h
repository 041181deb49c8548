#pragma once

#include "framework/Singleton.h"
#include "records/Stats.h"

// Which number of a tank an effect changes when it is worked in before a battle.
struct Db_MatchHiddenStats {
  DESCRIBED(Db_MatchHiddenStats)
  EHiddenSkill typeHiddenStats = EHiddenSkill::Dame;
  EItemAttributes typeAttribute = EItemAttributes::HP;
};

// Adds the attributes of items, and the effects of everything else, to a tank's numbers.
class StatsManager : public master::Singleton<StatsManager> {
  DESCRIBED(StatsManager)
 public:
  std::vector<Db_MatchHiddenStats> _dbMatchHiddenStats;  // the first entry of a kind counts

  static void AddAttributes(Stats& stats, EItemAttributes type, float value);
  // Shares are of the base, so bonuses don't build on each other. An effect that acts in battle is only noted.
  void AddHiddenStats(Stats& stats, const Stats& base, const HiddenStatsRef& hiddenStats) const;

  // Plain values add up; a chance only takes its share of what earlier chances have left.
  static float SumAttributesValue(EItemAttributes type, float a, float b);

  static std::string GetAttributeName(EItemAttributes type);      // text key
  static std::string GetAttributeShortKey(EItemAttributes type);  // "ATK"
};
