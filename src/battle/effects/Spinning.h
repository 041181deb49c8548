#pragma once

#include "engine/Component.h"

// Turns its object clockwise without end, in the battle's time: the picture of a bullet that tumbles.
class Spinning : public engine::Component {
  DESCRIBED(Spinning)

  float seconds = 1;  // of one turn

  void onFrame() override;
};
