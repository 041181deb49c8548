/*
 * Without attackOneTimes, each shot leads to one summoned unit. With it, the first shot starts a
 * loop that refills a squad until the owner can no longer attack or the battle is over. The
 * canAttack flag keeps further shots from starting a second loop, and an interrupt sets it again.
 */
#include "battle/attacks/summons/SumonUnitAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"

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

engine::Routine SumonUnitAttack::IE_SpawnTank() {
  while (true) {
    co_await Seconds(shootDelay);
    while (battlefield::isHalted()) co_await Seconds(shootDelay);
    if (CheckOwnerIsDeath() || battlefield::isOver()) co_return;
    if (!attackOneTimes) co_return SpawnTank();
    if (std::ssize(ListSumonUnits) < maxUnit) {
      SpawnTank();
    } else {
      // Units that are gone leave the list only when it is full: with maxUnit 3 and one gone, this
      // round frees the place and the next one fills it.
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
