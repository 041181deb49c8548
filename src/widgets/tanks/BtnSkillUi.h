#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
}

// The icon of a skill. The screens fill it in.
class BtnSkillUi : public engine::Component {
  DESCRIBED(BtnSkillUi)

  engine::Ref<engine::Button> btn;  // this and the lock only in the workshop
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Object> objLock;
  bool IsSetup = false;
};
