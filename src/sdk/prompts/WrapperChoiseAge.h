#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Label;
}

// Asks a new player for his age. The answer is neither kept nor sent.
class WrapperChoiseAge : public engine::Component {
  DESCRIBED(WrapperChoiseAge)

  engine::Ref<engine::Label> Agetxt;
  engine::Ref<engine::Button> LeftBtn, RightBtn;
  engine::Ref<engine::Button> btClose;
  int minValue = 0, maxValue = 99;
  int TimeAutoClose = -1;  // seconds, if more than 5

  void PreClick();
  void NextClick();
  void onClose();
  void onStarted() override;

 private:
  void Change(int years);

  int currValue = 18;
  bool isCallAction = false;  // closed already
};
