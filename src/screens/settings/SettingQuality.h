#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Button;
}

// The player's own choice of how much is drawn, in place of what the device was judged to bear.
class SettingQuality : public engine::Component {
  DESCRIBED(SettingQuality)

  std::vector<engine::Ref<engine::Button>> btnQuality;  // by EQuality
  std::vector<engine::Ref<engine::Object>> chosenMarks;

  void onEnabled() override { ShowChosen(); }
  void onStarted() override;

 private:
  void ShowChosen();
};
