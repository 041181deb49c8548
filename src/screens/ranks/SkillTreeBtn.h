#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
}

// Leads from the workshop to the skill tree, once that has opened.
class SkillTreeBtn : public engine::Component {
  DESCRIBED(SkillTreeBtn)

  engine::Ref<engine::Button> btn;

  void Init();

 private:
  bool IsSetup = false;
};
