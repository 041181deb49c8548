#pragma once

#include "engine/Component.h"

// Tells the player when his game can't be saved, tries again for him, and asks what to do about a part that was lost or
// can't be read. He is told over whatever is open: what he earns meanwhile would be gone when he closes the game.
class SaveWatch : public engine::Component {
  DESCRIBED(SaveWatch)
 public:
  void onStarted() override;

 private:
  engine::Routine TellOfRefusals();
  engine::Routine AskAboutLosses();
};
