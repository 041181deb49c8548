/*
 * Lets a drone drift between random points near its owner. InitDrone, which needs Owner to be set,
 * draws the first point; each step then moves towards posMove, and CheckMove picks the next one
 * and adjusts moveSpeedUp. Falling behind makes the drone aim anew in every step and gather speed,
 * and coming close slows it down again.
 */
#include "battle/units/BaseDroneTank.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Battlefield.h"
#include "engine/Time.h"
#include "records/Const.h"

DESCRIBE(BaseDroneTank, BaseCharacter, moveArea, offsetArea, disNeedSpeed, isAutoMove)

using engine::Vec2;

void BaseDroneTank::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                                engine::Ref<BaseController> controller) {
  BaseCharacter::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  InitDrone();
}

// A drone has all of its skills, whatever the level of its tank.
void BaseDroneTank::InitSkill() {
  InitRate();
  const int layer = Const::GetLayerProjectile(Team);
  BindSkills(autoSkillCf, layer);
  BindNormalSkills(layer, 1);
  BindSkills(specialSkillConfig, layer);
  InstanHiddenStats(stats->DicHiddenStats);
}

void BaseDroneTank::InitDrone() {
  activeDrone = true;
  object().setParent(battlefield::level());
  object().setLayer(Owner->object().layer());
  SpawnPosMove(false);
}

void BaseDroneTank::onStep() {
  if (!activeDrone) return;
  if (CheckOwnerIsDeath()) return object().destroy();
  if (isAutoMove) RbMovement();
}

Vec2 BaseDroneTank::RandomPos(bool onlyX) const {
  return battlefield::anywhereIn(Owner->object().position() + offsetArea, {moveArea.x, onlyX ? 0 : moveArea.y});
}

void BaseDroneTank::SpawnPosMove(bool onlyX) {
  posMove = RandomPos(onlyX);
  distanceMove = object().position().distance(posMove);
}

void BaseDroneTank::RbMovement() {
  // Scaled by the length of the whole trip, so long and short ones take the same time: 4 units at
  // a moveSpeed of 0.5 go at 2 a second and take 2 seconds.
  const float way = distanceMove * engine::Time::step() * moveSpeed * moveSpeedUp;
  object().setPosition(engine::moveTowards(object().position(), posMove, way));
  CheckMove();
}

void BaseDroneTank::CheckMove() {
  constexpr float FarBehind = 11, Slower = 0.2f, There = 0.1f;
  const float distance = std::abs(object().position().x - Owner->object().position().x);
  if (distance > disNeedSpeed) {
    SpawnPosMove(true);
    moveSpeedUp += engine::Time::step();
    // Beyond 11 units the factor grows by 3 a second instead of 1, up to a limit that shrinks with
    // the gap: 14 / 1.75 = 8.
    if (distance > FarBehind) moveSpeedUp = std::min(moveSpeedUp + 2 * engine::Time::step(), distance / 1.75f);
    return;
  }
  // Falls by 0.2 a step, or by 0.4 while the owner stands still, but not below 1.
  moveSpeedUp = std::max(1.0f, moveSpeedUp - (Owner->horizontalMove == 0 ? 2 * Slower : Slower));
  if (object().position().distance(posMove) <= There) SpawnPosMove(false);
}
