#pragma once

#include "records/saved/DataUser.h"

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
};
