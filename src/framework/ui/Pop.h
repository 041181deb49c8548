#pragma once

#include "engine/animation/Tween.h"
#include "engine/Component.h"

// Lets a window pop up, and away. A window that closes is gone at once, for whoever asks and for the next press; it is
// only seen for a moment longer.
class Pop final : public engine::Component {
  DESCRIBED(Pop)

  void onEnabled() override;
  void onDisabled() override;

 private:
  engine::Tween opening;
  std::uint64_t openedIn = 0;  // the number of the frame
};
