#pragma once

#include "engine/Component.h"
#include "engine/Vector.h"

namespace engine {
class Image;
}
class FigureUi;

// The keep beside a boss's level on the map. He waits in front of it until he is beaten.
class BossTower : public engine::Component {
  DESCRIBED(BossTower)

  engine::Ref<engine::Image> keep;
  engine::Ref<FigureUi> boss;

  // The middle of the keep, and where the boss stands.
  void Place(engine::Vec2 keepAt, engine::Vec2 bossAt);
  void Show(int level, bool isWon);
};
