#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Image;
}

// The boosters that this battle begins with.
class BoosterGamePlayUI : public engine::Component {
  DESCRIBED(BoosterGamePlayUI)

  engine::Ref<engine::Object> hold;
  engine::Ref<engine::Image> imSpawn;  // the others are copies of it

  // Before the tank's numbers are worked out, which uses them up.
  void Init();

 private:
  std::vector<engine::Ref<engine::Image>> shown;
};
