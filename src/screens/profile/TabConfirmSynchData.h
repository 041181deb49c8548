#pragma once

#include "framework/ui/UIBase.h"

class HoldInforSyncData;
struct DataUser;

// The profile's choice between the account on this device and the server's copy. The one chosen replaces the other.
class TabConfirmSynchData : public UIBase {
  DESCRIBED(TabConfirmSynchData)

  engine::Ref<engine::Button> btnConfirm;
  engine::Ref<engine::Button> btnCancel;              // keeps this device's account, and sends it
  engine::Ref<HoldInforSyncData> inforCur, inforOld;  // this device, and the server

  void Setup() override;
  void Init(std::shared_ptr<DataUser> oldData);

 private:
  void OnClickSelectData(HoldInforSyncData& inforSelect, HoldInforSyncData& inforUnselect);
  void OnConfirmSynchData();
  void OnCancelSynchData() { OnUseCurData(); }
  void OnUseCurData();
  void OnUseOldData();
};
