#pragma once

#include "records/saved/DataModes.h"

struct DataUser;

// How far the player has come in the dungeon. Every change is saved at once.
class DungeonDataManager {
 public:
  std::shared_ptr<DataDungeon> DbDungeon;

  void LoadDataDungeon();
  void SaveDataDungeon() const;
  void SynchData(const DataUser& newData);

  void NextDungeonLevel();
  void ConsumeFreeEntrance();
  void ResetFreeEntrance(int toValue);
  void IncreaseDropRate(float increaseRate);  // of red crystals
  void ResetDropRate();
  void CompleteTutorial();
  void CompleteRedirectToMode();

 private:
  void Init();
};
