#pragma once

#include "engine/Component.h"

// On the shade over a skill that isn't ready: it shrinks between two bright hands, if it has any. Once it is gone, the
// control below swells for a moment.
class WaitDial : public engine::Component {
  DESCRIBED(WaitDial)

  engine::Ref<engine::Object> hands;
  engine::Ref<engine::Object> hand;  // the one that goes round

  void onFrame() override;

 private:
  bool isWaiting = false;
};
