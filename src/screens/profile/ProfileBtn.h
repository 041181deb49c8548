#pragma once

#include "engine/Component.h"

namespace engine {
class Label;
}
class AvatarObj;

// The player's picture, name and power at home. It leads to his profile.
class ProfileBtn : public engine::Component {
  DESCRIBED(ProfileBtn)

  engine::Ref<AvatarObj> avatar;
  engine::Ref<engine::Label> txtPlayerName, txtPower;

  void Init();
  void OnClickProfile();
};
