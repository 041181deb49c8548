#pragma once

#include "framework/Singleton.h"
#include "records/enums/Progression.h"

struct DB_MilitaryValue {
  DESCRIBED(DB_MilitaryValue)
  EMiliraryRankValue type = EMiliraryRankValue::BuffDame;
  float value = 0;
  bool isPercent = false;
};

struct DB_Military {
  DESCRIBED(DB_Military)
  std::string name;  // text key
  EMilitaryRank type = EMilitaryRank::NEWBIE;
  std::string iconRank;
  int require = 0;  // campaign stars
  DB_MilitaryValue buffDame;
};

// The military rank of the account. It is never saved, but follows from the stars of the campaign.
class MilitaryManager : public master::Singleton<MilitaryManager> {
  DESCRIBED(MilitaryManager)
 public:
  std::vector<DB_Military> _dbMilitary;  // in order of rank

  EMilitaryRank GetCurRank() const { return GetCurRankDb().type; }
  const DB_Military& GetCurRankDb() const;
  const std::string& GetCurIconRank() const { return GetCurRankDb().iconRank; }
  // The first rank when the table has no such one.
  const DB_Military& GetDbMilitary(EMilitaryRank type) const;

  // What the buff of a rank adds to a value.
  float GetMilitaryValue(float baseValue, EMilitaryRank rank, EMiliraryRankValue type) const;

  static bool CompareRank(EMilitaryRank a, EMilitaryRank b) { return a >= b; }
};
