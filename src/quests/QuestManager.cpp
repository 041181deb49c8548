/*
 * Loads one saved quest record for each quest type at creation, or starts a fresh one, and saves
 * them one by one.
 */
#include "quests/QuestManager.h"

#include "data/LoadOrNew.h"

DESCRIBE(QuestManager, engine::Component)

namespace {

std::string fileOf(EQuestType type) {
  // The type's name is part of the file name, so renaming a type would leave its saved quests
  // behind.
  return "file_data_quest_" + std::string(engine::nameOf(type)) + ".ultpn";
}

}

void QuestManager::onCreated() {
  Singleton::onCreated();
  for (const EQuestType type : engine::allOf<EQuestType>()) {
    const DataQuest fresh{.questType = type};
    dicDataQuest[type] = LoadOrNew(fileOf(type), fresh);
  }
}

void QuestManager::SaveDataQuest(EQuestType type) const {
  SaveLoadUtil::SaveData(*dicDataQuest.at(type), fileOf(type));
}
