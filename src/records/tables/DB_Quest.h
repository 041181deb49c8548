#pragma once

#include "records/DataResource.h"
#include "records/enums/Quests.h"

// One quest: a counter, its target, and the reward.
struct DB_Task {
  DESCRIBED(DB_Task)
  std::string des;  // text key, filled with the target
  ETaskName name = ETaskName::Login;
  int require = 0;
  int milestone = 0;  // points for its list
  std::vector<DataResource> gifts;

  // Set by its list.
  int id = 0;
  EQuestType type = EQuestType::Daily;
};

// A list of quests, each with a counter of its own.
struct DB_Quest {
  DESCRIBED(DB_Quest)
  EQuestType questType = EQuestType::Daily;
  std::vector<DB_Task> tasks;

  void Init();
};
