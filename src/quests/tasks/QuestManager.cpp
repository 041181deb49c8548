/*
 * Keeps two things for the quest lists: the tasks that each list holds, and the player's record
 * with its counters, claims, points and chests, saved in one file per list. Progress goes to the
 * lists that hold the task, and the answer names them so that the caller can update their dots. A
 * reset or a synchronised account replaces a whole record. Questions about a task or chest leave
 * the record as it is, while changes add a missing entry first.
 */
#include "quests/tasks/QuestManager.h"

#include "data/account/AccountPart.h"
#include "data/DataManager.h"
#include "data/ListenToSync.h"
#include "data/modes/MinigameDataManager.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "framework/store/LoadOrNew.h"
#include "quests/events/EventMinigame.h"
#include "records/saved/DataOther.h"

DESCRIBE(QuestManager, engine::Component, _dbDailyQuest, _dbWeeklyQuest, _dbAchievementQuest, _dbBeginnerQuest,
         _minigameRollDiceQuest, _minigameSlotMachineQuest, _dataGiftMonth)

namespace {

const AccountPart Quests([](DataOther& account) {
  // The account shares these records with the manager, since pointers are copied and not their
  // contents.
  for (const auto& [type, quests] : QuestManager::Instance()->dicDataQuest) account.quests.push_back(quests);
});

// The name of the list is part of the file name, so renaming a value of EQuestType would leave its
// saved record behind.
std::string getPathDataQuest(EQuestType type) {
  return "file_data_quest_" + std::string(engine::nameOf(type)) + ".ultpn";
}

DataQuestRef DefaultDataQuest(EQuestType type) {
  return std::make_shared<DataQuest>(DataQuest{.questType = type});
}

}

void QuestManager::onCreated() {
  Singleton::onCreated();
  // Every type gets a record here, even one without a table of tasks. The calls of at() further
  // down rely on that.
  for (const EQuestType type : engine::allOf<EQuestType>()) {
    dicDataQuest[type] = LoadOrNew(getPathDataQuest(type), *DefaultDataQuest(type));
  }
  // Daily and weekly keep their list inside the table, and the others are the list themselves,
  // hence two arguments. Init runs before the tasks are taken over.
  const auto index = [this](auto& table, const auto& list) {
    table.Init();
    dicQuest[list.questType] = list.listTask;
  };
  index(*_dbDailyQuest, _dbDailyQuest->data);
  index(*_dbWeeklyQuest, _dbWeeklyQuest->data);
  index(*_minigameRollDiceQuest, *_minigameRollDiceQuest);
  index(*_minigameSlotMachineQuest, *_minigameSlotMachineQuest);
  index(*_dbAchievementQuest, *_dbAchievementQuest);
  index(*_dbBeginnerQuest, *_dbBeginnerQuest);
  // The id is the place in the list, counted from 0, so a day inserted in the middle would shift
  // the ids of those after it.
  for (int id = 0; DB_GiftMonth & day : _dataGiftMonth) day.id = id++;
  ListenToSync(this, &QuestManager::OnSynchData, "CheckErr SynchData Quest = {0}");
}

void QuestManager::SaveDataQuest(EQuestType type) const {
  SaveLoadUtil::SaveData(*dicDataQuest.at(type), getPathDataQuest(type));
}

// Counters, claims, points and chests go together, as the record is replaced and not cleaned field
// by field.
void QuestManager::ResetQuest(EQuestType type) {
  dicDataQuest[type] = DefaultDataQuest(type);
  SaveDataQuest(type);
}

void QuestManager::OnNewDay() {
  using enum EQuestType;
  OfferNextGiftMonth();
  // The packs are checked after this reset, which would otherwise wipe out the progress they give.
  // The weekly list has its own event and stays as it is here.
  for (const EQuestType type : {Daily, MinigameRollDice, MinigameSlotMachine}) ResetQuest(type);
  CheckMinigamePackPurchased();
}

