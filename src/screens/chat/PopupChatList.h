#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class InputField;
class Label;
}

// One language room to choose.
class BtnChannelChat : public engine::Component {
  DESCRIBED(BtnChannelChat)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Label> txtChannelName;

  bool IsSetup = false;
};

// The chat's picker of a language room and a channel in it. The chat's screen acts on its two buttons.
class PopupChatList : public engine::Component {
  DESCRIBED(PopupChatList)

  engine::Ref<engine::Object> holdAll;
  engine::Ref<BtnChannelChat> btnChannelPf;
  std::vector<std::string> spChannelSelect;  // 0: normal; 1: selected
  engine::Ref<engine::InputField> inputChannel;
  engine::Ref<engine::Button> btnEnterChannel, btnClose;

  int curLang = 0;

  void Show();
  void Hide();

 private:
  void InitChannel();
  void OnClickChanelChat(int room);

  std::vector<engine::Ref<BtnChannelChat>> listChannel;
};
