#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {

// Says that what stands in its frame is opaque. While that frame fills the screen, its canvas draws nothing that lies
// beneath, so the pictures of covered pages can leave the memory.
class Backdrop : public Component {
  DESCRIBED(Backdrop)

  static std::vector<const Backdrop*> thatFillTheScreen();

  void onEnabled() override;
  void onDisabled() override;
};

}
