#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
}

// The icon of a skill. The screens fill it in.
class BtnSkillUi : public engine::Component {
  DESCRIBED(BtnSkillUi)

  engine::Ref<engine::Button> btn;  // may be missing
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Object> objLock;  // may be missing
  bool IsSetup = false;
};
