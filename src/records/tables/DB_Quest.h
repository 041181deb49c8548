#pragma once

#include "records/DataResource.h"
#include "records/enums/Quests.h"

// One quest: a counter, its target, and the reward. Claims are saved by position, so tables only grow at their ends.
struct DB_Task {
  DESCRIBED(DB_Task)
  std::string des;                    // text key, filled with the target
  std::vector<std::string> desValue;  // fills the text in place of the target
  ETaskName name = ETaskName::Login;
  int require = 0;
  int milestone = 0;  // points for its list
  std::vector<DataResource> gifts;

  // Set by its list.
  int id = 0;
  EQuestType type = EQuestType::Daily;

  // Saved claims have 16 bits, and a larger id wraps around.
  std::int16_t ClaimId() const { return static_cast<std::int16_t>(id); }
};

// A list of quests, each with a counter of its own.
struct DB_Quest {
  DESCRIBED(DB_Quest)
  EQuestType questType = EQuestType::Daily;
  std::vector<DB_Task> tasks;

  std::vector<ETaskName> listTask;  // the counters that it holds, built by Init
  void Init();
};

// A chest that opens with the points of a list. Those of a list stand in rising order.
struct DB_MilestoneQuest {
  DESCRIBED(DB_MilestoneQuest)
  std::string icon;
  int require = 0;
  std::vector<DataResource> gifts;

  // Set by its list.
  int Id = 0;
  EQuestType questType = EQuestType::Daily;
};

// The daily or the weekly quests.
struct DB_QuestSO {
  DESCRIBED(DB_QuestSO)
  DB_Quest data;
  std::vector<DB_MilestoneQuest> milestones;

  void Init();
};

// Rising targets for one counter, which are offered one after the other.
struct DB_GroupTask {
  DESCRIBED(DB_GroupTask)
  std::string des;  // the text of every tier, if there is one and `useDesGeneral` is set
  bool useDesGeneral = true;
  ETaskName name = ETaskName::Login;
  std::vector<DB_Task> data;

  void Init(EQuestType type, int firstId);
};

struct DB_QuestAchievement {
  DESCRIBED(DB_QuestAchievement)
  EQuestType questType = EQuestType::Achievement;
  std::vector<DB_GroupTask> tasks;

  std::vector<ETaskName> listTask;
  void Init();
};

struct DB_QuestDay {
  DESCRIBED(DB_QuestDay)
  std::vector<DB_GroupTask> data;
};

// The quests of a new player. One more day opens with each day on which he plays, and all days share their counters.
struct DB_BeginnerQuestSO {
  DESCRIBED(DB_BeginnerQuestSO)
  EQuestType questType = EQuestType::Beginner;
  int dayActive = 28;  // days from the first start
  std::vector<DB_QuestDay> data;
  std::vector<DB_MilestoneQuest> milestones;

  std::vector<ETaskName> listTask;
  void Init();
};

// One day of the month's login gift.
struct DB_GiftMonth {
  DESCRIBED(DB_GiftMonth)
  bool isSpecial = false;  // its cell is twice as wide
  std::string bg, bgDay;
  DataResource gift;

  int id = 0;  // its position, set by the quest manager
};
