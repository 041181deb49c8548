#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
}

// A player's picture in its frame.
class AvatarObj : public engine::Component {
  DESCRIBED(AvatarObj)

  engine::Ref<engine::Image> imgAvatar, imgFrame;
  engine::Ref<engine::Button> btn;  // where the picture can be pressed

  bool IsSetup = false;  // its click has been bound

  void Init(std::string_view avatar, std::string_view frame);
  void Init(int avaId, int frameId);
};
