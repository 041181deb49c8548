#pragma once

#include "records/enums/Battle.h"
#include "records/saved/DataModes.h"

struct DataUser;

// How far the player has come in the four towers of trials. Every change is saved at once.
class TowerOfTrialsDataManager {
 public:
  std::shared_ptr<DataTowerOfTrials> DbTowerOfTrials;

  void LoadDataTowerOfTrials();
  void SaveDataTowerOfTrials() const;
  void SynchData(const DataUser& newData);

  int CurrentTowerOfTrialsLevel(ETowerType tower) const;  // 1 for a value that is no tower
  void NextTowerOfTrialsLevel(ETowerType tower);
  std::optional<DataTypeResource> SelectedTank(ETowerType tower) const;
  bool IsRemembered(ETowerType tower) const;
  void SelectTowerTank(const DataTypeResource& tank, ETowerType tower, bool isRemembered);
  void CompleteTutorial();
};
