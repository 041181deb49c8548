#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataQuest.h"
#include "records/tables/DB_Quest.h"

struct DataUser;

// What the player's quests have counted, one record for each list.
class QuestManager : public master::Singleton<QuestManager> {
  DESCRIBED(QuestManager)
 public:
  std::shared_ptr<DB_Quest> _minigameRollDiceQuest, _minigameSlotMachineQuest;
  engine::OrderedMap<EQuestType, DataQuestRef> dicDataQuest;

  void onCreated() override;
  void SaveDataQuest(EQuestType type) const;

  int GetProgressTask(EQuestType type, ETaskName task) const;
  // Several quests may share a counter; `id` tells their claims apart.
  bool IsClaimTask(EQuestType type, ETaskName task, std::int16_t id) const;
  void SetClaimTask(EQuestType type, ETaskName task, std::int16_t id, bool isClaim);
  void AddMileStone(EQuestType type, int value, bool isAdd);

  // The lists of the dice and of the slot machine.
  const DB_Quest& MinigameQuest(EQuestType type) const;
  bool HasNotiQuestMinigameRollDice() const { return HasNotiMinigame(*_minigameRollDiceQuest); }
  bool HasNotiQuestMinigameSlotMachine() const { return HasNotiMinigame(*_minigameSlotMachineQuest); }

 private:
  DataStateTask StateOf(EQuestType type, ETaskName task) const;
  DataStateTask& DefaultDataTask(EQuestType type, ETaskName task);
  bool HasNotiMinigame(const DB_Quest& list) const;
  void OnSynchData(DataUser& newData);
};
