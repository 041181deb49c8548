/*
 * Listens to the events of the game and turns them into counts by task, which QuestManager adds to
 * the lists that hold those tasks. It answers with the lists that changed, and their dots are then
 * asked again. Kills are gathered until the battle ends and items until the last of a batch, so
 * that each list is saved once for all of them. Claims run the other way: they are checked and
 * recorded in QuestManager, and then paid from here.
 */
#include "quests/tasks/QuestController.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/ranks/MilitaryManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/At.h"
#include "engine/Text.h"
#include "framework/MGTime.h"
#include "framework/NotiEventDispatcher.h"
#include "framework/ui/UIManager.h"
#include "progression/items/ItemManager.h"
#include "sdk/analytics/LogServer.h"

DESCRIBE(QuestController, engine::Component)

namespace {

using enum ETaskName;

constexpr EKeyInt HasCheckOwnUnit = EKeyInt::check_quest_own_unit;
constexpr EKeyInt HasCheckClearChapterEasy = EKeyInt::check_clear_chapter_easy;

// Ties a quest list to its notification and to the question whether its dot is lit. isLit is a
// plain function pointer, so the lambdas in the table can't capture anything and fetch the manager
// when they are called.
struct Dot {
  EQuestType list;
  ENotiEvent event;
  bool (*isLit)();
};

QuestManager& quests() {
  return *QuestManager::Instance();
}

std::int64_t lastTimeActiveBeginnerQuest() {
  return DataManager::Instance()->GetLongValue(EKeyLong::last_time_active_beginner_quest);
}

// The minigames ask for theirs when home refreshes.
constexpr Dot Dots[] = {
    {EQuestType::Daily, ENotiEvent::Noti_DailyQuest, [] { return quests().HasNotiDailyQuest(); }},
    {EQuestType::Weekly, ENotiEvent::Noti_WeeklyQuest, [] { return quests().HasNotiWeeklyQuest(); }},
    {EQuestType::Achievement, ENotiEvent::Noti_AchievementQuest, [] { return quests().HasNotiAchievementQuest(); }},
    {EQuestType::Beginner, ENotiEvent::Noti_BeginnerQuest,
     [] { return QuestController::GetTimeSpanBeginnerQuest() > 0 && quests().HasNotiBeginnerQuest(); }}};

std::optional<ETaskName> taskOfPlaying(GameMode mode, ELevelDiff diff) {
  switch (mode) {
    case GameMode::Campain:
      // A difficulty that is neither Easy nor Normal counts as hard.
      return diff == ELevelDiff::Easy     ? PlayCampainEasy
             : diff == ELevelDiff::Normal ? PlayCampainNormal
                                          : PlayCampainHard;
    case GameMode::Dungeon:
      return PlayDungeon;
    case GameMode::SecretTreasure:
      return PlaySecretTreasureMode;
    case GameMode::TowerOfTrials:
      return PlayTowerOfTrials;
    case GameMode::Commander:
      return PlayPVP;
    case GameMode::GuildBoss:
      return PlayGuildBoss;
    default:
      return std::nullopt;
  }
}

// The task is found by its name: a mix of 3 looks for OwnUnitGen3. A number without such a name
// gives nothing and is not counted, so renaming one of these tasks would silently stop its count.
std::optional<ETaskName> taskOfGeneration(int mix) {
  return engine::fromName<ETaskName>(engine::format("OwnUnitGen{0}", mix));
}
std::optional<ETaskName> taskOfStars(int levelEvolution) {
  return engine::fromName<ETaskName>(engine::format("OwnUnit{0}Star", levelEvolution));
}

// A claim may complete a quest of another list, so all dots are asked again.
void pay(EQuestType list, const std::vector<DataResource>& gifts, ETypeReceiveGiftt typePopup) {
  // A claim without gifts still redraws the screen and asks the dots, because the claim alone can
  // change them.
  const std::string where = engine::format("{0}_{1}", LogServer::Quest, engine::nameOf(list));
  if (!gifts.empty()) DataManager::Instance()->ReceiveRes(typePopup, where, gifts);
  UIManager::Instance()->RefreshUI();
  for (const Dot& dot : Dots) QuestController::PostEventQuest(dot.list);
}

}

