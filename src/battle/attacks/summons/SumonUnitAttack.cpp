#include "battle/attacks/summons/SumonUnitAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "data/GameManager.h"

DESCRIBE(SumonUnitAttack, SummonAttack, PointSpawn, sumonUnit, attackOneTimes, maxUnit)

using engine::Seconds;

void SumonUnitAttack::OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) {
  if (attackOneTimes && !std::exchange(canAttack, false)) return;
  SummonAttack::OnShoot(autoCalculateFireDir, infor);
}

engine::Routine SumonUnitAttack::OnShootRoutine(bool, ProjectileInfor) {
  co_await Seconds(firstDelay);
  start(IE_SpawnTank());
}

// Nobody comes while the player's tank is down: it would rise on top of him.
engine::Routine SumonUnitAttack::IE_SpawnTank() {
  while (true) {
    co_await Seconds(shootDelay);
    if (GameManager::Instance()->gameState == GameState::PAUSE) continue;
    if (CheckOwnerIsDeath() || battlefield::isOver()) co_return;
    if (!attackOneTimes) co_return SpawnTank();
    if (std::ssize(ListSumonUnits) < maxUnit) {
      SpawnTank();
    } else {
      std::erase_if(ListSumonUnits, [](const auto& unit) { return !unit; });
    }
    co_await Seconds(shootDelay);
  }
}

void SumonUnitAttack::SpawnTank() {
  PlayFXFire(AnyBullet);
  const auto unit = Summon(sumonUnit, PointSpawn->position(), dameRate);
  if (attackOneTimes) AddToList(unit);
}
