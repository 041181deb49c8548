/*
 * Holds one DataCommander record in memory and writes the whole of it to its file after a change.
 * The record comes from that file or from a synced account, and both ways run Init, which fills
 * the gaps that the other methods rely on. One of the two must have run before anything else is
 * called. Battle results flow through UpdateEloStatus into the elo, the ranking and the streak,
 * while OnNewDay resets the daily and weekly counts.
 */
#include "data/modes/CommanderDataManager.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/CommanderLevelConfig.h"
#include "engine/At.h"
#include "framework/MGTime.h"
#include "framework/store/LoadOrNew.h"

namespace {

constexpr char FILE_DATA_COMMANDER[] = "data_commander.eddaa";
constexpr std::size_t Chests = 11;  // one for each rank

// The ranking is saved with every change of the record, so it holds no more of the player than of the others.
std::shared_ptr<DataUser> ownEntry() {
  const auto own = std::make_shared<DataUser>(DataManager::Instance()->GetAllDataToPushServer());
  // Only this copy is emptied; the account itself keeps its data.
  own->otherData.clear();
  return own;
}

}

CommanderDataManager& CommanderDataManager::Current() {
  return *DataManager::Instance()->commanderDataManager;
}

void CommanderDataManager::LoadDataCommander() {
  DbCommander = LoadOrNew<DataCommander>(FILE_DATA_COMMANDER);
  Init();
}

void CommanderDataManager::Init() {
  DataCommander& data = *DbCommander;
  // A record without a formation gets the first owned tanks, up to the limit. Fields that are
  // already filled stay as they are, so Init can run after each load.
  if (data.formation.empty()) {
    for (const auto& [key, tank] : DataManager::Instance()->AllDataTankOwn) {
      if (data.formation.size() < ConfigStats::cfMaxChooseCardTank) data.formation.push_back(tank->type.id);
    }
  }
  // An elo of 0 marks a record that hasn't been started.
  if (data.elo == 0) data.elo = data.highestElo = StartElo;
  // Keeps the claims already made and adds missing ones as unclaimed, so that a chest index from 0
  // to 10 can be read.
  data.claimedCommanderChest.resize(Chests);
  // SaveDataCommanderTournamentInfo reads the old start time through this pointer, so it must not
  // be null.
  if (!data.commanderTournamentInfo) data.commanderTournamentInfo = std::make_shared<CommanderTournamentInfo>();
}

void CommanderDataManager::SaveDataCommander() const {
  SaveLoadUtil::SaveData(*DbCommander, FILE_DATA_COMMANDER);
}

void CommanderDataManager::SynchData(const DataUser& newData) {
  // Starts from a new record, so logs, claims, streak and shop counts of the old one are dropped.
  // Init has to come before the account's values, or it would have no gaps to fill and its
  // defaults would replace nothing.
  DbCommander = std::make_shared<DataCommander>();
  Init();
  DbCommander->formation = newData.FormationPvP.value_or(std::vector<std::int16_t>{});
  DbCommander->elo = newData.eloPvP;
  SaveDataCommander();
}

void CommanderDataManager::OnNewDay() {
  ResetBoostedCommanderCurrencyPerDay();
  ResetItemExchangedPurchased();
}

void CommanderDataManager::UpdateFormation(const std::vector<std::int16_t>& formation) {
  DbCommander->formation = formation;
  SaveDataCommander();
}

int CommanderDataManager::BestRank() const {
  return CommanderLevelConfig::Current().GetPVPRank(DbCommander->highestElo);
}

bool CommanderDataManager::IsChestFull(int index) const {
  // A best rank of 3 opens chests 0 to 3, each until it is claimed.
  return BestRank() >= index && !engine::at(DbCommander->claimedCommanderChest, index);
}

bool CommanderDataManager::HasFullChest() const {
  for (int index = 0; index < static_cast<int>(Chests); ++index) {
    // One full chest settles the answer, which then depends only on the tutorial.
    if (IsChestFull(index)) return DbCommander->hasCompletedTutorial;
  }
  return false;
}

void CommanderDataManager::ClaimCommanderChest(int index) {
  engine::at(DbCommander->claimedCommanderChest, index) = true;
  SaveDataCommander();
}

bool CommanderDataManager::GetBoostedCommanderCurrency() {
  const int limit = ConfigStats::Instance()->commanderLevelConfig->boostedCommanderCurrencyPerDay;
  // With a limit of 3, the first three calls of a day answer true and the fourth false, without
  // counting further.
  if (DbCommander->boostedCommanderCurrencyUsed >= limit) return false;
  ++DbCommander->boostedCommanderCurrencyUsed;
  SaveDataCommander();
  return true;
}

void CommanderDataManager::ResetBoostedCommanderCurrencyPerDay() {
  DbCommander->boostedCommanderCurrencyUsed = 0;
  SaveDataCommander();
}

