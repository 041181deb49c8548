#pragma once

#include "battle/attacks/summons/SummonAttack.h"

// Calls one helper with each shot, or is fired once and from then on keeps a squad of them full.
class SumonUnitAttack : public SummonAttack {
  DESCRIBED(SumonUnitAttack)

  engine::Ref<engine::Object> PointSpawn;
  engine::TemplateRef sumonUnit;
  bool attackOneTimes = false;  // fires only once, and then summons a squad of up to maxUnit
  int maxUnit = 3;

  std::vector<engine::Ref<BaseCharacter>> ListSumonUnits;  // the squad's members, until their wrecks are gone

  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void SpawnTank();
  void AddToList(engine::Ref<BaseCharacter> unit) { ListSumonUnits.push_back(unit); }
  bool CheckOwnerIsDeath() { return !CanAttack(); }

 private:
  // A unit that comes back takes up the care for its squad again, with those that are left.
  void Interrupt() override { canAttack = true; }
  engine::Routine IE_SpawnTank();

  bool canAttack = true;
};
