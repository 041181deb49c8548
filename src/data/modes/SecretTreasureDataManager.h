#pragma once

#include "records/saved/DataModes.h"

struct DataUser;

// How far the player has come in the treasure run. Every change is saved at once.
class SecretTreasureDataManager {
 public:
  std::shared_ptr<DataSecretTreasure> DbSecretTreasure;

  void LoadDataSecretTreasure();
  void SaveDataSecretTreasure() const;
  void SynchData(const DataUser& newData);

  void NextSecretTreasureLevel();
  void ConsumeFreeEntrance();
  void ResetFreeEntrance(int toValue);
  void CompleteTutorial();
  void CompleteRedirectToMode();
};