int CommanderDataManager::GetItemExchangePurchased(const ItemExchangePurchased& item) const {
  return ValueOf(DbCommander->cachedItemExchangedPurchasedDictionary, item);
}

void CommanderDataManager::UpdateItemExchangePurchased(const ItemExchangePurchased& item, int count) {
  ValueIn(DbCommander->cachedItemExchangedPurchasedDictionary, item) += count;
  SaveDataCommander();
}

std::int64_t CommanderDataManager::EndOfShopWeek() {
  const std::int64_t now = MGTime::GetUtcTime();
  const auto day = static_cast<std::int64_t>(MGTime::TimestampToWeekDays(now));
  // The division cuts the time down to midnight. On day 3 the end is 4 days on; on day 0, Sunday
  // itself, it is a full 7.
  return now / MGTime::Day * MGTime::Day + (7 - day) * MGTime::Day;
}

void CommanderDataManager::ResetItemExchangedPurchased() {
  // The text is the same on each day of one week, so a different one means that a new week has
  // begun. The step back puts the date just inside the week that ends.
  const std::string weekEnd = engine::writeDate(MGTime::TimestampToDateTime(EndOfShopWeek()) - engine::TimeSpan(1));
  if (DbCommander->nextTimeResetShopPvp != weekEnd) {
    DbCommander->cachedItemExchangedPurchasedDictionary.clear();
    DbCommander->nextTimeResetShopPvp = weekEnd;
  }
  SaveDataCommander();
}

void CommanderDataManager::AddBattleLog(const BattleLog& log) {
  // The newest log stands first.
  DbCommander->battleLogs.insert(DbCommander->battleLogs.begin(), log);
  SaveDataCommander();
}

void CommanderDataManager::SaveDataBattleLog(const std::vector<BattleLog>& logs) {
  DbCommander->battleLogs = logs;
  SaveDataCommander();
}

int CommanderDataManager::UpdateEloStatus(bool win, int newElo) {
  DataCommander& data = *DbCommander;
  // Set before the ranking is updated, so that the player is placed as he stands after the battle.
  data.elo = newElo;
  UpdatePlayerRank();
  if (win) {
    data.highestElo = std::max(data.highestElo, newElo);
    // The sign tells wins from losses: a win after -2 gives 1, and a loss after 4 gives -1.
    data.winStreak = std::max(data.winStreak, 0) + 1;
  } else {
    data.winStreak = std::min(data.winStreak, 0) - 1;
  }
  SaveDataCommander();
  return data.winStreak;
}

// Changes the ranking in memory only; the caller has to save it.
int CommanderDataManager::UpdatePlayerRank() {
  auto& players = DbCommander->cachedTopPlayer;
  const auto own = ownEntry();
  const auto place = std::ranges::find_if(players, [&](const auto& player) { return player->userId == own->userId; });
  if (place == players.end()) {
    players.push_back(own);
  } else {
    *place = own;
  }
  // Stable, so players of equal elo keep their order, and one just added comes after those who
  // were level with him.
  std::ranges::stable_sort(players, std::greater{}, [](const auto& player) { return player->eloPvP; });
  // Compares pointers, which finds the very entry put in above.
  return static_cast<int>(std::ranges::find(players, own) - players.begin()) + 1;
}

void CommanderDataManager::SaveCachedTopPlayer(std::vector<std::shared_ptr<DataUser>> players) {
  DbCommander->cachedTopPlayer = std::move(players);
  const auto own = ownEntry();
  const auto isOwn = [&](const auto& player) { return player->userId == own->userId; };
  // An entry of the player that is already in the list is kept as it came. A missing one goes to
  // the end, and the order is left to UpdatePlayerRank.
  if (std::ranges::none_of(DbCommander->cachedTopPlayer, isOwn)) DbCommander->cachedTopPlayer.push_back(own);
  SaveDataCommander();
}

void CommanderDataManager::SaveDataCommanderTournamentInfo(const CommanderTournamentInfo& info) {
  // Compared before the old info is replaced. A new start closes the chests again and takes the
  // best elo back to StartElo, while the current elo and the streak stay.
  if (info.startTime != DbCommander->commanderTournamentInfo->startTime) {
    DbCommander->claimedCommanderChest.assign(Chests, false);
    DbCommander->highestElo = StartElo;
  }
  DbCommander->commanderTournamentInfo = std::make_shared<CommanderTournamentInfo>(info);
  SaveDataCommander();
}

void CommanderDataManager::CompleteRedirectToMode() {
  DbCommander->hasCompletedRedirectToMode = true;
  SaveDataCommander();
}
void CommanderDataManager::CompleteTutorial() {
  // Until this is set, HasFullChest answers false.
  DbCommander->hasCompletedTutorial = true;
  SaveDataCommander();
}
