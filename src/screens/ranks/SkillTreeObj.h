#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Frame;
class Image;
}
struct DB_SkillTreeStats;

// One stage of the skill tree, hanging on its bough.
class SkillTreeObj : public engine::Component {
  DESCRIBED(SkillTreeObj)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Frame> rect;
  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Object> objLock;
  engine::Ref<engine::Object> objDone, objSelect;  // the screen sets these two

  const DB_SkillTreeStats* data = nullptr;
  bool IsSetup = false;

  void Init(const DB_SkillTreeStats& d, bool isAvtive);
};
