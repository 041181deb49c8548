#pragma once

#include "framework/Singleton.h"
#include "records/saved/DataDraws.h"

struct DataUser;

// The player's state at the spin wheel.
class SpinManager : public Singleton<SpinManager> {
  DESCRIBED(SpinManager)
 public:
  std::shared_ptr<DataSpin> dataSpin;

  void onCreated() override;

  // A free spin or a ticket is there.
  bool HasNoti() const;
  bool IsFreeSpin() const;
  void SaveDataSpin() const;

 private:
  void OnNewDay();
  void OnSynchData(DataUser& newData);
};
