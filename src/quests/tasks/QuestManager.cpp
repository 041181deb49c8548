#include "quests/tasks/QuestManager.h"

#include "framework/GameManager.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(QuestManager, engine::Component)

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
  GameManager::OnSyncData->add(this, &QuestManager::OnSynchData);
}

void QuestManager::SaveDataQuest(EQuestType type) const {
  SaveLoadUtil::SaveData(*dicDataQuest.at(type), fileOf(type));
}

void QuestManager::OnSynchData(DataUser& newData) {
  const auto& records = newData.OtherData->quests;
  for (auto& [type, record] : dicDataQuest) {
    const auto synced = std::ranges::find(records, type, [](const auto& quest) { return quest->questType; });
    record = synced != records.end() ? *synced : std::make_shared<DataQuest>(DataQuest{.questType = type});
    SaveDataQuest(type);
  }
}
