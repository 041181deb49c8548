#pragma once

#include "engine/Component.h"

// On the shade over a skill that isn't ready: two bright hands hold its edges while it shrinks. Once it is gone, the
// control below swells for a moment.
class WaitDial : public engine::Component {
  DESCRIBED(WaitDial)

  engine::Ref<engine::Object> hands;
  engine::Ref<engine::Object> hand;  // the one that goes round

  void onFrame() override;
};
