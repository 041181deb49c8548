#pragma once

#include "records/saved/DataDraws.h"

struct DataUser;

// Where the player stands in the small games. Whoever changes the record saves it.
class MinigameDataManager {
 public:
  std::shared_ptr<DataMinigame> DbMinigame;

  // Those of the player.
  static DataMinigame& Record();
  static void Save();

  void LoadDataMinigame();
  void SaveDataMinigame() const;
  void OnNewDay();
  void SynchData(const DataUser& newData);

  // The event of a game has ended.
  void ClearDataRollDice();
  void ClearDataSlotMachine();
  void ClearData12Slot();
};
