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
// A comrade who is nearer makes way. Were it more, so many would fall back that they pile up before their own gate.
constexpr float Elbow = 3.5f;
constexpr float Slack = 1;     // a smaller difference moves nobody
constexpr float Queue = 24;    // behind a fight, where those wait who find no room in it
constexpr float FarShot = 34;  // from where every gun still hits a tower
constexpr float Skid = 3;      // what the fastest need to stop
constexpr float Body = 5;      // from the middle of a tank to its end

constexpr double Rest = 0.5;  // seconds

}

void AITankPVP::Init(BaseCharacter& unit) {
  AITank::Init(unit);
  if (!_baseTank || unit.DicMove == 0) return;
  if (_baseTank->tower) LiftOffGround();  // so that it drops into the battle
  if (const auto lane = LevelManager::Instance()->currentLevel.as<LevelCommander>()) lane->crowd.Add(unit);
}

// Comrades who stand too close part: the one ahead comes nearer to the enemy than he needs to, and the one behind falls
// back as far as his gun hits. When even that leaves them upon each other, he waits out of range until there is room.
// Whoever has stopped rests for a moment, or a shot's kick and each step of a comrade would set him in motion again.
void AITankPVP::AIMovement() {
  BaseTank& tank = *_baseTank;
  if (tank.horizontalMove != 0) {
    lastDrive = engine::Time::now();
  } else if (engine::Time::now() - lastDrive < Rest) {
    return tank.StopMove();
  }
  if (tank.SpecialSkillReady()) return tank.MoveRight();
  if (ShrinkBack()) {
    if (Hit(tank.minRangeMove)) BackOff(tank.minRangeMove);
    return;
  }
  LookRound();
  if (IsAtFight() && ahead < Elbow) return BackOff(Body);
  if (HasTankWithin(tank.minRangeMove)) return KeepOff();
  if (!HasTankWithin(Reach())) return Approach();
  EvenOut();
}

// From an enemy who is too near. A tank with a comrade close behind it stays.
void AITankPVP::KeepOff() {
  if (behind < Gap - Slack) return _baseTank->StopMove();
  BackOff(ahead < Gap ? Body : _baseTank->minRangeMove);
}

// Until the gun reaches the enemy. Where there is no room in the fight, the tank waits behind it.
void AITankPVP::Approach() {
  IsAtFight() && ahead < Elbow + Skid ? _baseTank->StopMove() : _baseTank->MoveRight();
}

// Moves away from the nearer comrade, as far as the enemy allows, and stands when both are equally far. It sets out
// only for a larger difference than that at which it stops, or it would twitch there for ever.
void AITankPVP::EvenOut() {
  BaseTank& tank = *_baseTank;
  const float slack = tank.horizontalMove == 0 ? 2 * Slack : Slack;
  if (ahead < behind - slack && HasTankWithin(Reach() - Skid)) return BackOff(Body);
  if (behind < ahead - slack && !HasTankWithin(tank.minRangeMove + Slack)) return tank.MoveRight();
  tank.StopMove();
}

// ---- What it sees

// Whoever fights from nearer belongs ahead, and others keep their order. Of two upon one spot the one whose gun reaches
// less far is ahead, so that both agree on who makes way. A comrade who has yet to get past leaves no room. One with
// his special skill ready drives past all and needs none.
void AITankPVP::LookRound() {
  const engine::Object& self = _baseTank->object();
  ahead = behind = Gap;
  for (const auto& part :
       engine::Physics::allInBox(self.position(), {2 * Gap, 4}, 0, engine::LayerMask::of(self.layer()))) {
    const auto other = part ? part->object().getAbove<BaseTank>() : nullptr;
    if (!other || other.get() == _baseTank.get() || other->IsDeath || other->DicMove == 0) continue;
    if (other->SpecialSkillReady()) continue;
    const float distance = (other->object().position().x - self.position().x) * static_cast<float>(_baseTank->DicMove);
    float order = _baseTank->minRangeMove - other->minRangeMove;
    if (order == 0) order = distance;
    if (order == 0) order = _baseTank->attackRange - other->attackRange;
    float& room = order > 0 ? ahead : behind;
    const float away = order > 0 ? distance : -distance;
    if (away > -Elbow) room = std::min(room, std::max(away, 0.f));
  }
}

bool AITankPVP::IsAtFight() {
  return HasTankWithin(_baseTank->attackRange + Queue);
}

// From where the tank fights: behind a comrade, as far away as its gun still hits.
float AITankPVP::Reach() const {
  return ahead < Gap ? std::min(Reliable * _baseTank->attackRange, FarShot) : _baseTank->maxRangeMove;
}

// Whether a tank of the other side, or its tower, stands within the radius.
bool AITankPVP::HasTankWithin(float radius) {
  const auto hit = Hit(radius);
  const auto other = hit ? hit->object().getAbove<BaseTank>() : nullptr;
  return other && !other->IsDeath;
}

// As long as there is so much room to the end of the lane. A tank that makes way for a comrade needs no more than for
// itself, or all that come out into a fight would stay where they are, one upon the other.
void AITankPVP::BackOff(float room) {
  BaseTank& tank = *_baseTank;
  constexpr auto EndOfLane = engine::LayerMask::of(Const::Layer_WorldBoundary);
  const bool isCornered = bool(engine::Physics::firstInCircle(tank.PointTarget->position(), room, EndOfLane));
  isCornered ? tank.StopMove() : tank.MoveLeft();
}
