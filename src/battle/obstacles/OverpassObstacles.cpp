/*
 * Fits a suspension bridge to the ground when the obstacle is set up, spawns it a moment later,
 * and breaks it when the obstacle dies.
 */
#include "battle/obstacles/OverpassObstacles.h"

#include "battle/ground/SuspensionBridge.h"
#include "engine/physics/Physics.h"
#include "records/Const.h"

DESCRIBE(OverpassObstacles, BaseObstacles, suspensionBridge)

void OverpassObstacles::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                                    engine::Ref<BaseController> controller) {
  BaseObstacles::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  InitOverpass();
}

// The bridge ends where the way from its left anchor toward its right one meets the ground.
void OverpassObstacles::InitOverpass() {
  constexpr float ClearOfTheBank = 2, Moment = 0.1f;
  // Sets the flag and tests its old value in one go, so a repeated call neither moves the anchor
  // nor spawns a second bridge.
  if (std::exchange(initDone, true)) return;
  const engine::Vec2 begin = suspensionBridge->anchorTopLeft->object().position();
  engine::Object& end = suspensionBridge->anchorTopRight->object();
  const engine::Vec2 way = (end.position() - begin).normalized();
  // The ray starts 2 units along the way, so that the ground at the left anchor isn't taken for
  // the far bank. With level anchors at x 0 and 20 and ground met at 14, the right anchor moves to
  // 14; with no hit it stays.
  const auto bank = engine::Physics::ray(begin + way * ClearOfTheBank, way, engine::LayerMask::of(Const::Layer_Ground));
  if (bank) end.setPosition(bank.point);
  start(IE_SpawnBridge(Moment));
}

engine::Routine OverpassObstacles::IE_SpawnBridge(float delay) {
  co_await engine::Seconds(delay);
  // The obstacle may have died during the delay, and its bridge must not appear after that.
  if (!IsDeath) suspensionBridge->SpawnBridge();
}

void OverpassObstacles::Death(bool destroyOnDeath, int stateDeath) {
  BaseObstacles::Death(destroyOnDeath, stateDeath);
  suspensionBridge->BreakBridge();
}