// The hub hears of a new day first and forgets yesterday's packs, so that those complete no quest of today.
void QuestManager::CheckMinigamePackPurchased() {
  const DataMinigame& games = MinigameDataManager::Record();
  // A pack counts only while its event runs. The value is set and not added, so checking again
  // leaves it at 1.
  if (games.buyRollDicePack && EventMinigame::RollDice.Event())
    AddProgressTask(ETaskName::BuyDailyEventRollDice, 1, false);
  if (games.buySlotMachinePack && EventMinigame::SlotMachine.Event())
    AddProgressTask(ETaskName::BuyDailyEventSlotMachine, 1, false);
}

void QuestManager::OnSynchData(DataUser& newData) {
  const auto& records = newData.OtherData->quests;
  // The loop goes through the manager's own types, so a list that the account doesn't bring starts
  // empty and keeps nothing of the player before.
  for (auto& [type, record] : dicDataQuest) {
    const auto synced = std::ranges::find(records, type, [](const auto& quest) { return quest->questType; });
    record = synced != records.end() ? *synced : DefaultDataQuest(type);
    SaveDataQuest(type);
  }
}

// ---- Counters

DataStateTask& QuestManager::DefaultDataTask(EQuestType type, ETaskName task) {
  // Adds a counter for a task that has none and leaves the saving to the caller. The reference
  // points into the vector, and the next counter added to this list may invalidate it, so it must
  // be used at once.
  std::vector<DataStateTask>& counters = dicDataQuest.at(type)->stateTask;
  const auto known = std::ranges::find(counters, task, &DataStateTask::task);
  return known != counters.end() ? *known : counters.emplace_back(DataStateTask{.task = task});
}

// Answers a copy, and a blank one for an unknown task, so that asking doesn't fill the record with
// empty counters.
DataStateTask QuestManager::StateOf(EQuestType type, ETaskName task) const {
  const std::vector<DataStateTask>& counters = dicDataQuest.at(type)->stateTask;
  const auto known = std::ranges::find(counters, task, &DataStateTask::task);
  return known != counters.end() ? *known : DataStateTask{.task = task};
}

std::vector<EQuestType> QuestManager::AddProgressTask(const Counts& counts, bool isAdd) {
  std::vector<EQuestType> touched;
  for (const auto& [type, held] : dicQuest) {
    bool hasCounted = false;
    for (const auto& [task, value] : counts) {
      // Tasks that the list doesn't hold get no counter in it. If none of the counts fits, the
      // list is neither saved nor reported.
      if (std::ranges::count(held, task) == 0) continue;
      int& progress = DefaultDataTask(type, task).progress;
      // The sum stops at the limit of int instead of overflowing.
      progress = isAdd ? engine::addSaturated(progress, value) : value;
      hasCounted = true;
    }
    if (!hasCounted) continue;
    SaveDataQuest(type);
    touched.push_back(type);
  }
  return touched;
}

std::vector<EQuestType> QuestManager::AddProgressTask(ETaskName task, int value, bool isAdd) {
  Counts counts;
  counts[task] = value;
  return AddProgressTask(counts, isAdd);
}

int QuestManager::GetProgressTask(EQuestType type, ETaskName task) const {
  return StateOf(type, task).progress;
}

// ---- Claims

