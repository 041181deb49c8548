/*
 * Prepares the quest tables: each Init hands its list's type and running ids down to tasks or
 * milestones, and the lists of tasks also gather their counters in listTask. Ids follow positions,
 * so reordering a table changes them.
 */
#include "records/tables/DB_Quest.h"

DESCRIBE(DB_Task, void, des, desValue, name, require, milestone, gifts)
DESCRIBE(DB_Quest, void, questType, tasks)
DESCRIBE(DB_MilestoneQuest, void, icon, require, gifts)
DESCRIBE(DB_QuestSO, void, data, milestones)
DESCRIBE(DB_GroupTask, void, des, useDesGeneral, name, data)
DESCRIBE(DB_QuestAchievement, void, questType, tasks)
DESCRIBE(DB_QuestDay, void, data)
DESCRIBE(DB_BeginnerQuestSO, void, questType, dayActive, data, milestones)
DESCRIBE(DB_GiftMonth, void, isSpecial, bg, bgDay, gift)

namespace {

void addOnce(std::vector<ETaskName>& counters, ETaskName name) {
  // Several tasks may share a counter; it is listed once, in order of first appearance.
  if (std::ranges::count(counters, name) == 0) counters.push_back(name);
}

void number(std::vector<DB_MilestoneQuest>& milestones, EQuestType type) {
  for (int id = 0; DB_MilestoneQuest & milestone : milestones) {
    milestone.Id = id++;
    milestone.questType = type;
  }
}

}

void DB_Quest::Init() {
  listTask.clear();
  for (int id = 0; DB_Task & task : tasks) {
    task.id = id++;
    task.type = questType;
    addOnce(listTask, task.name);
  }
}

void DB_QuestSO::Init() {
  data.Init();
  number(milestones, data.questType);
}

void DB_GroupTask::Init(EQuestType type, int firstId) {
  for (int id = firstId; DB_Task & tier : data) {
    tier.id = id++;
    tier.type = type;
    // The group's counter replaces the tier's own.
    tier.name = name;
    if (useDesGeneral && !des.empty()) tier.des = des;
  }
}

void DB_QuestAchievement::Init() {
  listTask.clear();
  for (DB_GroupTask& group : tasks) {
    // Ids begin at 0 in each group, so one tells tiers apart only together with its group.
    group.Init(questType, 0);
    addOnce(listTask, group.name);
  }
}

void DB_BeginnerQuestSO::Init() {
  constexpr int IdsOfADay = 10'000;
  listTask.clear();
  for (int firstId = 0; DB_QuestDay & day : data) {
    for (DB_GroupTask& group : day.data) {
      group.Init(questType, firstId);
      addOnce(listTask, group.name);
    }
    // The second tier of a group on the third day gets 20001. Groups of the same day start from
    // the same id.
    firstId += IdsOfADay;
  }
  number(milestones, questType);
}
