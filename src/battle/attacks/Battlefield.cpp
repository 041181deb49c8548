#include "battle/attacks/Battlefield.h"

#include "battle/camera/CameraController.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/ICanTakeDamage.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/Physics.h"
#include "framework/GameManager.h"

using engine::Ref;
using engine::Vec2;

namespace battlefield {

engine::Object* level() {
  const auto manager = LevelManager::Instance();
  return manager && manager->currentLevel ? &manager->currentLevel->object() : nullptr;
}

Ref<BaseCharacter> player() {
  const auto manager = LevelManager::Instance();
  return manager && manager->currentLevel ? manager->currentLevel->GetPlayer() : nullptr;
}

Ref<engine::Object> spawn(const engine::TemplateRef& original, Vec2 place, float rotation) {
  return engine::instantiate(original, level(), {.position = place, .rotation = rotation});
}

Ref<engine::Object> warn(const engine::TemplateRef& marker, Vec2 place) {
  if (!marker) return nullptr;
  const auto sign = spawn(marker, place);
  sign->show();
  return sign;
}

std::optional<Vec2> groundBelow(Vec2 place, float reach) {
  const auto hit = engine::Physics::ray(place, {0, -1}, Ground, reach);
  return hit ? std::optional(hit.point) : std::nullopt;
}

Ref<ICanTakeDamage> targetOf(const engine::Collider& collider) {
  return collider.object().getAbove<ICanTakeDamage>();
}

bool isTournament() {
  return GameManager::Instance()->gameMode == GameMode::Commander;
}

bool isOver() {
  return GameManager::Instance()->gameState == GameState::GAMEOVER;
}

bool isOffScreen(float x) {
  return CameraController::IsOutOfScreen(x, -1, 1);
}

void shake(float seconds, float strength) {
  if (const auto camera = CameraController::Instance()) camera->ShakeCamera(seconds, strength, 10, 90, true, false);
}

void play(const Ref<engine::Particles>& effect) {
  if (!effect) return;
  effect->object().show();
  effect->restart();
}

}
