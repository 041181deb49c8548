/*
 * Flies a plane between random spots in the upper right of the view. RandomMove is the hub: it
 * flies and rolls the plane until it is near its spot or rooted, then aims and fires until the
 * stay is over. InitMove picks the next spot, restarts the timer and notes the start of the hop,
 * so it has to run before the first RandomMove.
 */
#include "battle/units/FighterPlane.h"

#include "battle/camera/CameraController.h"
#include "battle/control/AITank.h"
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "data/GameManager.h"
#include "engine/drawing/Camera.h"
#include "engine/physics/Body.h"
#include "engine/Random.h"
#include "engine/Time.h"

DESCRIBE(FighterPlane, BasePlane, rotateForce, BarrelPoint, BarrelRot, multipleRandom, stay)

using engine::Vec2;

namespace {

constexpr float PartOfTheWay = 0.1f;  // share of the angle to the player that the plane turns in a step

engine::Rect screen() {
  // Read anew on each call, so the flight area and the firing zone follow the camera.
  return CameraController::Instance()->cameraMain->visible();
}

}

void FighterPlane::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                               engine::Ref<BaseController> controller) {
  BasePlane::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  InitMove();
}

// A plane keeps the controller of its template, even when its spawner passes another.
void FighterPlane::InitController(engine::Ref<BaseController>) {
  // A controller is added only when the template brought none, and later calls use the same one.
  if (!baseController) baseController = &object().add<AITank>();
  baseController->Init(*this);
}

// ---- Flight

void FighterPlane::InitMove() {
  originalMove = object().position();
  currentTargetMove = RandomPos();
  timer = 0;
  // A kinematic body ignores gravity and forces, so the plane hangs wherever it is put.
  RbBody->setKind(engine::BodyKind::Kinematic);
}

Vec2 FighterPlane::RandomPos() {
  constexpr float FromMiddle = 2.5f, FromEdge = 5;
  const engine::Rect seen = screen();
  // A view from (0, 0) to (40, 20) gives x from 22.5 to 35 and y from 12.5 to 15.
  const Vec2 low = seen.center() + Vec2{FromMiddle, FromMiddle}, high = seen.max - Vec2{FromEdge, FromEdge};
  engine::Random& random = engine::Random::shared();
  const float x = random.fraction(low.x, high.x);
  return {x, random.fraction(low.y, high.y)};
}

void FighterPlane::RandomMove() {
  constexpr float Near = 0.1f;
  // A stunned plane neither flies nor uses up its stay; the timer goes on from the same value
  // afterwards.
  if (IsDeath || isStun || GameManager::Instance()->gameState == GameState::GAMEOVER) return;
  FlyTo(currentTargetMove);
  // A plane that is rooted fires from where it hangs.
  if (!isRoot && object().position().distance(currentTargetMove) > Near) return RotationMove();

  if (OnSigh()) Attack(0);
  LookAtPlayer();
  // Outside the firing zone the step falls through to InitMove at once, so the stay only counts
  // where the plane can fire.
  if (timer < stay) {
    timer += engine::Time::step();
    if (OnSigh()) return;
  }
  InitMove();
}

// Whether the plane is in the right part of the screen, from where it fires.
bool FighterPlane::OnSigh() const {
  const engine::Rect seen = screen();
  const float x = object().position().x;
  // In a view from x = 0 to 40 the zone lies between 16 and 40, both ends excluded. Height plays
  // no part.
  return x > seen.min.x + seen.size().x / 2.5f && x < seen.max.x;
}

void FighterPlane::RotationMove() {
  constexpr float MostToLeft = 0.075f, MostToRight = 0.1f;  // degrees a step
  const float turn = rotateForce * engine::Time::step();
  // Compared with the start of the hop, not the present place, so the roll keeps one direction all
  // the way.
  const bool toLeft = currentTargetMove.x < originalMove.x;
  // At 50 degrees a second and steps of 0.02 s the turn would be 1 degree, so the caps decide.
  object().setRotation(object().rotation() + (toLeft ? -std::min(turn, MostToLeft) : std::min(turn, MostToRight)));
}

// ---- Aim

void FighterPlane::LookAtPlayer() {
  constexpr float Steepest = 20;
  const auto level = LevelManager::Instance()->currentLevel;
  if (!level || !level->player) return;
  const BaseCharacter& player = *level->player;
  const float angle = (player.object().position() - object().position()).angle() + 180;
  // An angle of -170 becomes 10 and is kept; -150 becomes 30 and is cut to 20.
  const float goal = std::clamp(angle, -Steepest, Steepest);
  object().setRotation(engine::lerpAngle(object().rotation(), goal, PartOfTheWay));
  BarrelForcusPlayer(player);
}

void FighterPlane::BarrelForcusPlayer(const BaseCharacter& player) {
  constexpr float Reach = 3;
  const Vec2 root = BarrelRot->position();
  // One draw serves both axes, so the aim strays diagonally, up and to the right.
  const float miss = engine::Random::shared().fraction(0, multipleRandom);
  // Normalizing keeps the goal about 3 units from the pivot, however far away the player is.
  const Vec2 goal = root + (player.PointTarget->position() - root).normalized() * Reach + Vec2{miss, miss};
  BarrelPoint->setPosition(engine::lerp(BarrelPoint->position(), goal, PartOfTheWay));
}
