#pragma once

#include "engine/Component.h"

// The one place that decides who answers the game: a real service, or its stand-in on this device. It stands first in
// the first scene, before anything asks.
class OutsideWorld : public engine::Component {
  DESCRIBED(OutsideWorld)

  void onCreated() override;
};
