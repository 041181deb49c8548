#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataQuest.h"
#include "records/tables/DB_Quest.h"

struct DataUser;

// The six lists of quests, with what each has counted and paid, and the month's login gift. What moves the counters
// is QuestController's business.
class QuestManager : public master::Singleton<QuestManager> {
  DESCRIBED(QuestManager)
 public:
  using Counts = engine::OrderedMap<ETaskName, int>;

  std::shared_ptr<DB_QuestSO> _dbDailyQuest, _dbWeeklyQuest;
  std::shared_ptr<DB_QuestAchievement> _dbAchievementQuest;
  std::shared_ptr<DB_BeginnerQuestSO> _dbBeginnerQuest;
  std::shared_ptr<DB_Quest> _minigameRollDiceQuest, _minigameSlotMachineQuest;
  std::vector<DB_GiftMonth> _dataGiftMonth;

  engine::OrderedMap<EQuestType, DataQuestRef> dicDataQuest;

  void onCreated() override;
  void SaveDataQuest(EQuestType type) const;
  void ResetQuest(EQuestType type);
  void OnNewDay();

  // ---- Counters. They are added to, or set, in every list that holds them; the answer names those lists.
  std::vector<EQuestType> AddProgressTask(const Counts& counts, bool isAdd);
  std::vector<EQuestType> AddProgressTask(ETaskName task, int value, bool isAdd);
  int GetProgressTask(EQuestType type, ETaskName task) const;

  // ---- Claims. Several quests may share a counter; `id` tells their claims apart.
  bool IsClaimTask(EQuestType type, ETaskName task, std::int16_t id) const;
  void SetClaimTask(EQuestType type, ETaskName task, std::int16_t id, bool isClaim);
  bool IsComplete(const DB_Task& task) const { return GetProgressTask(task.type, task.name) >= task.require; }
  bool IsClaimed(const DB_Task& task) const { return IsClaimTask(task.type, task.name, task.ClaimId()); }
  bool CanClaim(const DB_Task& task) const { return IsComplete(task) && !IsClaimed(task); }
  // Of each group the first tier that isn't claimed, or its last one.
  std::vector<DB_Task> TiersOnOffer(const std::vector<DB_GroupTask>& groups) const;
  bool CompleteAllDailyQuest() const;

  // ---- The points of a list, and its chests
  void AddMileStone(EQuestType type, int value, bool isAdd);
  int GetMileStone(EQuestType type) const { return dicDataQuest.at(type)->milestone; }
  bool IsClaimMilestone(EQuestType type, int id) const;
  void SetClaimMilestone(EQuestType type, int id, bool isClaim);
  bool CanClaim(const DB_MilestoneQuest& chest) const;

  // The lists of the dice and of the slot machine.
  const DB_Quest& MinigameQuest(EQuestType type) const;
  // The newest of the beginner's days that is open, from 0.
  static int dayIndexbeginnerQuest();

  // ---- Red dots
  bool HasNotiDailyQuest() const { return HasNoti(*_dbDailyQuest); }
  bool HasNotiWeeklyQuest() const { return HasNoti(*_dbWeeklyQuest); }
  bool HasNotiAchievementQuest() const { return CanClaimAny(TiersOnOffer(_dbAchievementQuest->tasks)); }
  bool HasNotiBeginnerQuest() const;
  bool HasNotiBeginnerQuest(int idxDay) const;  // of a quest of that open day, or of a chest, which any day leads to
  bool HasNotiQuestMinigameRollDice() const { return HasNotiMinigame(*_minigameRollDiceQuest); }
  bool HasNotiQuestMinigameSlotMachine() const { return HasNotiMinigame(*_minigameSlotMachineQuest); }

  // ---- The month's login gift runs once in an account's life. A gift stays on offer until it is taken.
  bool ActiveGiftMonth();  // starts it, if the tutorial is over
  bool IsActiveGiftMonth() const;
  std::int64_t GetTimeLeftGiftMonth() const;  // milliseconds
  int GetCurIdGiftMonth() const;
  bool HasNotiGiftMonth() const;  // the gift on offer hasn't been taken
  void ClaimGiftMonth(bool isDoubled);

 private:
  DataStateTask StateOf(EQuestType type, ETaskName task) const;
  DataStateTask& DefaultDataTask(EQuestType type, ETaskName task);
  DataStateMilestone& DefaultDataMilestone(EQuestType type, int id);
  template <class List>
  bool CanClaimAny(const List& list) const {
    return std::ranges::any_of(list, [this](const auto& entry) { return this->CanClaim(entry); });
  }
  bool HasNoti(const DB_QuestSO& list) const { return CanClaimAny(list.data.tasks) || CanClaimAny(list.milestones); }
  bool HasNotiMinigame(const DB_Quest& list) const;
  void OfferNextGiftMonth();
  void CheckMinigamePackPurchased();
  void OnSynchData(DataUser& newData);

  engine::OrderedMap<EQuestType, std::vector<ETaskName>> dicQuest;  // the counters that each list holds
};
