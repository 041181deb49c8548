#pragma once

#include "engine/Component.h"

// The gate that a boss comes out of.
class EndGameBattle : public engine::Component {
  DESCRIBED(EndGameBattle)

  engine::Ref<engine::Object> Gate;

  void Action();
  void OpenGate();
};
