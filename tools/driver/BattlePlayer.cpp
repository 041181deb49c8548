#include "driver/BattlePlayer.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/control/Controller.h"
#include "battle/control/ObjSkillUI.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseTank.h"
#include "data/GameManager.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"
#include "engine/World.h"

using engine::Ref;
using engine::Vec2;

namespace {
// In world units.
constexpr float Sight = 60, HalfATank = 3, SkillRange = 40, Near = 16, Touching = 9;
constexpr float Elbowroom = 1.5f;       // times the distance at which the computer would back off
constexpr float SurelyInRange = 0.75f;  // the part of its range at which the special is fired
// In seconds.
constexpr double Patience = 2.5;

// 1 above the range, -1 below it, 0 inside.
int sideOf(float value, float least, float most) {
  return value > most ? 1 : value < least ? -1 : 0;
}

}

void BattlePlayer::play(Keys* keys) {
  const auto levels = LevelManager::Instance();
  const auto tank = levels->currentLevel ? levels->currentLevel->player.as<BaseTank>() : nullptr;
  const GameManager& game = *GameManager::Instance();
  if (!tank || tank->IsDeath || game.gameState != GameState::PLAYING || game.subState != SubState::NONE) return;
  if (!keys) fire(*tank);
  const double now = engine::Time::now();
  if (now - lastLook_ >= habits.looksEvery) {
    lastLook_ = now;
    intended_.emplace_back(now + habits.lateBy, asUsual(look(*tank)));
  }
  if (intended_.empty() || now < intended_.front().first) return;
  plan_ = intended_.front().second;
  intended_.pop_front();
  keys ? press(*tank, *keys) : command(*tank);
}

BattlePlayer::Plan BattlePlayer::asUsual(Plan plan) const {
  if (engine::Time::now() - met_ < habits.aimsAfter) plan.tilt = 0;
  if (!habits.usesSpecial) plan.usesSpecial = false;
  if (habits.flees && plan.fires) plan.drive = -1;
  return plan;
}

BattlePlayer::Plan BattlePlayer::look(BaseTank& tank) {
  const Ref<BaseCharacter> enemy = nearestEnemy(tank);
  if (!enemy) return {.drive = habits.drives};
  const Vec2 target = enemy->PointTarget->position();
  const float distance = target.x - tank.object().position().x;
  const bool goesNearer = misses(*enemy);
  const bool isAloft = enemy->DicMove == 0 || !enemy.as<BaseTank>();
  if (isAloft && engine::Time::now() - lastHit_ > 2 * Patience) passedBy_.push_back(enemy);
  const float far = goesNearer ? std::min(Near, tank.maxRangeMove) : tank.attackRange - HalfATank;
  const float near = goesNearer ? std::min(Touching, tank.minRangeMove) : Elbowroom * tank.minRangeMove;
  const bool isInSkillRange = std::abs(distance) <= SkillRange;
  // The middle of a ship is far behind her bow.
  const bool isInReach =
      bool(engine::Physics::firstInCircle(tank.PointTarget->position(), tank.attackRange, tank.layerDetect));
  return {.drive = habits.drives ? outOfMarks(tank, sideOf(distance, near, far)) : 0,
          .tilt = aim(tank, target),
          .fires = isInReach || std::abs(distance) < tank.attackRange + HalfATank,
          .usesSpecial = isInSkillRange && tank.hasSpecialSkill() &&
                         std::abs(distance) < tank.specialSkillConfig.front()->rangeAttack * SurelyInRange,
          .usesHelpers = isInSkillRange};
}

// The way to drive, once the marks on the ground are heeded: he leaves the one he stands in, and drives into none.
int BattlePlayer::outOfMarks(const BaseTank& tank, int drive) {
  constexpr float Reach = 8, Margin = 3;  // of what comes down, and half of the tank
  const float place = tank.object().position().x;
  for (const engine::Particles* const sign : engine::World::findAll<engine::Particles>()) {
    if (sign->object().name != "LandingMark") continue;
    const float way = sign->object().position().x - place;
    if (std::abs(way) < Reach) return way > -Margin ? -1 : 1;
    if (way * static_cast<float>(drive) > 0 && std::abs(way) < Reach + Margin) drive = 0;
  }
  return drive;
}

