/*
 * Places motionless bullets one by one, with a wait after each. The spot is worked out from the
 * unit's position at that moment, so the row shifts if the unit moves during the volley.
 */
#include "battle/attacks/guns/ForwardAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"
#include "battle/units/BaseCharacter.h"

DESCRIBE(ForwardAttack, BaseAttack, distanceBtw)

engine::Routine ForwardAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  const ProjectileInfor share = BulletInfor(infor);
  for (int i = 0; i < totalBullet; ++i) {
    PlayFXFire(AnyBullet);
    PlaySFXShoot();
    const auto strike = SpawnBullet();
    strike->object().setPosition(GetNextTarget(i));
    strike->Init({}, 0, layerTarget, share, cbProjectile);
    co_await engine::Seconds(shootDelay);
  }
}

engine::Vec2 ForwardAttack::GetNextTarget(int strike) const {
  constexpr float Above = 20, Reach = 100;
  // Strike 0 is at the unit itself. Strike 2 at a distance of 5 is 10 ahead, or -10 when `DicMove`
  // is -1.
  const float ahead = distanceBtw * static_cast<float>(strike * baseCharacter->DicMove);
  // The search starts above the unit, so that ground which rises ahead is found too.
  const auto ground = battlefield::groundBelow(object().position() + engine::Vec2{ahead, Above}, Reach);
  return ground.value_or(FirePoint->position());
}
