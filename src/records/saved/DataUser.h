#pragma once

#include "records/enums/Guilds.h"
#include "records/enums/Progression.h"
#include "records/saved/DataUnit.h"

struct DataOther;
struct DataSkillTree;

// An account: the player's own one, or what others see of a player. Four parts are JSON texts inside it, because the
// server only keeps them.
struct DataUser {
  DESCRIBED(DataUser)
  int status = 0;  // the server's answer
  std::string userId;
  std::string deviceId;
  std::string socialId;  // empty until the player signs in
  std::string platform;
  std::string name;
  std::string country;
  std::string verApp;
  std::int64_t lastSave = 0;  // Unix ms
  int power = 0;
  int avaId = 0;
  int frameId = 0;
  int vip = 0;
  int lvCommon = 0;
  int levelCampain = 0;
  EMilitaryRank rank = EMilitaryRank::NEWBIE;
  std::string skillTree;
  std::string allUnit;
  std::string formationPvP;
  int eloPvP = 0;
  int guildId = 0;
  int pointActivityGuild = 0;
  EPermissionGuild permissionGuild = EPermissionGuild::Member;
  std::string otherData;

  // The four texts as records, once InitData has read them.
  std::shared_ptr<DataSkillTree> SkillTree;
  std::vector<DataUnitRef> AllUnit;
  std::optional<std::vector<std::int16_t>> FormationPvP;  // ids of tanks; stands in the JSON too
  std::shared_ptr<DataOther> OtherData;

  // Reads the texts, each on its own. One that can't be read is logged, leaves its part empty, and makes the answer
  // false: then the record may be shown, but nothing may be replaced by it.
  bool InitData();
  // Copies the fields that the player's own file keeps.
  void SetDataSave(const DataUser& from);
  // Empties what a device works out itself or keeps elsewhere.
  void IgnoreDataSaveLocal();
};
