/*
 * Helpers that attacks share for asking about the battle and acting on it. They look up the
 * current level, its player and the camera through the managers at each call and keep no state of
 * their own. Some place objects or find ground and targets, others tell whether the game is halted
 * or a unit has left the screen, and the rest shake the camera, change a body's weight or replay
 * an effect.
 */
#include "battle/attacks/Battlefield.h"

#include "battle/camera/CameraController.h"
#include "battle/levels/LevelFromFile.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "engine/Delay.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"

using engine::Ref;
using engine::Vec2;

namespace battlefield {

// Null when there is no manager or no current level; spawn hands the result on as the parent.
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

std::optional<Vec2> groundAt(Vec2 place) {
  constexpr float Reach = 100;
  const auto below = groundBelow(place, Reach);
  // The second ray starts 100 higher and ends at `place`, so it finds ground that lies above it.
  // From height 5 with ground at 20, the first ray runs down to -95 and misses, the second runs
  // from 105 to 5 and meets 20.
  return below ? below : groundBelow(place + Vec2{0, Reach}, Reach);
}

Vec2 anywhereIn(Vec2 middle, Vec2 size) {
  engine::Random& random = engine::Random::shared();
  // `size` is the full extent: a middle of 10 and a width of 4 give 8 to 12.
  const Vec2 low = middle - size / 2, high = middle + size / 2;
  return {random.fraction(low.x, high.x), random.fraction(low.y, high.y)};
}

void lift(engine::Object& unit, float height) {
  const bool isPlacedByFile =
      ConfigStats::cfGenMapCamnpain == 1 && LevelManager::Instance()->currentLevel.as<LevelFromFile>();
  if (!isPlacedByFile) unit.setPosition(unit.position() + Vec2{0, height});
}

Ref<ICanTakeDamage> targetOf(const engine::Collider& collider) {
  return collider.object().getAbove<ICanTakeDamage>();
}

engine::Object& aimOf(const BaseCharacter& unit) {
  return unit.PointTarget ? *unit.PointTarget : unit.object();
}

engine::Object& aimOf(const engine::Collider& collider) {
  const auto unit = collider.object().getAbove<BaseCharacter>();
  return unit ? aimOf(*unit) : collider.object();
}

int bulletLayer(engine::LayerMask targets) {
  // The side is read from the targets: bullets that can hit enemies get the friendly layer, others
  // the enemy one.
  return Const::GetLayerProjectile(targets.has(Const::Layer_Enemies) ? ETeam::Friendly : ETeam::Enemy);
}

void showSide(const engine::Object& look, engine::LayerMask targets) {
  // A part named "Hostile" is switched as a whole and not searched further; other parts are
  // searched to any depth.
  for (engine::Object* const part : look.children())
    part->name == "Hostile" ? part->setActive(targets.has(Const::Layer_Player)) : showSide(*part, targets);
}

bool isTournament() {
  return GameManager::Instance()->gameMode == GameMode::Commander;
}

bool isHalted() {
  return GameManager::Instance()->gameState == GameState::PAUSE;
}

bool isOver() {
  return GameManager::Instance()->gameState == GameState::GAMEOVER;
}

bool isOffScreen(float x, float margin) {
  return CameraController::IsOutOfScreen(x, -margin, margin);
}

bool isLeftBehind(float x, float margin) {
  // During a boss's intro nothing counts as left behind.
  return GameManager::Instance()->subState != SubState::INTROBOSS && CameraController::IsOutOfScreenLeft(x, -margin);
}

bool isPassed(const BaseCharacter& unit) {
  constexpr Vec2 Before{100, 0};
  const Vec2 place = unit.object().position();
  if (unit.Team != ETeam::Enemy || !isLeftBehind(place.x, 0)) return false;
  const auto hull = unit.object().get<engine::Collider>();
  // The point of the hull nearest to a spot 100 to the right stands for its right edge, so a wide
  // enemy has passed once that edge is off the screen too. Without a collider its position
  // decides.
  return !hull || isLeftBehind(hull->closestPoint(place + Before).x, 0);
}

engine::Rect view() {
  constexpr Vec2 Far{1000, 1000};
  const auto camera = CameraController::Instance();
  // Without a camera the view spans -1000 to 1000 both ways.
  return camera && camera->cameraMain ? camera->cameraMain->visible() : engine::Rect{-Far, Far};
}

void shake(float seconds, float strength) {
  if (const auto camera = CameraController::Instance()) camera->ShakeCamera(seconds, strength, 10, 90, true, false);
}

void weighDown(engine::Body& body, float gravityScale, float seconds) {
  const float before = body.gravityScale();
  // Asking again for the scale in force changes nothing. Otherwise the altered scale would be
  // stored as the one to return to.
  if (before == gravityScale) return;
  body.setGravityScale(gravityScale);
  engine::Delay::call(body, seconds, [&body, before] { body.setGravityScale(before); });
}

void play(const Ref<engine::Particles>& effect) {
  if (!effect) return;
  effect->object().show();
  // Restarted after it is shown, so an effect that is still playing begins anew.
  effect->restart();
}

}
