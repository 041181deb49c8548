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
constexpr float Gap = 8;  // between comrades: room for a tank and its bar
// Nearer, a comrade makes way. With more than this so many would fall back that they pile up before their own gate.
constexpr float Elbow = 3.5f;
constexpr float Slack = 1;     // a smaller difference moves nobody
constexpr float Queue = 24;    // behind a fight, where those wait who find no room in it
constexpr float FarShot = 34;  // from where every gun still hits a tower
constexpr float Skid = 3;      // what the fastest need to stop
constexpr float Body = 5;      // from the middle of a tank to its end

}

void AITankPVP::Init(BaseCharacter& unit) {
  AITank::Init(unit);
  if (!_baseTank || unit.DicMove == 0) return;
  if (_baseTank->tower) LiftOffGround();  // so that it drops into the battle
  if (const auto lane = LevelManager::Instance()->currentLevel.as<LevelCommander>()) lane->crowd.Add(unit);
}

void AITankPVP::AIMovement() {
  BaseTank& tank = *_baseTank;
  if (tank.SpecialSkillReady()) return tank.MoveRight();
  if (ShrinkBack()) {
    if (Hit(tank.minRangeMove)) BackOff(tank.minRangeMove);
    return;
  }
  // Comrades who stand too close part: the one ahead comes nearer than he needs to, and the one behind falls back as
  // far as his gun hits. When even that leaves them upon each other, he waits out of range until there is room.
  LookRound();
  const float ahead = Room(1), behind = Room(-1);
  const bool isAtFight = HasTankWithin(tank.attackRange + Queue);
  if (isAtFight && ahead < Elbow) return BackOff(Body);
  if (HasTankWithin(tank.minRangeMove)) {
    if (behind < Gap - Slack) return tank.StopMove();
    return BackOff(ahead < Gap ? Body : tank.minRangeMove);
  }
  const float reach = ahead < Gap ? std::min(Reliable * tank.attackRange, FarShot) : tank.maxRangeMove;
  if (!HasTankWithin(reach)) return isAtFight && ahead < Elbow + Skid ? tank.StopMove() : tank.MoveRight();
  if (ahead < behind - Slack && HasTankWithin(reach - Skid)) return BackOff(Body);
  if (behind < ahead - Slack && !HasTankWithin(tank.minRangeMove + Slack)) return tank.MoveRight();
  tank.StopMove();
}

// How far away the nearest comrade is who belongs on that side, at most the gap. One who has yet to get past leaves
// none.
float AITankPVP::Room(int side) const {
  float room = Gap;
  for (const Comrade& comrade : comrades) {
    const float distance = comrade.ahead * static_cast<float>(side);
    if (comrade.side == side && distance > -Elbow) room = std::min(room, std::max(distance, 0.f));
  }
  return room;
}

// Who fights from nearer belongs ahead, and others keep their order. Of two upon one spot the one whose gun reaches
// less far is ahead, so that both agree on who makes way. One with his special skill ready drives past all and needs no
// room.
void AITankPVP::LookRound() {
  const engine::Object& self = _baseTank->object();
  comrades.clear();
  for (const auto& part :
       engine::Physics::allInBox(self.position(), {2 * Gap, 4}, 0, engine::LayerMask::of(self.layer()))) {
    const auto other = part ? part->object().getAbove<BaseTank>() : nullptr;
    if (!other || other.get() == _baseTank.get() || other->IsDeath || other->DicMove == 0) continue;
    if (other->SpecialSkillReady()) continue;
    const float distance = (other->object().position().x - self.position().x) * static_cast<float>(_baseTank->DicMove);
    float order = _baseTank->minRangeMove - other->minRangeMove;
    if (order == 0) order = distance;
    if (order == 0) order = _baseTank->attackRange - other->attackRange;
    comrades.push_back({.ahead = distance, .side = order > 0 ? 1 : -1});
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
