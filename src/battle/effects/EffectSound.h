#pragma once

#include "engine/Component.h"

// What an effect sounds like. A template rings it as it shows the effect; one that is hidden is silent.
class EffectSound : public engine::Component {
  DESCRIBED(EffectSound)

  std::string sound;  // below "Audio/"

  void Ring();
};
