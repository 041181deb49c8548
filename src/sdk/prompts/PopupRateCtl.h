#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Button;
}

// Asks how the player likes the game. Whoever likes it is led to the store to say so there.
class PopupRateCtl : public engine::Component {
  DESCRIBED(PopupRateCtl)

  std::vector<engine::Ref<engine::Button>> star;   // one to five
  std::vector<engine::Ref<engine::Object>> stars;  // their highlights
  engine::Ref<engine::Button> Rate, Close;

  void onEnabled() override { Choose(0); }
  void onStarted() override;

 private:
  void Choose(int count);
  void onRate();

  int countStar = 0;
};
