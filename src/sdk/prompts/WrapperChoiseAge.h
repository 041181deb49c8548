#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
}

// The popup that asks a new player for his age. When it closes, the game begins.
class WrapperChoiseAge : public engine::Component {
  DESCRIBED(WrapperChoiseAge)

  engine::Ref<engine::Button> btClose;
  int TimeAutoClose = -1;  // seconds, if more than 5

  void onClose();
  void onStarted() override;

 private:
  bool isCallAction = false;  // closed already
};
