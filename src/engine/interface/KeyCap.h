#pragma once

#include "engine/Component.h"

namespace engine {

class Label;

// Shows the first key of the control that it stands in, as long as the player sits at a keyboard.
class KeyCap final : public Component {
  DESCRIBED(KeyCap)

  Ref<Label> cap;  // on a child, which is hidden for fingers

  void onStarted() override;
  void onFrame() override;
};

}
