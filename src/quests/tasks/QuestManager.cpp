#include "quests/tasks/QuestManager.h"

#include "framework/GameManager.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(QuestManager, engine::Component, _minigameRollDiceQuest, _minigameSlotMachineQuest)

namespace {

std::string fileOf(EQuestType type) {
  return "file_data_quest_" + std::string(engine::nameOf(type)) + ".ultpn";
}

}

void QuestManager::onCreated() {
  Singleton::onCreated();
  for (const EQuestType type : engine::allOf<EQuestType>()) {
    const DataQuest fresh{.questType = type};
    dicDataQuest[type] = LoadOrNew(fileOf(type), fresh);
  }
  _minigameRollDiceQuest->Init();
  _minigameSlotMachineQuest->Init();
  GameManager::OnSyncData->add(this, &QuestManager::OnSynchData);
}

void QuestManager::SaveDataQuest(EQuestType type) const {
  SaveLoadUtil::SaveData(*dicDataQuest.at(type), fileOf(type));
}

DataStateTask& QuestManager::DefaultDataTask(EQuestType type, ETaskName task) {
  std::vector<DataStateTask>& counters = dicDataQuest.at(type)->stateTask;
  const auto known = std::ranges::find(counters, task, &DataStateTask::task);
  return known != counters.end() ? *known : counters.emplace_back(DataStateTask{.task = task});
}

DataStateTask QuestManager::StateOf(EQuestType type, ETaskName task) const {
  const std::vector<DataStateTask>& counters = dicDataQuest.at(type)->stateTask;
  const auto known = std::ranges::find(counters, task, &DataStateTask::task);
  return known != counters.end() ? *known : DataStateTask{.task = task};
}

int QuestManager::GetProgressTask(EQuestType type, ETaskName task) const {
  return StateOf(type, task).progress;
}

bool QuestManager::IsClaimTask(EQuestType type, ETaskName task, std::int16_t id) const {
  const DataStateTask counter = StateOf(type, task);
  return id == 0 ? counter.state == 1 : std::ranges::count(counter.states, id) > 0;
}

void QuestManager::SetClaimTask(EQuestType type, ETaskName task, std::int16_t id, bool isClaim) {
  DataStateTask& counter = DefaultDataTask(type, task);
  if (id == 0) {
    counter.state = isClaim;
  } else if (isClaim) {
    counter.states.push_back(id);
  } else {
    std::erase(counter.states, id);
  }
  SaveDataQuest(type);
}

void QuestManager::AddMileStone(EQuestType type, int value, bool isAdd) {
  int& points = dicDataQuest.at(type)->milestone;
  points = isAdd ? points + value : value;
  SaveDataQuest(type);
}

const DB_Quest& QuestManager::MinigameQuest(EQuestType type) const {
  return type == EQuestType::MinigameRollDice ? *_minigameRollDiceQuest : *_minigameSlotMachineQuest;
}

bool QuestManager::HasNotiMinigame(const DB_Quest& list) const {
  return std::ranges::any_of(list.tasks, [this](const DB_Task& task) {
    return GetProgressTask(task.type, task.name) >= task.require && !IsClaimTask(task.type, task.name, 0);
  });
}

void QuestManager::OnSynchData(DataUser& newData) {
  const auto& records = newData.OtherData->quests;
  for (auto& [type, record] : dicDataQuest) {
    const auto synced = std::ranges::find(records, type, [](const auto& quest) { return quest->questType; });
    record = synced != records.end() ? *synced : std::make_shared<DataQuest>(DataQuest{.questType = type});
    SaveDataQuest(type);
  }
}
