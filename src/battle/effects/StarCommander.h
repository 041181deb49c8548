#pragma once

#include <memory>
#include <vector>

#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
class Sprite;
}

// The badge of a unit in the commander mode: how far it has evolved.
class StarCommander : public engine::Component {
  DESCRIBED(StarCommander)

  engine::Ref<engine::Label> txtStar;
  engine::Ref<engine::Sprite> sprRenderStar;
  std::vector<std::shared_ptr<engine::Picture>> sprStars;  // by how often the tank was merged

  void SetTextStar(int star, int color);
};
