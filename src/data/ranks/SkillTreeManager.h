#pragma once

#include "framework/Singleton.h"
#include "records/DataTypeResource.h"
#include "records/enums/Progression.h"
#include "records/saved/DataSkillTree.h"
#include "records/Stats.h"

struct DataUser;

struct DB_SkillTreeStats {
  DESCRIBED(DB_SkillTreeStats)
  std::string name;
  int id = 0;  // its place in the node
  std::string iconActive, iconDeactive;
  int price = 0;
  DataTypeResource typePrice;
  HiddenStatsList stats;
};

struct DB_SkillTree {
  DESCRIBED(DB_SkillTree)
  EMilitaryRank require = EMilitaryRank::NEWBIE;
  std::vector<DB_SkillTreeStats> stats;
};

// A way to get crystals: a few times a day for an ad, then for a price.
struct Db_BuyCystalBlue {
  DESCRIBED(Db_BuyCystalBlue)
  std::string icon;
  DataTypeResource typeValue;
  int limitAdsDaily = 0;
  int valueAds = 0;
  int value = 0;
  DataTypeResource typePrice;
  int price = 0;
};

// One path of lasting bonuses for all tanks: nodes of a few stages, unlocked strictly one after the other.
class SkillTreeManager : public master::Singleton<SkillTreeManager> {
  DESCRIBED(SkillTreeManager)
 public:
  std::vector<DB_SkillTree> _dbSkillTree;
  std::vector<Db_BuyCystalBlue> dbBuyCystalBlue;
  std::shared_ptr<DataSkillTree> data;

  void onCreated() override;
  void onDestroyed() override;

  static bool IsActiveSkillTree();
  bool HasNotiSkillTree() const;
  // Moves on by one stage. Whoever calls it has taken the price.
  void UnlockSkillTree();

  // Adds the bonuses of a player's unlocked stages to the stats. Without a tree it adds nothing.
  void GetStats(Stats& statsUnit, const Stats& baseStatsUnit, const DataSkillTree* tree) const;
  // The effects of a tree as a list; without a tree, those of the player's own. Effects of the same kind are merged
  // into one, with their amounts added.
  HiddenStatsList GetHiddenStats(const DataSkillTree* tree = nullptr) const;

  int GetCountAdsBuyCrystalBlue(int index) const;
  void SetCountAdsBuyCrystalBlue(int index, std::uint8_t value, bool isAdd);
  void LoadDataSkillTree();
  void SaveDataSkillTree() const;

 private:
  HiddenStatsList Unlocked(const DataSkillTree& tree) const;
  void OnNewDay();
  void OnSynchData(DataUser& newData);
};
