/*
 * After firstDelay a press lets the drone loose, and DontAutoMove then runs at each step: Search
 * while baseCharNear is empty, Chase once it is set. Chase glides to a point offset from the
 * target, turns there and calls Shoot when place and angle are close enough. OnStopShoot lets the
 * drone follow its tank again and levels it over the next steps.
 */
#include "battle/attacks/drones/Drone_NormalAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseDroneTank.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(Drone_NormalAttack, Drone_Attack, timeStopDelay)

using engine::Time;
using engine::Vec2;

namespace {

constexpr float Briskness = 10;  // of its flight and of its turning
constexpr float Aligned = 1;     // degrees

}

void Drone_NormalAttack::OnShoot(bool calculateFireDir, ProjectileInfor& infor) {
  start(OnShootRoutine(calculateFireDir, infor));
}

engine::Routine Drone_NormalAttack::OnShootRoutine(bool calculateFireDir, ProjectileInfor infor) {
  co_await engine::Seconds(firstDelay);
  // Otherwise the turn back to 0 would work against the turn to the new target.
  corIELoopStopShoot.stop();
  // Named with its class, since a plain OnShoot would start this routine again.
  Drone_Attack::OnShoot(calculateFireDir, infor);
  baseCharNear = nullptr;
  countTimeStop = 0;
}

void Drone_NormalAttack::DontAutoMove() {
  baseCharNear ? Chase() : Search();
}

// The drone finds targets on the screen, and up to half a screen beyond each edge.
void Drone_NormalAttack::Search() {
  const engine::Rect seen = battlefield::view();
  const auto found = engine::Physics::allInBox(seen.center(), seen.size() * 2, 0, layerDetect);
  if (found.empty()) {
    // Adds up only the steps since the press that found no collider at all.
    countTimeStop += Time::step();
    if (countTimeStop <= timeStopDelay) return;
    OnStopShoot();
    baseDrone->delayAttack /= 3;
    return;
  }
  float least = engine::Physics::Unbounded;
  for (const auto& collider : found) {
    const auto unit = collider->object().getAbove<BaseCharacter>();
    if (!unit || !unit->CanTakeDamage()) continue;
    const float distance = unit->object().position().distance(baseDrone->object().position());
    if (distance >= least) continue;
    least = distance;
    baseCharNear = unit;
  }
}

void Drone_NormalAttack::Chase() {
  if (baseCharNear->IsDeath) {
    baseCharNear = nullptr;
    return;
  }
  const Vec2 goal = PosMoveAttack(baseCharNear->object().position());
  Glide(goal, baseDrone->moveSpeed * Briskness);
  const Vec2 here = baseDrone->object().position();
  // The drone turns only within 1 unit of the goal, as the && skips TurnTo before that.
  if (here.distance(goal) < 1 && TurnTo((battlefield::aimOf(*baseCharNear).position() - here).angle()) < Aligned)
    Shoot();
}

float Drone_NormalAttack::TurnTo(float degrees) {
  engine::Object& drone = baseDrone->object();
  drone.setRotation(engine::lerpAngle(drone.rotation(), degrees, Time::step() * Briskness));
  // Wrapped, so that 359 against 0 counts as 1 degree left.
  return std::abs(engine::wrap180(drone.rotation() - degrees));
}

void Drone_NormalAttack::OnStopShoot() {
  Drone_Attack::OnStopShoot();
  corIELoopStopShoot.stop();
  corIELoopStopShoot = start(IELoopStopShoot());
}

engine::Routine Drone_NormalAttack::IELoopStopShoot() {
  do co_await engine::NextStep();
  while (TurnTo(0) > Aligned);
}
