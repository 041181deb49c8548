#include "battle/lane/GroundController.h"

#include "engine/At.h"
#include "engine/drawing/Ground.h"
#include "engine/Object.h"
#include "engine/Random.h"

DESCRIBE(GroundController, engine::Component, grounds)

void GroundController::SelectGround(const std::shared_ptr<engine::GroundProfile>& shape) {
  const auto chosen = engine::at(grounds, engine::Random::shared().whole(0, engine::countOf(grounds)));
  for (const auto& ground : grounds) ground->object().setActive(ground == chosen);
  chosen->setProfile(shape);
  chosen->rebuildCollider();
}
