#include "battle/attacks/summons/PlaneSummonAttack.h"

#include "battle/units/BaseCharacter.h"
#include "engine/Random.h"

DESCRIBE(PlaneSummonAttack, SummonAttack, SummonPref, dmgRate)

engine::Routine PlaneSummonAttack::OnShootRoutine(bool, ProjectileInfor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  for (int i = 0; i < totalBullet && CanAttack(); ++i) {
    SpawnUnit();
    co_await engine::Seconds(shootDelay);
  }
}

void PlaneSummonAttack::SpawnUnit() {
  const int drawn = engine::Random::shared().whole(0, static_cast<int>(SummonPref.size()));
  PlayFXFire(AnyBullet);
  Summon(SummonPref.at(static_cast<std::size_t>(drawn)), FirePoint->position(), dmgRate);
}
