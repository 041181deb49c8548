#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}

// A level on the map.
class BtnSelectLevel : public engine::Component {
  DESCRIBED(BtnSelectLevel)

  engine::Ref<engine::Button> btn;
  std::vector<engine::Ref<engine::Image>> imgStars;
  engine::Ref<engine::Image> imgBg;
  engine::Ref<engine::Label> txtLevel;
  engine::Ref<engine::Object> objSelect;  // marks the newest one

  bool IsSetup = false;
  int Level = 0;

  // `star`: an empty one and an earned one. `bg`: locked and open.
  void Init(const std::vector<std::string>& star, const std::vector<std::string>& bg, int amount, int level,
            bool isUnlock, bool isSelect);
};
