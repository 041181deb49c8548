#pragma once

#include "engine/Component.h"

// Carries the game's own remote keys to its settings and managers. It stands last in the game's scene: a fetch may be
// quicker than that scene, and its keys then wait until the managers are there.
class FIRParserOtherConfig : public engine::Component {
  DESCRIBED(FIRParserOtherConfig)

  static void parserInGameConfig();

  void onStarted() override;
};
