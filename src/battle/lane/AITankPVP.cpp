#include "battle/lane/AITankPVP.h"

#include "battle/units/BaseTank.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"
#include "records/Const.h"

DESCRIBE(AITankPVP, AITank)

namespace {

constexpr float Reliable = 0.8f;  // part of its range in which a gun hits

// In units.
constexpr float Gap = 8;       // between comrades: room for a tank and its bar
constexpr float Slack = 1;     // a smaller difference moves nobody
constexpr float FarShot = 34;  // from where every gun still hits a tower
constexpr float Skid = 3;      // what the fastest need to stop

}

void AITankPVP::Init(BaseCharacter& unit) {
  AITank::Init(unit);
  if (!_baseTank || unit.DicMove == 0) return;
  if (_baseTank->tower) StandOnTower();  // one that drives gets no tower under it, and drops from that height
  constexpr float BarScale = 1.5f;
  if (bar || !_baseTank->ObjHPBar) return;
  bar = _baseTank->ObjHPBar;
  barHeight = bar->localPosition().y;
  bar->setLocalScale({std::copysign(BarScale, bar->localScale().x), BarScale});
}

void AITankPVP::UpdateController() {
  AITank::UpdateController();
  if (bar) StackBar();
}

// Tanks pass each other, and a crowd may have no room to part: a bar rises above those of comrades ahead that it would
// cover.
void AITankPVP::StackBar() {
  constexpr engine::Vec2 Size{6.5f, 0.8f};  // with the badge
  constexpr float Speed = 8;                // units a second
  const engine::Vec2 place = bar->localPosition();
  const float ground = bar->position().y - place.y;
  float height = ground + barHeight;
  LookRound();
  std::ranges::sort(comrades, {}, &Comrade::bar);
  for (const Comrade& comrade : comrades) {
    const bool isBeside = comrade.ahead <= 0 || comrade.ahead >= Size.x;
    if (!isBeside && std::abs(comrade.bar - height) < Size.y) height = comrade.bar + Size.y;
  }
  bar->setLocalPosition({place.x, engine::moveTowards(place.y, height - ground, Speed * engine::Time::frame())});
}

void AITankPVP::AIMovement() {
  BaseTank& tank = *_baseTank;
  if (tank.SpecialSkillReady()) return tank.MoveRight();
  if (ShrinkBack()) {
    if (Hit(tank.minRangeMove)) BackOff();
    return;
  }
  // Comrades who stand too close part: the one ahead comes nearer than he needs to, and the one behind falls back as
  // far as his gun hits. Nobody backs into a comrade.
  LookRound();
  const float ahead = Room(1), behind = Room(-1);
  if (HasTankWithin(tank.minRangeMove)) return behind < Gap - Slack ? tank.StopMove() : BackOff();
  const float reach = ahead < Gap ? std::min(Reliable * tank.attackRange, FarShot) : tank.maxRangeMove;
  if (!HasTankWithin(reach)) return tank.MoveRight();
  if (ahead < behind - Slack && HasTankWithin(reach - Skid)) return BackOff();
  if (behind < ahead - Slack && !HasTankWithin(tank.minRangeMove + Slack)) return tank.MoveRight();
  tank.StopMove();
}

// How far away the nearest comrade on that side is, at most the gap. Who fights from nearer passes those before him.
float AITankPVP::Room(int side) const {
  float room = Gap;
  for (const Comrade& comrade : comrades) {
    const float distance = comrade.ahead * static_cast<float>(side);
    const bool isPassed = side > 0 && comrade.minRange > _baseTank->minRangeMove;
    if (distance >= 0 && !isPassed) room = std::min(room, distance);
  }
  return room;
}

void AITankPVP::LookRound() {
  const engine::Object& self = _baseTank->object();
  comrades.clear();
  for (const auto& part :
       engine::Physics::allInBox(self.position(), {2 * Gap, 4}, 0, engine::LayerMask::of(self.layer()))) {
    const auto other = part ? part->object().getAbove<BaseTank>() : nullptr;
    if (!other || other.get() == _baseTank.get() || other->IsDeath || other->DicMove == 0 || !other->ObjHPBar) continue;
    const float distance = other->object().position().x - self.position().x;
    comrades.push_back({.ahead = distance * static_cast<float>(_baseTank->DicMove),
                        .minRange = other->minRangeMove,
                        .bar = other->ObjHPBar->position().y});
  }
}

// Whether a tank of the other side, or its tower, stands within the radius.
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
