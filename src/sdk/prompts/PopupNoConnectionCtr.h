#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Label;
}

// Says that something can't be had without a connection.
class PopupNoConnectionCtr : public engine::Component {
  DESCRIBED(PopupNoConnectionCtr)

  engine::Ref<engine::Label> title, msgtxt;
  engine::Ref<engine::Button> Close;

  void onStarted() override;
};
