/*
 * Summons `totalBullet` units one by one at the fire point, each drawn at random. Before each one
 * the routine waits out a halt and checks the unit and the battle again, so the row may end early.
 */
#include "battle/attacks/summons/PlaneSummonAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Random.h"

DESCRIBE(PlaneSummonAttack, SummonAttack, SummonPref, dmgRate)

engine::Routine PlaneSummonAttack::OnShootRoutine(bool, ProjectileInfor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  for (int i = 0; i < totalBullet; ++i) {
    while (battlefield::isHalted()) co_await engine::Seconds(shootDelay);
    if (!CanAttack() || battlefield::isOver()) co_return;
    SpawnUnit();
    co_await engine::Seconds(shootDelay);
  }
}

void PlaneSummonAttack::SpawnUnit() {
  const auto& drawn = engine::Random::shared().oneOf(SummonPref);
  PlayFXFire(AnyBullet);
  Summon(drawn, FirePoint->position(), dmgRate);
}
