#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
}

// Leads from the workshop to the skill tree, once that has opened. The workshop sets its red dot.
class SkillTreeBtn : public engine::Component {
  DESCRIBED(SkillTreeBtn)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Object> noti;

  void Init();

 private:
  bool IsSetup = false;
};
