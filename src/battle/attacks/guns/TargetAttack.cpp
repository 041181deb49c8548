/*
 * Sends bullets along curves that `targetTrajectory` plots from the tank's position at the moment
 * of each shot. A tween carries the bullet over the points, while `Init` gives it its damage and
 * targets.
 */
#include "battle/attacks/guns/TargetAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/attacks/guns/TargetTrajectory.h"
#include "battle/bullets/Projectile.h"
#include "engine/animation/Tween.h"

DESCRIBE(TargetAttack, BaseAttack, oneWarning, distanceBtwBullet, easeMove, targetTrajectory, PrefWarning)

using engine::Seconds;

engine::Routine TargetAttack::OnShootRoutine(bool, ProjectileInfor infor) {
  PlayFXChannelling();
  if (oneWarning && battlefield::player()) ActiveWarning(targetTrajectory->GetPlot(0).endTarget);
  co_await Seconds(firstDelay);
  const ProjectileInfor share = BulletInfor(infor);
  const int half = totalBullet / 2;
  // `GetPlot` needs the player's tank, which may be gone after a wait, so it is checked before
  // every bullet.
  for (int i = half; i >= -half && battlefield::player(); --i) {
    PlayFXFire(AnyBullet);
    // One plot serves both the mark and the flight. A second call could scatter the landing
    // differently, and the mark would be wrong.
    const TargetTrajectory::Plot plot =
        targetTrajectory->GetPlot(distanceBtwBullet * static_cast<float>(totalBullet == 1 ? 1 : i));
    const auto load = SpawnBullet();
    load->Init(DirectionBullet(), speedBullet, layerTarget, share, cbProjectile);
    if (!oneWarning) ActiveWarning(plot.endTarget);
    // The time follows from the length: 30 units at a speed of 15 take 2 seconds.
    engine::tween::path(load->object(), plot.points, plot.distance / speedBullet, engine::tween::Facing::Along)
        .ease(easeMove);
    co_await Seconds(shootDelay);
  }
}

void TargetAttack::ActiveWarning(engine::Vec2 place) const {
  battlefield::warn(PrefWarning, place + engine::Vec2{0, 0.5f});
}