void QuestController::onCreated() {
  Singleton::onCreated();
  GameManager::OnStartGame->add(this, &QuestController::ActiveBeginnerQuest);
  GameManager::OnNewDay->add(this, &QuestController::OnNewDay);
  GameManager::OnNewWeek->add(this, [] { quests().ResetQuest(EQuestType::Weekly); });
  // Kills of a battle that never reported its end are dropped here, or they would count for the
  // next one.
  GameManager::OnStartGameplay->add(this, [this] { dicValueInGame.clear(); });
  GameManager::OnKillUnitInGameplay->add(this, &QuestController::AddKillUnitInGame);
  GameManager::OnEndGameplay->add(this, &QuestController::OnEndGameplay);
  GameManager::OnAddProgressTask->add(this, &QuestController::AddProgressTask);
  GameManager::OnUnlockUnit->add(this, &QuestController::AddOwnUnitGen);
  GameManager::OnEvolutionUnit->add(this, &QuestController::AddOwnUnitStar);
  GameManager::OnWinCampaign->add(this, &QuestController::OnWinCampaign);
  GameManager::OnAddItem->add(this, &QuestController::OnAddItem);
  GameManager::OnUpgradeItem->add(this, &QuestController::OnUpgradeItem);
  GameManager::OnEquipItem->add(this, &QuestController::OnEquipItem);
  GameManager::OnJoinGuild->add(this, [this](const DataGuild&) { AddProgressTask(JoinGuild, 1, true); });
  for (const Dot& dot : Dots) NotiEventDispatcher::Instance().RegisterCallback(dot.event, dot.isLit);
}

// An account's progress from before its quests began to count is counted once.
void QuestController::onStarted() {
  const auto wasChecked = [hub = DataManager::Instance()](EKeyInt check) {
    // The flag is set by the very call that finds it unset, so each count below runs once for an
    // account. Both replace the counters instead of adding to them.
    if (hub->GetIntValue(check) == 1) return true;
    hub->SetIntValue(check, 1);
    return false;
  };
  if (!wasChecked(HasCheckOwnUnit)) CountOwnedTanks();
  if (!wasChecked(HasCheckClearChapterEasy)) AddClearChapter();
}

void QuestController::onDestroyed() {
  for (const Dot& dot : Dots) NotiEventDispatcher::Instance().RemoveCallBack(dot.event);
}

void QuestController::PostEventQuest(EQuestType type) {
  // Lists without an entry in the table, such as those of the minigames, are passed over.
  const auto dot = std::ranges::find(Dots, type, &Dot::list);
  if (dot != std::end(Dots)) NotiEventDispatcher::Instance().PostEventNoti(dot->event);
}

// With isAdd the value is added to the counter, and without it the value replaces it: a counter of
// 5 and a value of 3 give 8 or 3.
void QuestController::AddProgressTask(ETaskName task, int value, bool isAdd) {
  for (const EQuestType list : quests().AddProgressTask(task, value, isAdd)) PostEventQuest(list);
}

void QuestController::AddProgress(const QuestManager::Counts& counts, bool isAdd) {
  for (const EQuestType list : quests().AddProgressTask(counts, isAdd)) PostEventQuest(list);
}

// The claim and its points are recorded before the payment, which redraws the screen and asks the
// dots. Paid first, the quest would still look claimable to them. The same order holds for chests.
void QuestController::Claim(const DB_Task& task) {
  if (!quests().CanClaim(task)) return;
  quests().SetClaimTask(task.type, task.name, task.ClaimId(), true);
  quests().AddMileStone(task.type, task.milestone, true);
  pay(task.type, task.gifts, ETypeReceiveGiftt::popup);
}

void QuestController::Claim(const DB_MilestoneQuest& chest) {
  if (!quests().CanClaim(chest)) return;
  quests().SetClaimMilestone(chest.questType, chest.Id, true);
  pay(chest.questType, chest.gifts, ETypeReceiveGiftt::fixed_ui);
}

// ---- Days

void QuestController::ActiveBeginnerQuest() {
  // The start is written once, on the first start of the game, and later starts leave it alone.
  if (lastTimeActiveBeginnerQuest() >= 1) return;
  DataManager::Instance()->SetLongValue(EKeyLong::last_time_active_beginner_quest, MGTime::GetUtcTime());
}

std::int64_t QuestController::GetTimeSpanBeginnerQuest() {
  const std::int64_t start = lastTimeActiveBeginnerQuest();
  // With a dayActive of 7, two days after the start leave five days. After the end the result
  // falls below zero, so callers test for more than zero.
  return start < 1 ? 0 : start + quests()._dbBeginnerQuest->dayActive * MGTime::Day - MGTime::GetUtcTime();
}

void QuestController::OnNewDay() {
  // The daily list is emptied first, as the reset would otherwise wipe out the login counted at
  // the end.
  quests().OnNewDay();
  // Each call opens one more day and stops at the last: with seven days the index stays at 6.
  // After the beginner's time has run out it no longer moves.
  const int next = QuestManager::dayIndexbeginnerQuest() + 1;
  if (next < engine::countOf(quests()._dbBeginnerQuest->data) && GetTimeSpanBeginnerQuest() > 0)
    DataManager::Instance()->SetIntValue(EKeyInt::idx_day_beginner_quest, next);
  AddProgressTask(Login, 1, true);
}

