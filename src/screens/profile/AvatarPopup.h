#pragma once

#include "framework/ui/UIBase.h"

class AvatarObj;

// The profile's picker: one tab of pictures and one of frames. A choice counts at once.
class AvatarPopup : public UIBase {
  DESCRIBED(AvatarPopup)

  engine::Ref<AvatarObj> avatarPf;
  engine::Ref<engine::Object> holdAllAvatar, tickIcon;
  engine::Ref<engine::Button> btnAvatar, btnFrame;
  std::vector<std::string> btSpr;  // 0: the selected tab; 1: the other

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void OnSelectClick(int index);

 private:
  enum class Tab { None, Avatars, Frames };

  void OnClickAvatarTab() { OpenTab(Tab::Avatars); }
  void OnClickFrameTab() { OpenTab(Tab::Frames); }
  void OnClickSelectButton();
  void OpenTab(Tab tab);
  void Initialized();
  void UpdateTickIcon(const AvatarObj& item);
  int& Selected() { return tabId == Tab::Avatars ? selectAvatarID : selectFrameID; }

  std::vector<engine::Ref<AvatarObj>> allAvatars;
  Tab tabId = Tab::None;
  int selectAvatarID = 0, selectFrameID = 0;
};
