#pragma once

#include "engine/Component.h"

namespace engine {
class Ground;
class GroundProfile;
}

// The shapes that the lane can have. Each battle is fought on one of them.
class GroundController : public engine::Component {
  DESCRIBED(GroundController)

  std::vector<engine::Ref<engine::Ground>> grounds;

  // Draws one, and gives it this look.
  void SelectGround(const std::shared_ptr<engine::GroundProfile>& shape);
};
