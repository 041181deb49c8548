#pragma once

#include <functional>

#include "framework/Singleton.h"
#include "records/saved/DataFactions.h"
#include "records/saved/DataUnit.h"
#include "records/Stats.h"

namespace engine {
class SkeletonData;
}
class DatabaseCharacterSO;
struct DataUser;

// A slot of a faction: a tank in it strengthens all tanks of the faction.
struct DB_FactionStats {
  DESCRIBED(DB_FactionStats)
  std::string name;
  std::int16_t require = 0;  // stars of the faction that open it
  std::int16_t iconID = 0;   // in the table of faction pictures
  float step = 0;            // added for each star of the tank in it
  HiddenStatsRef baseStats;

  std::string Icon() const;
  HiddenStatsRef GetHiddenStats(int star) const;
};

struct DB_FactionSO {
  DESCRIBED(DB_FactionSO)
  std::string desStats, desRequire;
  EFactionUnit type = EFactionUnit::Neutral;
  engine::Color color;
  std::vector<std::int16_t> requireLevel;  // stars for each level of the faction's skill
  std::string skillName, skillDesCD, skillDes;
  std::int16_t iconSkillID = 0;
  float stepSkill = 0.01f;  // added to the first effect for each level
  HiddenStatsList skillStats;
  std::vector<DB_FactionStats> stats;

  std::string IconSkill() const;
  int GetLevelFaction(int totalStar) const;
  HiddenStatsList GetArrSkillFaction(int level) const;
  // Nothing below level 1: the skill is locked.
  HiddenStatsMap GetSkillFaction(int level) const;
};

// The unit database, and the factions: their stars, which tanks stand in their slots, and what they give.
class CharacterManager : public Singleton<CharacterManager> {
  DESCRIBED(CharacterManager)
 public:
  static constexpr std::int16_t EmptySlot = -1;  // in place of a tank's id, in an open slot of a faction

  std::shared_ptr<DatabaseCharacterSO> dbCharacter;
  std::vector<std::shared_ptr<DB_FactionSO>> _dbFaction;
  std::shared_ptr<DataFactions> dataFactions;

  void onCreated() override;
  void onDestroyed() override;

  // The player's record of a tank or, if it isn't his, one that shows how it would come to him.
  static DataUnitRef GetOwnedOrNew(const DataTypeResource& tank);

  // Nothing before the faction's first slot has opened.
  DataFaction* GetDataFaction(EFactionUnit faction) const;
  void ModifyFaction(const DataFaction& faction);
  void OpenSlotFaction(EFactionUnit faction, std::size_t numOfSlot);
  const DB_FactionSO& GetDBFaction(EFactionUnit faction) const;

  // The stars of all owned tanks of a faction.
  int GetTotalStarFaction(EFactionUnit faction) const;
  // Whether a faction has an open slot that is empty.
  bool HasNotiFaction() const;
  bool HasNotiFaction(EFactionUnit faction) const;
  // The skill that the unit's faction has in battle; empty while it is locked.
  HiddenStatsMap GetFactionSkill(const DataUnit& unit) const;
  // What the filled slots of its faction give a unit.
  HiddenStatsList GetFactionStats(const DataUnit& unit) const;

  // The figure of a tank or a boss in one of its skins; nothing when it has none.
  std::shared_ptr<engine::SkeletonData> LoadSkeletonDataUnit(const DataTypeResource& type, int idxSkin) const;
  // The same on a later frame, unless the asker is gone by then.
  void LoadSkeletonDataUnit(engine::Handled& asker, const DataTypeResource& type, int idxSkin,
                            std::function<void(std::shared_ptr<engine::SkeletonData>)> cb) const;

  // Opens the slots that the stars have reached.
  void checkOpenSlot();
  void loadDataFactions();
  void saveDataFactions() const;

 private:
  void onTanksChanged(int, int);
  void onSyncData(DataUser& newObj);
};
