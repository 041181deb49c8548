/*
 * Turns the unit itself into the projectile by changing its body for a while and then giving back
 * what it had. HitKnockBack saves the old mass and speed limit, applies those of the charge and
 * starts IEStopMove, which watches time, distance and `isStop` frame by frame. StopSlide restores
 * everything, and `isCharging` makes sure that this happens once per charge. Whatever the charge
 * changes on the unit has to be undone there.
 */
#include "battle/attacks/strikes/KnockBackAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/control/PadController.h"
#include "battle/units/BaseTank.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(KnockBackAttack, NormalAttack, isMove, forceMove, disTanceMoveMax, lifeTimemove, massCharHit, colHit,
         isSetgravityEnemy, distanceEnemyGra, gravityEnemy)

namespace {

constexpr float ChargeLimit = 2;  // times the top speed

// The commander mode's lane is short, so distances and forces are halved there.
float halvedInCommanderMode(float value) {
  return battlefield::isTournament() ? value / 2 : value;
}

}

// Ends a charge that a death has cut short.
void KnockBackAttack::ResetAttack() {
  NormalAttack::ResetAttack();
  StopSlide();
}

void KnockBackAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                 engine::LayerMask targets) {
  NormalAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  // The front collider takes the unit's layer, so it collides as the unit does.
  if (colHit) colHit->object().setLayer(owner.object().layer());
}

engine::Routine KnockBackAttack::OnShootRoutine(bool, ProjectileInfor) {
  co_await engine::Seconds(firstDelay);
  if (isMove) HitKnockBack();
}

void KnockBackAttack::HitKnockBack() {
  if (!baseCharacter) return;
  // A charge that is still running must end first, or its heavier mass and higher limit would be
  // saved below as the unit's own.
  StopSlide();
  isCharging = true;
  baseCharacter->MoveRight();
  isStop = false;
  HoldUpright(true);
  engine::Body& body = *baseCharacter->RbBody;
  massBaseChar = body.mass();
  // The mass comes before the impulse, because the speed gained is impulse divided by mass. In the
  // commander mode both are halved, so the unit gains the same speed but half the momentum.
  body.setMass(halvedInCommanderMode(massCharHit));
  // The top speed is raised for the charge, and the tank's own limit is kept for StopSlide.
  if (const auto tank = baseCharacter.as<BaseTank>()) veloLimit = std::exchange(tank->veloLimit, ChargeLimit);
  body.addImpulse({halvedInCommanderMode(forceMove) * DirectionBullet().x, 0});
  vtPosFirst = object().position();
  SetStatusColHit(true);
  StopMove();
}

void KnockBackAttack::StopMove() {
  // One watch at a time: an older one would measure the new charge by its own clock and could end
  // it early.
  corIEStopMove.stop();
  corIEStopMove = start(IEStopMove());
}

// A thumb that lifts from its button would brake a player's charge after the first step.
engine::Routine KnockBackAttack::IEStopMove() {
  for (float time = 0; time < lifeTimemove && !isStop; time += engine::Time::frame()) {
    // Measured in a straight line from the start, so a unit that is pushed back gains distance
    // again. A blocked one is stopped by the time instead.
    if (vtPosFirst.distance(object().position()) >= disTanceMoveMax) break;
    if (isSetgravityEnemy) SetGravityColEnemy();
    if (baseCharacter->baseController.as<PadController>()) baseCharacter->MoveRight();
    co_await engine::NextFrame();
  }
  StopSlide();
}

void KnockBackAttack::StopSlide() {
  // A second call finds the flag down and leaves the unit alone; otherwise it could put back
  // values that are no longer current.
  if (!std::exchange(isCharging, false) || !baseCharacter) return;
  baseCharacter->StopMove();
  if (const auto pad = baseCharacter->baseController.as<PadController>()) pad->OnStopAction();
  baseCharacter->RbBody->setMass(massBaseChar);
  // All bodies below the unit are halted too, or moving parts could drag it on.
  for (engine::Body* const part : baseCharacter->object().allBelow<engine::Body>()) part->setVelocity({});
  HoldUpright(false);
  if (const auto tank = baseCharacter.as<BaseTank>()) tank->veloLimit = veloLimit;
  SetStatusColHit(false);
}

void KnockBackAttack::HoldUpright(bool held) const {
  engine::Freeze frozen = baseCharacter->RbBody->frozen();
  // Only the rotation is changed; the other frozen axes stay as they are.
  frozen.rotation = held;
  baseCharacter->RbBody->setFrozen(frozen);
}

void KnockBackAttack::SetStatusColHit(bool shown) {
  if (colHit) colHit->object().setActive(shown);
}

void KnockBackAttack::SetGravityColEnemy() {
  for (const auto& part : engine::Physics::allInCircle(FirePoint->position(), distanceEnemyGra, layerDetect)) {
    const std::uint64_t number = part->object().number();
    // The search runs at every frame of the charge, and this list keeps an object from being
    // weighed down again.
    if (std::ranges::count(listColPart, number)) continue;
    const auto enemy = part->object().getAbove<BaseCharacter>();
    if (!enemy) return;
    // In the commander mode an enemy found here ends the charge: the loop sees the flag at its
    // next check.
    if (battlefield::isTournament()) isStop = true;
    SetGravityEnemy(*enemy->RbBody);
    listColPart.push_back(number);
  }
}

void KnockBackAttack::SetGravityEnemy(engine::Body& body) const {
  battlefield::weighDown(body, gravityEnemy, 1);
}
