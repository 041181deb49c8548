#pragma once

#include "engine/Component.h"
#include "engine/Layers.h"
#include "engine/Vector.h"

namespace engine {

// Looks at the world from where its object is. Several draw one after the other.
class Camera : public Component {
  DESCRIBED(Camera)

  void onEnabled() override;
  void onDisabled() override;

  float size = 20;  // half the height of what it sees, in world units
  int depth = 0;    // the larger draws later
  LayerMask sees = LayerMask::all();
  Color background = {0, 0, 0, 0};  // an opaque one covers what was drawn before

  // Points on the screen are pixels from the lower left corner.
  Vec2 toScreen(Vec2 worldPoint) const;
  Vec2 toWorld(Vec2 screenPoint) const;
  Rect visible() const;

  // From the world into a picture of this size.
  Matrix view(Vec2 pictureSize) const;
};

}