void BattlePlayer::command(BaseTank& tank) const {
  plan_.drive > 0 ? tank.MoveRight() : plan_.drive < 0 ? tank.MoveLeft() : tank.StopMove();
  plan_.tilt > 0 ? tank.BarrelUp() : plan_.tilt < 0 ? tank.BarrelDown() : tank.BarrelStop();
  if (plan_.usesSpecial) tank.SpecialSkill();
  if (!plan_.usesHelpers) return;
  tank.InstanceHiddenStatsSkillClass();
  tank.DroneShoot();
}

// Letting "right" go stops the barrel too, so the barrel's keys are pressed anew after it.
void BattlePlayer::press(BaseTank& tank, Keys& keys) const {
  const auto pad = tank.baseController.as<Controller>();
  const bool stopsBarrel = keys.holds("Right") && plan_.drive <= 0;
  if (stopsBarrel || plan_.tilt <= 0) keys.hold("Up", false);
  if (stopsBarrel || plan_.tilt >= 0) keys.hold("Down", false);
  keys.hold("Right", plan_.drive > 0);
  keys.hold("Left", plan_.drive < 0);
  keys.hold("Up", plan_.tilt > 0);
  keys.hold("Down", plan_.tilt < 0);
  if (pad->CanHoldSkill && pad->timeHoldShoot == 0) keys.hold("Space", false);
  keys.hold("Space", plan_.fires);
  if (plan_.usesSpecial && tank.SpecialSkillReady()) keys.tap("E");
  if (!plan_.usesHelpers) return;
  if (!pad->objSkillClass->objLock->active() && tank.ReloadSkillClass() >= 1) keys.tap("Q");
  if (tank.HasDrone() && tank.SpecialDroneReloadRate() >= 1) keys.tap("R");
}

// A flame or a gathered shot is held until the tank lets go by itself, and pressed again when its ring is full.
void BattlePlayer::fire(BaseTank& tank) const {
  const auto pad = tank.baseController.as<Controller>();
  if (!pad || !pad->CanHoldSkill) {
    if (plan_.fires) tank.OnHoldAttack();
  } else if (!plan_.fires) {
    pad->OnClickShootUp();
  } else if (pad->timeHoldShoot == 0) {
    pad->OnClickShootDown();
  }
}

// Behind a crest, say.
bool BattlePlayer::misses(BaseCharacter& enemy) {
  if (enemy_ != &enemy) met_ = lastHit_ = engine::Time::now();
  if (enemy.CurrentHealth() < health_) lastHit_ = engine::Time::now();
  enemy_ = &enemy;
  health_ = enemy.CurrentHealth();
  return engine::Time::now() - lastHit_ > Patience;
}

Ref<BaseCharacter> BattlePlayer::nearestEnemy(const BaseTank& tank) const {
  for (const auto& found : engine::Physics::allInCircle(tank.PointTarget->position(), Sight, tank.layerDetect)) {
    const auto unit = found->object().getAbove<BaseCharacter>();
    if (unit && !unit->IsDeath && !std::ranges::count(passedBy_, unit)) return unit;
  }
  return nullptr;
}

// Which way the barrel must tilt to point somewhat above the target, as its shots fall a little.
int BattlePlayer::aim(BaseTank& tank, Vec2 target) {
  if (tank.skillCf.empty()) return 0;
  constexpr float Tolerance = 0.03f, Drop = 0.0016f;  // per unit of the way
  const BaseAttack& gun = *tank.skillCf.front();
  const Vec2 way = target - gun.FirePoint->position(), now = gun.DirectionBullet();
  const float wanted = way.y / std::max(1.0f, std::abs(way.x)) + std::abs(way.x) * Drop;
  const float slope = now.y / std::max(0.1f, std::abs(now.x));
  return -sideOf(slope, wanted - Tolerance, wanted + Tolerance);
}
