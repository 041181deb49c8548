#pragma once

#include "records/enums/Quests.h"

struct DataStateTask {
  DESCRIBED(DataStateTask)
  ETaskName task = ETaskName::Login;
  std::uint8_t state = 0;            // 1: the claim with id 0 was taken
  std::vector<std::int16_t> states;  // the other claims taken
  int progress = 0;
};

struct DataStateMilestone {
  DESCRIBED(DataStateMilestone)
  int id = 0;
  std::uint8_t state = 0;  // 1: taken
};

// What one list of quests has counted.
struct DataQuest {
  DESCRIBED(DataQuest)
  EQuestType questType = EQuestType::Daily;
  int milestone = 0;  // points
  std::vector<DataStateTask> stateTask;
  std::vector<DataStateMilestone> stateMilestone;
};
using DataQuestRef = std::shared_ptr<DataQuest>;
