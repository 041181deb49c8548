#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
}

// The player's rank on the main page. It leads to all ranks.
class MilitaryBtn : public engine::Component {
  DESCRIBED(MilitaryBtn)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Image> imgIcon;

  void Init();

 private:
  static void OnClick();
  bool IsSetup = false;
};
