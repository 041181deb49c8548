#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Image;
class Label;
}
class AvatarPopup;
class PlayerLook;
class TabConfirmSynchData;
struct DataUser;

// Who the player is and how far he has come. Here he signs in, saves his account and gets it back.
class UiProfile : public UIBase {
  DESCRIBED(UiProfile)

  engine::Ref<PlayerLook> look;
  engine::Ref<engine::Label> txtPlayerId, txtStar, txtLevel, txtVip;
  engine::Ref<engine::Image> iconVip;
  engine::Ref<engine::Object> infor;  // the picker takes its place
  engine::Ref<AvatarPopup> avatarPopup;
  engine::Ref<engine::Button> btnEditName, btnChangeAvatar, btnInfor;
  engine::Ref<engine::Button> btnSave, btnSynch, btnLoginGG;
  engine::Ref<engine::Button> btnLoginGameCenter;  // of other devices
  std::vector<std::string> spBtnSynchData;         // 0: the two copies have been brought together; 1: not yet
  engine::Ref<engine::Label> txtAccount;           // what the buttons of the account are for
  engine::Ref<TabConfirmSynchData> tabConfirmSynchData;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void ShowAccount(bool isSignedIn);
  void OnClickEditName();
  void OnClickInfor();
  void OnClickChangeAvatar();
  void OnClickLogin();
  void OnClickSave();
  void AskToReplaceCopy();
  void Save(bool isLimitRq);
  void OnClickSynchData();
  void FetchCopy(std::function<void()> ifThereIsNone);
};
