/*
 * Counts shots as fury and sends out a stronger one when IsFurious says so: a FuryBullet or, with
 * isChargeAttack, a shot of baseAttackCharge. OnShootRoutine raises the count and picks the way.
 * Both ways take their packet from CountShot, which sets the damage and either lights a pip or
 * clears the pips together with the count.
 */
#include "battle/attacks/guns/ChargeAttack.h"

#include "battle/bullets/Projectile.h"
#include "engine/At.h"
#include "engine/drawing/Sprite.h"
#include "engine/Numbers.h"

DESCRIBE(ChargeAttack, BaseAttack, isChargeAttack, FuryBar, spr, FuryBullet, furyNum, dmgFuryRate, baseAttackCharge)

void ChargeAttack::ResetAttack() {
  BaseAttack::ResetAttack();
  if (baseAttackCharge) baseAttackCharge->ResetAttack();
}

void ChargeAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  InitFuryBar();
  if (isChargeAttack) InitChargeAttack(owner, place, cooldown, myLayer, targets);
}

void ChargeAttack::InitChargeAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                    engine::LayerMask targets) {
  if (!baseAttackCharge) return;
  baseAttackCharge->InitUnlockAttack(true);
  baseAttackCharge->InitAttack(owner, place, cooldown, myLayer, targets);
}

void ChargeAttack::InitFuryBar() {
  constexpr float Spacing = 0.55f;
  // The pips are kept from the first time; without this check a second InitAttack would add
  // another row.
  if (!FuryBar || !listFury.empty()) return;
  // A furyNum of 4 gives 3 pips, moved by 0, 0.55 and 1.1 from the place of the first child; the
  // last takes the second picture, if there is one.
  for (int i = 0; i < furyNum - 1; ++i) {
    const auto pip = engine::World::copy(*FuryBar->child(0), FuryBar.get());
    if (i == furyNum - 2 && spr.size() > 1) pip->get<engine::Sprite>()->setPicture(spr[1]);
    pip->setLocalPosition(pip->localPosition() + engine::Vec2{Spacing * static_cast<float>(i), 0});
    listFury.push_back(pip);
  }
}

engine::Routine ChargeAttack::OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
  for (int i = 0; i < totalBullet; ++i) {
    // Raised before the shot, so that the first one lights pip 0 in CountShot.
    ++currentFury;
    isChargeAttack ? AttackSpawn(autoCalculateFireDir, infor) : BulletSpawn(infor);
    co_await engine::Seconds(shootDelay);
  }
}

void ChargeAttack::AttackSpawn(bool autoCalculateFireDir, const ProjectileInfor& infor) {
  if (!IsFurious() || !baseAttackCharge) return BulletSpawn(infor);
  ProjectileInfor great = CountShot(infor);
  baseAttackCharge->OnShoot(autoCalculateFireDir, great);
}

void ChargeAttack::BulletSpawn(const ProjectileInfor& infor) {
  PlayFXFire(AnyBullet);
  // The bullet is chosen before CountShot, which sets the fury back to 0.
  const auto shot = SpawnBullet(IsFurious() ? FuryBullet : bullet);
  shot->Init(DirectionBullet(), speedBullet, layerTarget, CountShot(infor), cbProjectile);
}

// Lights a pip, or spends all the fury. The answer is the packet of this shot.
ProjectileInfor ChargeAttack::CountShot(ProjectileInfor infor) {
  // Worked out before the reset below. With a dameRate of 1 and a dmgFuryRate of 2, a furious shot
  // of 50 becomes 100.
  infor.damage = engine::toInt(dameRate * ((IsFurious() ? dmgFuryRate : 1) * static_cast<float>(infor.damage)));
  if (IsFurious()) {
    currentFury = 0;
    ResetFury();
  } else {
    IncreaseFury(currentFury - 1);
  }
  return infor;
}

void ChargeAttack::IncreaseFury(int pip) {
  ShowPip(pip, true);
}

void ChargeAttack::DecreaseFury(int pip) {
  ShowPip(pip, false);
}

void ChargeAttack::ResetFury() {
  for (const auto& pip : listFury) pip->hide();
}

void ChargeAttack::ShowPip(int pip, bool shown) {
  // Without a bar the list is empty, and the fury is counted unseen.
  if (pip >= 0 && pip < std::ssize(listFury)) engine::at(listFury, pip)->setActive(shown);
}
