#pragma once

#include "records/saved/DataCommander.h"

// Keeps the player's tournament record. Every change is saved at once.
class CommanderDataManager {
 public:
  static constexpr int StartElo = 1000;

  std::shared_ptr<DataCommander> DbCommander;

  // The manager that the hub owns, and the player's record in it.
  static CommanderDataManager& Current();
  static DataCommander& Data() { return *Current().DbCommander; }

  void LoadDataCommander();
  void SaveDataCommander() const;
  void SynchData(const DataUser& newData);
  void OnNewDay();

  void UpdateFormation(const std::vector<std::int16_t>& formation);
  // The best rank of this tournament opens the chests up to its own.
  int BestRank() const;
  bool IsChestFull(int index) const;
  bool HasFullChest() const;  // one that can be taken: the lesson of the first visit covers them all
  void ClaimCommanderChest(int index);
  // Whether the next reward of today is still a boosted one. Asking uses one up.
  bool GetBoostedCommanderCurrency();
  void ResetBoostedCommanderCurrencyPerDay();

  int GetItemExchangePurchased(const ItemExchangePurchased& item) const;
  void UpdateItemExchangePurchased(const ItemExchangePurchased& item, int count);
  // Unix milliseconds of the next Sunday, 00:00 UTC.
  static std::int64_t EndOfShopWeek();
  // Empties the counts when a new week has begun.
  void ResetItemExchangedPurchased();

  void AddBattleLog(const BattleLog& log);
  void SaveDataBattleLog(const std::vector<BattleLog>& logs);
  // Takes the result of a battle; the answer is the streak.
  int UpdateEloStatus(bool win, int newElo);
  // Puts the player as he is now into the ranking, and sorts it. The answer is his place, from 1.
  int UpdatePlayerRank();
  void SaveCachedTopPlayer(std::vector<std::shared_ptr<DataUser>> players);
  // A tournament that starts at another time is a new one.
  void SaveDataCommanderTournamentInfo(const CommanderTournamentInfo& info);
  void CompleteRedirectToMode();
  void CompleteTutorial();

 private:
  void Init();
};
