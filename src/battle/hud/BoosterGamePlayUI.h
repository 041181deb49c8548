#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {
class Image;
}

// The boosters that help the tank, until it is lost.
class BoosterGamePlayUI : public engine::Component {
  DESCRIBED(BoosterGamePlayUI)

  engine::Ref<engine::Object> hold;
  engine::Ref<engine::Image> imSpawn;  // the others are copies of it

  // Must run before the tank's stats are worked out, because that uses the boosters up.
  void Init();

 private:
  std::vector<engine::Ref<engine::Image>> shown;
};
