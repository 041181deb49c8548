/*
 * Flies an escort that keeps near a moving owner. Initialized runs the common set-up and then
 * InitDrone, which picks the box, draws two waypoints and switches the flight on. From then on
 * onFrame chooses the waypoint and the speed, while onStep fires and moves, so the two halves meet
 * in firstTargetMove and currentMoveSpeed. The box travels with the owner but waypoints stay fixed
 * in the level, which is why onFrame keeps comparing them.
 */
#include "battle/units/BaseDrone.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Battlefield.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"
#include "engine/Time.h"

DESCRIBE(BaseDrone, BaseCharacter, Owner, moveArea, offsetArea, moveAreaLeft, offsetAreaLeft, moveAreaRight,
         offsetAreaRight, attack, moveSpeedOut, attackRange, delayMove, rotateForce)

using engine::Time;
using engine::Vec2;

// ---- Set-up

void BaseDrone::TestInit() {
  if (!Owner->stats) return;  // a tank that is only shown has no use for an escort
  const auto data = std::make_shared<DataUnit>(DataUnit{.type = {RES_type::Char_Player, 0}});
  Initialized(Owner->stats, data, Owner->Team, 1, nullptr);
}

void BaseDrone::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                            engine::Ref<BaseController> controller) {
  BaseCharacter::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  InitDrone(*Owner, -1);
}

void BaseDrone::InitSkill() {
  for (const Skills* const skills : {&skillCf, &specialSkillConfig, &autoSkillCf}) {
    int index = 0;
    for (const auto& skill : *skills) {
      skill->InitUnlockAttack(true);
      // The attack gets the owner as its unit, while the layers come from the drone itself. The
      // index starts at 0 again for each list.
      skill->InitAttack(*Owner, index++, skill->delay, Const::GetLayerProjectile(Team), layerTarget);
    }
  }
}

void BaseDrone::InitDrone(BaseCharacter& owner, int dronePos) {
  currentMoveArea = dronePos == 1 ? moveAreaRight : dronePos == 0 ? moveAreaLeft : moveArea;
  currentOffsetArea = dronePos == 1 ? offsetAreaRight : dronePos == 0 ? offsetAreaLeft : offsetArea;
  Owner = &owner;
  activeDrone = true;
  // Needs the box and Owner from above, as RandomPos measures from them.
  firstTargetMove = RandomPos();
  secondTargetMove = RandomPos();
  object().setParent(battlefield::level());
  object().setLayer(owner.object().layer());
}

// ---- Flight

Vec2 BaseDrone::Middle() const {
  return Owner->object().position() + currentOffsetArea;
}

Vec2 BaseDrone::RandomPos() const {
  return battlefield::anywhereIn(Middle(), currentMoveArea);
}

bool BaseDrone::onSigh(Vec2 target) const {
  // Height is ignored: with the middle at 10 and a width of 6, x counts as inside between 7 and
  // 13, both excluded.
  return std::abs(target.x - Middle().x) < currentMoveArea.x / 2;
}

void BaseDrone::onFrame() {
  if (Time::scale() == 0) return;
  if (CheckOwnerIsDeath()) return object().destroy();
  if (activeDrone) RandomPosMove();
}

void BaseDrone::RandomPosMove() {
  const Vec2 here = object().position();
  if (onSigh(here) && onSigh(firstTargetMove)) {
    RandomMove();
    // The catching-up speed is kept until a waypoint has been reached and hovered at, so the drone
    // does not slow down as soon as it is back in the box.
    if (!speedUp) currentMoveSpeed = moveSpeed;
    return;
  }
  // The owner has driven away: on to the far edge of the box.
  const float edge = firstTargetMove.x > here.x ? currentMoveArea.x / 2 : -currentMoveArea.x / 2;
  constexpr float Inside = 0.99f;  // a waypoint on the very edge would count as outside for ever
  // With the middle at 10, a width of 6 and the waypoint to the right of the drone, both points
  // move to x = 12.97.
  firstTargetMove = secondTargetMove = Middle() + Vec2{edge * Inside, 0};
  currentMoveSpeed = std::max(Owner->RbBody->velocity().x, moveSpeedOut);
  speedUp = true;
}

void BaseDrone::RandomMove() {
  constexpr float There = 0.01f;
  if (object().position().distance(firstTargetMove) > There) return RotationBody();
  if (timer < delayMove) {
    timer += Time::step();
    return;
  }
  timer = 0;
  speedUp = false;
  firstTargetMove = std::exchange(secondTargetMove, RandomPos());
}

void BaseDrone::RotationBody() {
  constexpr float Steepest = 25, PartOfTheWay = 0.1f;
  if (attack) return;
  const float tilt = std::clamp(object().rotation() + rotateForce * Time::step(), -Steepest, Steepest);
  const float goal = firstTargetMove.x >= object().position().x ? tilt : -tilt;
  object().setRotation(engine::lerpAngle(object().rotation(), goal, PartOfTheWay));
}

void BaseDrone::onStep() {
  if (!Owner || !activeDrone) return;
  // Attack keeps its own reload, so asking in every step does not make the drone fire faster.
  if (engine::Physics::firstInCircle(object().position(), attackRange, layerDetect)) Attack(0);
  RbMovement();
}

void BaseDrone::RbMovement() {
  object().setPosition(engine::moveTowards(object().position(), firstTargetMove, currentMoveSpeed * Time::step()));
}
