#pragma once

#include "engine/Component.h"

// One of the game's own views in which a native ad could stand.
class AdsNativeObject : public engine::Component {
  DESCRIBED(AdsNativeObject)

  std::string placement;
};
