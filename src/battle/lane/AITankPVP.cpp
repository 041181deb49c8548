#include "battle/lane/AITankPVP.h"

#include "battle/lane/LevelCommander.h"
#include "battle/levels/LevelManager.h"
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
constexpr float Body = 5;      // from the middle of a tank to its end

}

void AITankPVP::Init(BaseCharacter& unit) {
  AITank::Init(unit);
  if (!_baseTank || unit.DicMove == 0) return;
  if (_baseTank->tower) StandOnTower();  // one that drives gets no tower under it, and drops from that height
  if (const auto lane = LevelManager::Instance()->currentLevel.as<LevelCommander>()) lane->bars.Add(unit);
}

void AITankPVP::AIMovement() {
  BaseTank& tank = *_baseTank;
  if (tank.SpecialSkillReady()) return tank.MoveRight();
  if (ShrinkBack()) {
    if (Hit(tank.minRangeMove)) BackOff(tank.minRangeMove);
    return;
  }
  // Comrades who stand too close part: the one ahead comes nearer than he needs to, and the one behind falls back as
  // far as his gun hits. Nobody backs into a comrade.
  LookRound();
  const float ahead = Room(1), behind = Room(-1);
  if (HasTankWithin(tank.minRangeMove)) {
    if (behind < Gap - Slack) return tank.StopMove();
    return BackOff(ahead < Gap ? Body : tank.minRangeMove);
  }
  const float reach = ahead < Gap ? std::min(Reliable * tank.attackRange, FarShot) : tank.maxRangeMove;
  if (!HasTankWithin(reach)) return tank.MoveRight();
  if (ahead < behind - Slack && HasTankWithin(reach - Skid)) return BackOff(Body);
  if (behind < ahead - Slack && !HasTankWithin(tank.minRangeMove + Slack)) return tank.MoveRight();
  tank.StopMove();
}

// How far away the nearest comrade on that side is, at most the gap. Who fights from nearer passes those before him,
// and they back off past him.
float AITankPVP::Room(int side) const {
  float room = Gap;
  for (const Comrade& comrade : comrades) {
    const float distance = comrade.ahead * static_cast<float>(side);
    const bool isPassed = (comrade.minRange - _baseTank->minRangeMove) * static_cast<float>(side) > 0;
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
    if (!other || other.get() == _baseTank.get() || other->IsDeath || other->DicMove == 0) continue;
    const float distance = other->object().position().x - self.position().x;
    comrades.push_back({.ahead = distance * static_cast<float>(_baseTank->DicMove), .minRange = other->minRangeMove});
  }
}

// Whether a tank of the other side, or its tower, stands within the radius.
bool AITankPVP::HasTankWithin(float radius) {
  const auto hit = Hit(radius);
  const auto other = hit ? hit->object().getAbove<BaseTank>() : nullptr;
  return other && !other->IsDeath;
}

// As long as there is so much room to the end of the lane. Who makes way for a comrade needs no more than for himself,
// or all who come out into a fight would stay where they are, one upon the other.
void AITankPVP::BackOff(float room) {
  BaseTank& tank = *_baseTank;
  constexpr auto EndOfLane = engine::LayerMask::of(Const::Layer_WorldBoundary);
  const bool isCornered = bool(engine::Physics::firstInCircle(tank.PointTarget->position(), room, EndOfLane));
  isCornered ? tank.StopMove() : tank.MoveLeft();
}
