#pragma once

#include <vector>

#include "engine/Component.h"

class BaseCharacter;
class ObjSkillUI;

// The icons of what the player's tank does by itself.
class CoolDownAutoSkill : public engine::Component {
  DESCRIBED(CoolDownAutoSkill)

  engine::Ref<ObjSkillUI> skillUI;  // the others are copies of it
  engine::Ref<engine::Object> holdSkill;

  // Without a unit, none are shown.
  void Init(const engine::Ref<BaseCharacter>& basechar);
  void onEnabled() override { onStep(); }  // the curtain uncovers them after the frame's steps
  void onStep() override;

 private:
  engine::Ref<BaseCharacter> character;
  std::vector<engine::Ref<ObjSkillUI>> listAutoSkillUI;
};
