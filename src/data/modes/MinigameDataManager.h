#pragma once

#include "records/enums/Events.h"
#include "records/saved/DataDraws.h"

struct DataUser;

// Where the player stands in the small games.
class MinigameDataManager {
 public:
  std::shared_ptr<DataMinigame> DbMinigame;

  // The player's record, as the hub holds it.
  static DataMinigame& Record();
  static void Save();

  // Changes of his record, each of which is saved at once.
  static void ShowTutMinigameDrawCard();
  static void ShowTutMinigameOpenChest();
  static void SetLastTimeOpenChest(std::int64_t time);
  static void SetLastTimeDrawCard(std::int64_t time);
  static void SetLastTimePurchaseRollDicePack(std::int64_t time);
  static void SetLastTimePurchaseSlotMachinePack(std::int64_t time);
  static void SetCurrentRollDiceIndex(int index);
  static void CompleteRoundMinigameRollDice();
  static void RolledMinigame12Slot(int idx);
  static void ReceiveDailyReward12Slot();

  void LoadDataMinigame();
  void SaveDataMinigame() const;
  void OnNewDay();
  void SynchData(const DataUser& newData);

  // The game of a new event is played from its start.
  void BeginEvent(EEventName name);
};
