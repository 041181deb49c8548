#include "driver/BattlePlayer.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseTank.h"
#include "engine/physics/Physics.h"
#include "framework/GameManager.h"

using engine::Ref;
using engine::Vec2;

namespace {
// In world units.
constexpr float Sight = 60, FireRange = 48, Near = 30, TooNear = 16, SkillRange = 40;
}

void BattlePlayer::play() {
  const auto levels = LevelManager::Instance();
  const auto tank = levels->currentLevel ? levels->currentLevel->player.as<BaseTank>() : nullptr;
  const GameManager& game = *GameManager::Instance();
  if (!tank || tank->IsDeath || game.gameState != GameState::PLAYING || game.subState != SubState::NONE) return;

  const Ref<engine::Collider> enemy = nearestEnemy(*tank);
  if (!enemy) {
    tank->BarrelStop();
    return tank->MoveRight();
  }
  const Vec2 target = enemy->object().position();
  const float distance = target.x - tank->object().position().x;
  drive(*tank, distance);
  aim(*tank, target);
  if (std::abs(distance) < FireRange) tank->OnHoldAttack();
  if (std::abs(distance) < SkillRange) {
    tank->SpecialSkill();
    tank->InstanceHiddenStatsSkillClass();
  }
}

Ref<engine::Collider> BattlePlayer::nearestEnemy(const BaseTank& tank) {
  for (const auto& found : engine::Physics::allInCircle(tank.PointTarget->position(), Sight, tank.layerDetect)) {
    const auto unit = found->object().getAbove<BaseCharacter>();
    if (unit && !unit->IsDeath) return found;
  }
  return nullptr;
}

void BattlePlayer::drive(BaseTank& tank, float distance) {
  if (distance > Near) {
    tank.MoveRight();
  } else if (distance < TooNear) {
    tank.MoveLeft();
  } else {
    tank.StopMove();
  }
}

// Tilts the barrel until it points somewhat above the target, as its shots fall a little.
void BattlePlayer::aim(BaseTank& tank, Vec2 target) {
  if (tank.skillCf.empty()) return;
  constexpr float Tolerance = 0.03f, Drop = 0.0016f;  // per unit of the way
  const BaseAttack& gun = *tank.skillCf.front();
  const Vec2 way = target - gun.FirePoint->position(), now = gun.DirectionBullet();
  const float wanted = way.y / std::max(1.0f, std::abs(way.x)) + std::abs(way.x) * Drop;
  const float slope = now.y / std::max(0.1f, std::abs(now.x));
  if (slope < wanted - Tolerance) {
    tank.BarrelUp();
  } else if (slope > wanted + Tolerance) {
    tank.BarrelDown();
  } else {
    tank.BarrelStop();
  }
}
