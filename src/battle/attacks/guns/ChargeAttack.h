#pragma once

#include "battle/attacks/BaseAttack.h"

namespace engine {
class Picture;
}

// A gun that builds fury. Every bullet lights a pip over the unit, and the one after the last pip is a great one, or a
// whole second skill. Each bullet has all of the skill's damage.
class ChargeAttack : public BaseAttack {
  DESCRIBED(ChargeAttack)

  bool isChargeAttack = false;                        // full fury fires `baseAttackCharge` instead of `FuryBullet`
  engine::Ref<engine::Object> FuryBar;                // its first child is copied for every pip
  std::vector<std::shared_ptr<engine::Picture>> spr;  // the second one is that of the last pip
  engine::TemplateRef FuryBullet;
  int furyNum = 8;  // every nth bullet has full fury
  float dmgFuryRate = 1.5f;
  engine::Ref<BaseAttack> baseAttackCharge;

  void ResetAttack() override;
  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;

  void IncreaseFury(int pip);
  void DecreaseFury(int pip);
  void ResetFury();

 private:
  void InitChargeAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget);
  void InitFuryBar();
  void AttackSpawn(bool autoCalculateFireDir, const ProjectileInfor& infor);
  void BulletSpawn(const ProjectileInfor& infor);
  bool IsFurious() const { return currentFury >= furyNum; }
  ProjectileInfor CountShot(ProjectileInfor infor);
  void ShowPip(int pip, bool shown);

  int currentFury = 0;
  std::vector<engine::Ref<engine::Object>> listFury;
};
