#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataQuest.h"

struct DataUser;

// What the player's quests have counted, one record for each list.
class QuestManager : public master::Singleton<QuestManager> {
  DESCRIBED(QuestManager)
 public:
  engine::OrderedMap<EQuestType, DataQuestRef> dicDataQuest;

  void onCreated() override;
  void SaveDataQuest(EQuestType type) const;

 private:
  void OnSynchData(DataUser& newData);
};
