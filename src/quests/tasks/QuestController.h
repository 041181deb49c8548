#pragma once

#include "quests/tasks/QuestManager.h"
#include "records/enums/Battle.h"

class ItemManager;
struct DataItem;
struct DB_Item;

// Turns what happens in the game into the progress of quests, pays their rewards, and keeps their red dots true.
// It is created after the hub and the quest manager.
class QuestController : public master::Singleton<QuestController> {
  DESCRIBED(QuestController)
 public:
  void onCreated() override;
  void onStarted() override;
  void onDestroyed() override;

  void AddProgressTask(ETaskName task, int value, bool isAdd);
  // A quest or a chest that can't be claimed stays as it is.
  static void Claim(const DB_Task& task);
  static void Claim(const DB_MilestoneQuest& chest);
  static void PostEventQuest(EQuestType type);

  // The milliseconds for which the beginner's quests stay open: none before the first start, or after their end.
  static std::int64_t GetTimeSpanBeginnerQuest();

 private:
  void AddProgress(const QuestManager::Counts& counts, bool isAdd);
  void ActiveBeginnerQuest();
  void OnNewDay();
  void AddKillUnitInGame(const DataTypeResource& unit, int count);
  void OnEndGameplay(GameMode mode, LevelPassStatus status, int level, ELevelDiff diff, const std::string& where);
  void OnWinCampaign(int level, ELevelDiff diff, bool isPlayAgain);
  void OnAddItem(const DB_Item& db, const DataItem& item, bool isLast);
  void OnUpgradeItem(const DataItem& item);
  void OnEquipItem(ItemManager& manager, const DataItem& item);
  void AddOwnUnitGen(int mix, int count);
  void AddOwnUnitStar(int levelEvolution, int count);
  void CountOwnedTanks();
  void AddClearChapter();

  QuestManager::Counts dicValueInGame;  // the kills of the running battle, which count when it ends
  QuestManager::Counts itemsAdded;      // items that come together are saved once, with the last
};