bool QuestManager::IsClaimTask(EQuestType type, ETaskName task, std::int16_t id) const {
  const DataStateTask counter = StateOf(type, task);
  // The id 0 stands for the single flag of the task, and other ids are looked up in its list of
  // claimed ones. SetClaimTask follows the same split.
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

std::vector<DB_Task> QuestManager::TiersOnOffer(const std::vector<DB_GroupTask>& groups) const {
  std::vector<DB_Task> tiers;
  for (const DB_GroupTask& group : groups) {
    // Each group shows its first unclaimed tier. With three tiers and the first claimed, that is
    // the second, and with all claimed the last one stays on show. An empty group is left out, as
    // it has no last tier.
    const auto open = std::ranges::find_if(group.data, [this](const DB_Task& tier) { return !IsClaimed(tier); });
    if (!group.data.empty()) tiers.push_back(open != group.data.end() ? *open : group.data.back());
  }
  return tiers;
}

bool QuestManager::CompleteAllDailyQuest() const {
  return std::ranges::all_of(_dbDailyQuest->data.tasks, [this](const DB_Task& task) { return IsComplete(task); });
}

// ---- Points and chests

void QuestManager::AddMileStone(EQuestType type, int value, bool isAdd) {
  constexpr int PointsOfAFullDay = 100;
  int& points = dicDataQuest.at(type)->milestone;
  // With 90 points, 20 more give 110 and set FinishAllDailyQuest to 1, and further points set it
  // to 1 again. The lists touched by that are not reported from here, which is why a claim asks
  // all dots afterwards.
  points = isAdd ? points + value : value;
  if (type == EQuestType::Daily && points >= PointsOfAFullDay)
    AddProgressTask(ETaskName::FinishAllDailyQuest, 1, false);
  SaveDataQuest(type);
}

bool QuestManager::IsClaimMilestone(EQuestType type, int id) const {
  const std::vector<DataStateMilestone>& chests = dicDataQuest.at(type)->stateMilestone;
  const auto known = std::ranges::find(chests, id, &DataStateMilestone::id);
  return known != chests.end() && known->state == 1;
}

// Like the counters, the reference points into a vector and holds only until another chest is
// added.
DataStateMilestone& QuestManager::DefaultDataMilestone(EQuestType type, int id) {
  std::vector<DataStateMilestone>& chests = dicDataQuest.at(type)->stateMilestone;
  const auto known = std::ranges::find(chests, id, &DataStateMilestone::id);
  return known != chests.end() ? *known : chests.emplace_back(DataStateMilestone{.id = id});
}

void QuestManager::SetClaimMilestone(EQuestType type, int id, bool isClaim) {
  DefaultDataMilestone(type, id).state = isClaim;
  SaveDataQuest(type);
}

// Claiming a chest takes no points away, so 60 points are enough for chests that require 20, 40
// and 60, each of them once.
bool QuestManager::CanClaim(const DB_MilestoneQuest& chest) const {
  return GetMileStone(chest.questType) >= chest.require && !IsClaimMilestone(chest.questType, chest.Id);
}

// ---- The other lists

const DB_Quest& QuestManager::MinigameQuest(EQuestType type) const {
  // Any type other than MinigameRollDice gets the slot machine's list, so this is to be called for
  // the two minigames only.
  return type == EQuestType::MinigameRollDice ? *_minigameRollDiceQuest : *_minigameSlotMachineQuest;
}

// The minigames claim each of their quests under the id 0.
bool QuestManager::HasNotiMinigame(const DB_Quest& list) const {
  return std::ranges::any_of(
      list.tasks, [this](const DB_Task& task) { return IsComplete(task) && !IsClaimTask(task.type, task.name, 0); });
}

int QuestManager::dayIndexbeginnerQuest() {
  return DataManager::Instance()->GetIntValue(EKeyInt::idx_day_beginner_quest);
}

bool QuestManager::HasNotiBeginnerQuest(int idxDay) const {
  const std::vector<DB_QuestDay>& days = _dbBeginnerQuest->data;
  // Days still closed have no notice: with the index at 2, days 0 to 2 can have one. A chest
  // belongs to no single day, so one that can be claimed gives a notice to every open day.
  if (!engine::hasIndex(days, idxDay) || idxDay > dayIndexbeginnerQuest()) return false;
  return CanClaimAny(TiersOnOffer(engine::at(days, idxDay).data)) || CanClaimAny(_dbBeginnerQuest->milestones);
}

bool QuestManager::HasNotiBeginnerQuest() const {
  for (int day = 0; day < engine::countOf(_dbBeginnerQuest->data); ++day) {
    if (HasNotiBeginnerQuest(day)) return true;
  }
  return false;
}
