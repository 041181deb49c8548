/*
 * Drives an obstacle step by step: it picks a drift target, fires at what is in range, moves,
 * checks whether the player has left it behind, and turns its figure. The target is shared state:
 * RandomMove chooses it and Movement walks toward it, so a new one takes effect in the same step.
 * Heights are measured from the ground straight below, found by a downward ray. Hits pass through
 * a knock-back limit before the base class handles them.
 */
#include "battle/obstacles/BaseObstacles.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Battlefield.h"
#include "engine/animation/Skeleton.h"
#include "engine/physics/Physics.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "records/Const.h"

DESCRIBE(BaseObstacles, BaseCharacter, attackRange, stepDistance, minY, maxY, delayMove, offsetSpawn, canRotate,
         speedRotate, rotDir)

using engine::Time;
using engine::Vec2;

void BaseObstacles::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                                engine::Ref<BaseController> controller) {
  constexpr int StillOfAHundred = 60;
  BaseCharacter::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  firstTargetMove = RandomPos();
  // The exchange clears the offset, so a second initialization doesn't lift the obstacle again.
  battlefield::lift(object(), std::exchange(offsetSpawn, 0));
  // One that may rotate draws lots for it: a draw of 59 leaves it still, 60 sets it turning. The
  // result overwrites the setting.
  if (canRotate) canRotate = engine::Random::shared().whole(0, 100) >= StillOfAHundred;
}

void BaseObstacles::InitSkill() {
  for (const auto& skill : AllSkills()) skill->InitUnlockAttack(true);
  BaseCharacter::InitSkill();
}

void BaseObstacles::onStep() {
  // Without stats the unit hasn't been initialized yet, and a dead one must neither drift nor
  // fire.
  if (IsDeath || !stats) return;
  AIDrone();
  Movement();
  CheckOutOffScrene();
  RotateBody();
}

void BaseObstacles::AIDrone() {
  AIMovement();
  AIAttack();
}

void BaseObstacles::AIAttack() {
  if (engine::Physics::firstInCircle(object().position(), attackRange, layerDetect)) Attack(0);
}

// ---- Drifting

void BaseObstacles::AIMovement() {
  if (moveSpeed != 0) RandomMove();
}

void BaseObstacles::RandomMove() {
  constexpr float Arrived = 0.01f, SoonBehind = 10;
  // Leaving the band counts like arriving, so a unit that ends up too high or too low picks a new
  // target without reaching the old one.
  if (object().position().distance(firstTargetMove) > Arrived && !OutOfZone()) return;
  if (ready2NextMove()) firstTargetMove = RandomPos();
  if (battlefield::isLeftBehind(object().position().x, SoonBehind)) object().destroy();
}

bool BaseObstacles::ready2NextMove() {
  // Rest time adds up over calls and is cleared when the rest is over. The count doesn't advance
  // while RandomMove returns early on the way to a target.
  if (timer < delayMove) {
    timer += Time::step();
    return false;
  }
  timer = 0;
  return true;
}

Vec2 BaseObstacles::RandomPos() const {
  engine::Random& chance = engine::Random::shared();
  const Vec2 here = object().position();
  const float ground = PointGround(here).y;
  // With a stepDistance of 2 the next point lies 1 to 2 units to the left. Over ground at height
  // 3, a band of 2 to 10 puts it between heights 5 and 13.
  const float x = here.x - chance.fraction(stepDistance / 2, stepDistance);
  return {x, ground + chance.fraction(minY, maxY)};
}

bool BaseObstacles::OutOfZone() const {
  const float height = object().position().y - PointGround(object().position()).y;
  return height < minY || height > maxY;
}

Vec2 BaseObstacles::PointGround(Vec2 place) {
  constexpr float Depth = 200;
  const auto ground = engine::Physics::ray(place, {0, -1}, engine::LayerMask::of(Const::Layer_Ground), Depth);
  // With no ground within 200 units the point itself is returned. OutOfZone then measures a height
  // of 0, which is below the default minY of 2.
  return ground ? ground.point : place;
}

void BaseObstacles::Movement() {
  if (moveSpeed == 0) return;  // one that physics moves is left to it
  object().setPosition(engine::moveTowards(object().position(), firstTargetMove, moveSpeed * Time::step()));
}

void BaseObstacles::CheckOutOffScrene() {
  if (battlefield::isLeftBehind(object().position().x)) OnDeathImmediatly(true);
}

void BaseObstacles::RotateBody() const {
  if (!canRotate || !skeletonAnimation) return;
  engine::Object& figure = skeletonAnimation->object();
  figure.setLocalRotation(figure.localRotation() + speedRotate * static_cast<float>(rotDir) * Time::step());
}

// ---- Being hit

float BaseObstacles::Limited(float knockBack) const {
  constexpr float Most = 5;
  // A unit with no direction of movement isn't pushed at all. For others a knock-back of 8 becomes
  // 5, while 3 stays 3.
  return DicMove == 0 ? 0 : std::min(knockBack, Most);
}

void BaseObstacles::TakeDamage(int damage, Vec2 direction, float knockBack, bool isDps) {
  BaseCharacter::TakeDamage(damage, direction, Limited(knockBack), isDps);
}

std::optional<DataCBAttack> BaseObstacles::TakeDamage(ProjectileInfor& infor, Vec2 direction, float knockBack,
                                                      bool isDps) {
  return BaseCharacter::TakeDamage(infor, direction, Limited(knockBack), isDps);
}

void BaseObstacles::PlaySfxDeath() {
  AudioManager::Instance()->PlayDeadFx(false);
}
