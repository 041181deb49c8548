#include "battle/lane/AITankPVP.h"

#include "battle/units/BaseTank.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/Template.h"
#include "records/Const.h"

DESCRIBE(AITankPVP, AITank)

void AITankPVP::Init(BaseCharacter& unit) {
  AITank::Init(unit);
  if (!_baseTank || unit.DicMove == 0) return;
  if (_baseTank->tower) StandOnTower();  // one that drives gets no tower under it, and drops from that height
  RaisePennant();
}

// Both sides may field the same tank, so each flies its side's colour. One that is set up again has it already.
void AITankPVP::RaisePennant() const {
  const engine::Ref<engine::Object> bar = _baseTank->ObjHPBar;
  if (!bar || bar->child("Pennant")) return;
  const bool isOwn = _baseTank->Team == ETeam::Friendly;
  engine::instantiate(engine::Template::load(isOwn ? "Level/Commander/PennantBlue" : "Level/Commander/PennantRed"),
                      bar.get());
}

void AITankPVP::AIMovement() {
  BaseTank& tank = *_baseTank;
  if (tank.SpecialSkillReady()) return tank.MoveRight();
  if (ShrinkBack()) {
    if (Hit(tank.minRangeMove)) BackOff();
    return;
  }
  if (!HasTankWithin(tank.maxRangeMove)) return tank.MoveRight();
  HasTankWithin(tank.minRangeMove) ? BackOff() : tank.StopMove();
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