// ---- Battles

void QuestController::AddKillUnitInGame(const DataTypeResource& unit, int count) {
  // Each unit counts for one kind at most, so a boss doesn't add to KillEnemies. Other kinds count
  // for nothing.
  const EEnemyType kind = DataManager::Instance()->dbCharacter().GetEnemyType(unit);
  if (kind == EEnemyType::TankEnemy) dicValueInGame[KillEnemies] += count;
  if (kind == EEnemyType::MiniBoss) dicValueInGame[KillMiniboss] += count;
  if (kind == EEnemyType::Boss) dicValueInGame[KillBoss] += count;
}

void QuestController::OnEndGameplay(GameMode mode, LevelPassStatus status, int, ELevelDiff diff, const std::string&) {
  // Taking the kills out empties the store, so they can't count twice. They count after a defeat
  // too, as does having played. A won Commander battle with 12 tanks destroyed gives KillEnemies
  // 12, PlayPVP 1 and WinPVP 1, passed on together.
  QuestManager::Counts counts = std::exchange(dicValueInGame, {});
  if (const auto played = taskOfPlaying(mode, diff)) counts[*played] = 1;
  if (status == LevelPassStatus::Win && mode == GameMode::Commander) counts[WinPVP] = 1;
  if (status == LevelPassStatus::Win && mode == GameMode::TowerOfTrials) counts[ClearFloorOfTowerOfTrials] = 1;
  AddProgress(counts, true);
}

void QuestController::OnWinCampaign(int, ELevelDiff diff, bool) {
  AddProgressTask(ReachMilitaryRank, static_cast<int>(MilitaryManager::Instance()->GetCurRank()), false);
  if (diff == ELevelDiff::Easy) AddClearChapter();
}

void QuestController::AddClearChapter() {
  const auto isWon = [](int difficultiesWon) { return difficultiesWon > 0; };
  // The wins are counted over the whole list and the division rounds down: with ten levels to a
  // chapter, 27 wins would give 2. As the result replaces the counter, repeated counts do no harm.
  const auto won = std::ranges::count_if(DataManager::Instance()->DbCampain->listProgressLevel, isWon);
  AddProgressTask(ClearChapterCampainEasy, static_cast<int>(won) / ConfigStats::LEVEL_IN_CHAPTER, false);
}

// ---- Tanks and items

void QuestController::AddOwnUnitGen(int mix, int count) {
  if (const auto task = taskOfGeneration(mix)) AddProgressTask(*task, count, true);
}

void QuestController::AddOwnUnitStar(int levelEvolution, int count) {
  if (const auto task = taskOfStars(levelEvolution)) AddProgressTask(*task, count, true);
}

void QuestController::CountOwnedTanks() {
  const auto hub = DataManager::Instance();
  QuestManager::Counts counts;
  // Each tank can count twice, by its mix and by its stars. Tasks for which no tank is found are
  // not in the map, so their counters stay as they are.
  for (const auto& [type, tank] : hub->AllDataTankOwn) {
    if (const auto task = taskOfGeneration(hub->dbCharacter().GetDatabaseCharacter(type).mix)) ++counts[*task];
    if (const auto task = taskOfStars(tank->levelEvolution)) ++counts[*task];
  }
  AddProgress(counts, false);
}

void QuestController::OnAddItem(const DB_Item& db, const DataItem&, bool isLast) {
  // A purple item counts for both tasks. Five items with two purple ones among them give OwnItem 5
  // and OwnEpicItem 2 when the last arrives.
  if (db.rarity == ERarity::Purple) ++itemsAdded[OwnEpicItem];
  ++itemsAdded[OwnItem];
  if (isLast) AddProgress(std::exchange(itemsAdded, {}), true);
}

// This quest and the next count the best so far, not a sum. The beginner's list is never reset, so it knows that best.
void QuestController::OnUpgradeItem(const DataItem& item) {
  // The value replaces the counter, so a lower one must be held back: after a level of 8, another
  // item that reaches 3 changes nothing.
  if (quests().GetProgressTask(EQuestType::Beginner, OwnItemLevelX) <= item.level)
    AddProgressTask(OwnItemLevelX, item.level, false);
}

void QuestController::OnEquipItem(ItemManager& manager, const DataItem&) {
  // Wearing fewer items later doesn't lower the counter, as only a higher number is passed on.
  const int worn = manager.CountItemEquip();
  if (quests().GetProgressTask(EQuestType::Beginner, EquipXItem) < worn) AddProgressTask(EquipXItem, worn, false);
}
