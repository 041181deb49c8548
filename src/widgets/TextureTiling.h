#pragma once

#include "engine/Component.h"

namespace engine {
class Material;
}

// Lets the picture beside it run through its frame.
class TextureTiling : public engine::Component {
  DESCRIBED(TextureTiling)

  float speed = -0.3f;  // pictures a second

  void onStarted() override;
  void onFrame() override;

 private:
  float x = 0;
  engine::Material* target = nullptr;  // nobody else's
};
