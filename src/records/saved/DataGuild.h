#pragma once

#include "records/saved/DataUser.h"

// A guild, as the server tells of it.
struct DataGuild {
  DESCRIBED(DataGuild)
  int status = 0;  // the server's answer
  std::string verApp;
  int id = 0;  // 1 and more for a real one
  std::int64_t createTime = 0;

  std::string name, description, recruitDeclaration;
  int avaId = 0;
  int frameId = 0;
  int backgroundId = 0;
  int maxMember = 0;
  EMilitaryRank rqMilitary = EMilitaryRank::NEWBIE;  // asked of new members
  EGuildVerification verificationType = EGuildVerification::AnyoneCanJoin;

  std::vector<std::shared_ptr<DataUser>> members;
  std::vector<std::shared_ptr<DataUser>> memberRequestJoin;

  int level = 0;
  int lvProgress = 0;
  int pointActivity = 0;
  int dameAttackBoss = 0;
  std::string noti;

  // Reads the tanks and formations of the members and the applicants.
  void Init();
  // Takes what the settings screen can change.
  void UpdateProfile(const DataGuild& other);
  void UpdateMember(const DataGuild& other) { members = other.members; }
  void SetupDataOnCreate(const DataUser& founder);

  std::shared_ptr<DataUser> FindMember(std::string_view userId) const;
  std::int64_t GetPower() const;  // of all members
};
using DataGuildRef = std::shared_ptr<DataGuild>;

// An entry of the index in which guilds are searched.
struct DataShortGuild {
  DESCRIBED(DataShortGuild)
  int id = 0;
  std::string name;
  std::int64_t timeRequest = 0;
};

// The player's own note that he has asked to join a guild.
struct DataRequestGuild {
  DESCRIBED(DataRequestGuild)
  int id = 0;
  std::int64_t time = 0;      // Unix ms
  std::uint8_t isRqJoin = 0;  // 1 while he waits

  bool IsRequestJoin() const { return isRqJoin == 1; }
};
