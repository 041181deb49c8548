/*
 * Hands set-up calls on to the child skills and turns one shot into a shot of every child.
 * OnShootRoutine works out the shared packet and waits; OnMixAttack then fires the children in one
 * go, and does no splitting when called by itself.
 */
#include "battle/attacks/MixAttack.h"

DESCRIBE(MixAttack, BaseAttack, baseAttacks)

void MixAttack::ResetAttack() {
  BaseAttack::ResetAttack();
  for (const auto& part : baseAttacks) part->ResetAttack();
}

void MixAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  for (const auto& part : baseAttacks) {
    part->InitUnlockAttack(isUnlock);
    part->idAttack = idAttack;
    part->InitAttack(owner, place, cooldown, myLayer, targets);
    part->VFXTrail = VFXTrail;
  }
}

void MixAttack::InitCB(HitCallback callback) {
  for (const auto& part : baseAttacks) part->InitCB(callback);
}

void MixAttack::ChangeTotalBullet(int amount, float pause) {
  for (const auto& part : baseAttacks) part->ChangeTotalBullet(amount, pause);
}

void MixAttack::SetQualityVFX(EQuality quality) {
  for (const auto& part : baseAttacks) part->SetQualityVFX(quality);
}

engine::Routine MixAttack::OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) {
  if (baseAttacks.empty()) co_return;
  ProjectileInfor share = BulletInfor(infor);
  // In whole numbers: 100 among 3 children gives 33 each, and the rest is lost. The return for an
  // empty list keeps this from dividing by zero.
  share.damage /= static_cast<int>(baseAttacks.size());
  PlayFXChannelling();
  if (firstDelay != 0) co_await engine::Seconds(firstDelay);
  OnMixAttack(autoCalculateFireDir, share);
}

void MixAttack::OnMixAttack(bool calculateFireDir, const ProjectileInfor& infor) {
  for (const auto& part : baseAttacks) {
    // OnShoot takes a reference that it may write to, so each child needs its own.
    ProjectileInfor own = infor;
    part->ChangeLvBullet(evLevel);
    part->OnShoot(calculateFireDir, own);
  }
}
