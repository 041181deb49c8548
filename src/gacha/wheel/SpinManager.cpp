#include "gacha/wheel/SpinManager.h"

#include "data/DataManager.h"
#include "framework/GameManager.h"
#include "framework/store/LoadOrNew.h"
#include "records/saved/DataOther.h"
#include "records/saved/DataUser.h"

DESCRIBE(SpinManager, engine::Component)

namespace {
constexpr char FILE_DATA_SPIN[] = "xluvzg_ldgazno.umqlp";
}

void SpinManager::onCreated() {
  Singleton::onCreated();
  dataSpin = LoadOrNew<DataSpin>(FILE_DATA_SPIN);
  GameManager::OnNewDay->add(this, &SpinManager::OnNewDay);
  GameManager::OnSyncData->add(this, &SpinManager::OnSynchData);
}

bool SpinManager::HasNoti() const {
  const auto hub = DataManager::Instance();
  return IsFreeSpin() || hub->GetRes(RES_type::SpinTicket, 0) > 0 || hub->GetRes(RES_type::SpinTicket, 1) > 0;
}

bool SpinManager::IsFreeSpin() const {
  return DataManager::Instance()->GetIntValue(EKeyInt::count_free_spin) < 1;
}

void SpinManager::SaveDataSpin() const {
  SaveLoadUtil::SaveData(*dataSpin, FILE_DATA_SPIN);
}

void SpinManager::OnNewDay() {
  dataSpin->listCountDailyAdsNormalPack.clear();
  DataManager::Instance()->SetIntValue(EKeyInt::count_free_spin, 0);
  DataManager::Instance()->SetIntValue(EKeyInt::count_ads_spin, 0);
  SaveDataSpin();
}

void SpinManager::OnSynchData(DataUser& newData) {
  dataSpin = OrNew(newData.OtherData->spin);
  SaveDataSpin();
}
