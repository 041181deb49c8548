/*
 * Shows the account on this device beside the server's copy and carries out the choice. Init must
 * fill both cards before a button is used, and selects the server's copy at first. A click on one
 * card unselects the other, so confirming need only look at inforOld. Keeping the current account
 * sends it to the server; taking the copy ends in loading scene 0.
 */
#include "screens/profile/TabConfirmSynchData.h"

#include "data/DataManager.h"
#include "data/GameManager.h"
#include "engine/interface/Button.h"
#include "engine/Owned.h"
#include "engine/Scenes.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIManager.h"
#include "screens/profile/HoldInforSyncData.h"
#include "widgets/Waiting.h"

DESCRIBE(TabConfirmSynchData, UIBase, btnConfirm, btnCancel, inforCur, inforOld)

void TabConfirmSynchData::Setup() {
  UIBase::Setup();
  BindClick(btnConfirm, this, &TabConfirmSynchData::OnConfirmSynchData);
  BindClick(btnCancel, this, &TabConfirmSynchData::OnCancelSynchData);
  BindClick(inforCur->btnSelect, this, [this] { OnClickSelectData(*inforCur, *inforOld); });
  BindClick(inforOld->btnSelect, this, [this] { OnClickSelectData(*inforOld, *inforCur); });
}

void TabConfirmSynchData::Init(std::shared_ptr<DataUser> oldData) {
  const auto curData = std::make_shared<DataUser>(DataManager::Instance()->GetAllDataToPushServer());
  // The time is set on the DataUser made for the card, not on the account in use.
  curData->lastSave = GameManager::GetTimestampRequest(0);
  inforCur->Init(curData, false);
  inforOld->Init(std::move(oldData), true);
}

void TabConfirmSynchData::OnClickSelectData(HoldInforSyncData& inforSelect, HoldInforSyncData& inforUnselect) {
  inforSelect.SetSelect(true);
  inforUnselect.SetSelect(false);
}

void TabConfirmSynchData::OnConfirmSynchData() {
  inforOld->IsSelect ? OnUseOldData() : OnUseCurData();
}

void TabConfirmSynchData::OnUseCurData() {
  Waiting::Begin();
  DataManager::Instance()->RequestSaveNewDataUser(engine::owned(this, [this](int answer) {
    Waiting::End();
    // Only answer 1 closes the tab. After any other it stays open, and the player can choose
    // again.
    if (answer == 1) Hide();
    ShowToast(answer == 1 ? "request_success" : "request_faild");
    UIManager::Instance()->RefreshUI();
  }));
}

void TabConfirmSynchData::OnUseOldData() {
  DataUser copy = *inforOld->dataUser;  // taking it over empties it, and the player may have to try again
  // The scene is loaded only after the copy was taken over; otherwise the tab stays as it is.
  if (!DataManager::Instance()->SyncData(copy)) return ShowToast("request_faild");
  engine::Scenes::load(0);
}
