#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Label;
}

// A number of years between two arrows. It is neither kept nor sent.
class ChooseAgeCtr : public engine::Component {
  DESCRIBED(ChooseAgeCtr)

  engine::Ref<engine::Label> Agetxt;
  engine::Ref<engine::Button> LeftBtn, RightBtn;
  int minValue = 0, maxValue = 99;

  void PreClick() { Change(-1); }
  void NextClick() { Change(1); }
  void onStarted() override;

 private:
  void Change(int years);

  int currValue = 18;
};
