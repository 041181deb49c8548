#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
}

// One of the difficulties of a level.
class BtnSelectLevelDiff : public engine::Component {
  DESCRIBED(BtnSelectLevelDiff)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Image> imgBg, imgIcon, imgStar;
  engine::Ref<engine::Object> objSelect;
  engine::Ref<engine::Object> objLock;  // it opens with the one before it

  bool IsSetup = false;

  void Init(std::string_view spbg, std::string_view icon, std::string_view star, bool isLocked);
  void Select(bool isSelect) { objSelect->setActive(isSelect); }
};
