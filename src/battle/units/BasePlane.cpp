/*
 * Flies a unit leftward at a fixed height until it is out of play. Set-up lifts it and picks a
 * goal far to the left. Each step then waits out the spawn time, moves, and ends the unit once it
 * is left behind.
 */
#include "battle/units/BasePlane.h"

#include "battle/attacks/BaseAttack.h"
#include "battle/attacks/Battlefield.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"

DESCRIBE(BasePlane, BaseCharacter, offsetSpawn)

using engine::Vec2;

void BasePlane::Initialized(std::shared_ptr<Stats> unitStats, DataUnitRef dataUnit, ETeam teamId, int dicMove,
                            engine::Ref<BaseController> controller) {
  constexpr float FarAway = 500;
  BaseCharacter::Initialized(std::move(unitStats), std::move(dataUnit), teamId, dicMove, controller);
  // The offset is zeroed as it is used, so a second set-up doesn't lift the plane again.
  battlefield::lift(object(), std::exchange(offsetSpawn, 0));
  pointMove = object().position() - Vec2{FarAway, 0};
  AudioManager::Instance()->PlaySFX(EAudioClip::planeFly);
}

void BasePlane::InitSkill() {
  for (const auto& skill : AllSkills()) skill->InitUnlockAttack(true);
  BaseCharacter::InitSkill();
}

void BasePlane::onStep() {
  if (spawnTime > 0) {
    spawnTime -= engine::Time::step();
    return;
  }
  if (IsDeath) return;
  Movement();
  CheckOutOffScrene();
}

void BasePlane::Movement() {
  FlyTo(pointMove);
}

void BasePlane::FlyTo(Vec2 place) {
  // The step length turns units a second into this step's share.
  object().setPosition(engine::moveTowards(object().position(), place, slowPercent * moveSpeed * engine::Time::step()));
}

void BasePlane::CheckOutOffScrene() {
  if (battlefield::isLeftBehind(object().position().x)) OnDeathImmediatly(true);
}
