/*
 * Activates one randomly drawn ground, deactivates the others, and gives the chosen one its
 * profile before rebuilding its collider.
 */
#include "battle/lane/GroundController.h"

#include "engine/drawing/Ground.h"
#include "engine/Object.h"
#include "engine/Random.h"

DESCRIBE(GroundController, engine::Component, grounds)

void GroundController::SelectGround(const std::shared_ptr<engine::GroundProfile>& shape) {
  const auto chosen = engine::Random::shared().oneOf(grounds);
  for (const auto& ground : grounds) ground->object().setActive(ground == chosen);
  chosen->setProfile(shape);
  chosen->rebuildCollider();
}
