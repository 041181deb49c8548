#pragma once

#include "engine/Component.h"

namespace engine {
class Label;
}

// Says how the tank's power has changed, for two seconds.
class ToastPower : public engine::Component {
  DESCRIBED(ToastPower)

  engine::Ref<engine::Label> txtFrom;  // the old value, with what came or went
  engine::Ref<engine::Label> txtTo;

  void Init(int from, int to);
  void SetValue(int from, int to);

 private:
  engine::Routine Disappear();
};
