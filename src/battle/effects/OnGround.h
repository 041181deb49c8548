#pragma once

#include "engine/Component.h"

// Lays its object on the ground when it first appears: the drawing of a sign that is put up in the air.
class OnGround : public engine::Component {
  DESCRIBED(OnGround)

  void onStarted() override;
};
