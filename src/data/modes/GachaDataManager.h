/*
 * Declares the owner of the saved pull record, which is loaded or synchronised before its counters
 * are reset.
 */
#pragma once

#include "records/saved/DataDraws.h"

struct DataUser;

// The counters of the pulls.
class GachaDataManager {
 public:
  std::shared_ptr<DataGacha> DbGacha;

  void LoadDataGacha();
  void SaveDataGacha() const;
  void OnNewDay();
  void OnNewWeek();
  void SynchData(const DataUser& newData);

 private:
  void Init();
};
