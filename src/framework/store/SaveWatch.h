#pragma once

#include "engine/Component.h"

// While the device refuses to save, as on a full disk, this tries again and again, and tells the player: what he earns
// meanwhile would be gone when he closes the game.
class SaveWatch : public engine::Component {
  DESCRIBED(SaveWatch)
 public:
  void onStarted() override;
  void onPaused(bool paused) override;
  void onQuit() override;

 private:
  engine::Routine Watch();
};
