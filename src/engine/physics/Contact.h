#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// Two colliders met, as one side sees it.
struct Contact {
  Collider& own;
  Collider& other;
  Vec2 place;   // in the world
  Vec2 normal;  // away from the other
};

}
