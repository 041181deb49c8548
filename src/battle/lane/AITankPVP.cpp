#include "battle/lane/AITankPVP.h"

#include "battle/units/BaseTank.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "records/Const.h"

DESCRIBE(AITankPVP, AITank)

void AITankPVP::Init(BaseCharacter& unit) {
  AITank::Init(unit);
  if (!_baseTank || unit.DicMove == 0) return;
  if (_baseTank->tower) StandOnTower();  // one that drives gets no tower under it, and drops from that height
  SlimBar();
}

// Where many stand close together, each has a bar that leaves the next one's free.
void AITankPVP::SlimBar() const {
  constexpr float Scale = 1.5f;
  if (const auto bar = _baseTank->ObjHPBar) bar->setLocalScale({std::copysign(Scale, bar->localScale().x), Scale});
}

void AITankPVP::AIMovement() {
  BaseTank& tank = *_baseTank;
  if (tank.SpecialSkillReady()) return tank.MoveRight();
  if (ShrinkBack()) {
    if (Hit(tank.minRangeMove)) BackOff();
    return;
  }
  if (MakeRoom()) return;
  if (!HasTankWithin(tank.maxRangeMove)) return tank.MoveRight();
  HasTankWithin(tank.minRangeMove) ? BackOff() : tank.StopMove();
}

// Who has caught up with a comrade falls back a little, as long as his gun still reaches.
bool AITankPVP::MakeRoom() {
  constexpr float Gap = 6, Slack = 1;  // units
  const float reach = std::min(_baseTank->attackRange, _baseTank->maxRangeMove + 2 * Gap);
  if (!HasTankWithin(reach) || !HasComradeAhead(Gap + Slack)) return false;
  HasComradeAhead(Gap) && HasTankWithin(reach - Slack) ? BackOff() : _baseTank->StopMove();
  return true;
}

bool AITankPVP::HasComradeAhead(float distance) const {
  const engine::Object& self = _baseTank->object();
  const auto way = static_cast<float>(_baseTank->DicMove);
  const engine::Vec2 middle = self.position() + engine::Vec2{way * distance / 2, 0};
  const auto own = engine::LayerMask::of(self.layer());
  return std::ranges::any_of(engine::Physics::allInBox(middle, {distance, 4}, 0, own), [&](const auto& part) {
    const auto other = part ? part->object().template getAbove<BaseTank>() : nullptr;
    if (!other || other.get() == _baseTank.get() || other->IsDeath) return false;
    const float ahead = (other->object().position().x - self.position().x) * way;
    return ahead > 0 && ahead < distance;
  });
}

// Towers count as tanks.
bool AITankPVP::HasTankWithin(float radius) {
  const auto hit = Hit(radius);
  const auto other = hit ? hit->object().getAbove<BaseTank>() : nullptr;
  return other && !other->IsDeath;
}

void AITankPVP::BackOff() {
  BaseTank& tank = *_baseTank;
  constexpr auto EndOfLane = engine::LayerMask::of(Const::Layer_WorldBoundary);
  const bool isCornered =
      bool(engine::Physics::firstInCircle(tank.PointTarget->position(), tank.minRangeMove, EndOfLane));
  isCornered ? tank.StopMove() : tank.MoveLeft();
}
