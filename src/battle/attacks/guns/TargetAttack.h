#pragma once

#include "battle/attacks/BaseAttack.h"
#include "engine/animation/Easing.h"

class TargetTrajectory;

// Lobs bullets at the player's tank and marks where they will land. Several come down beside each other, an even number
// of them with one more.
class TargetAttack : public BaseAttack {
  DESCRIBED(TargetAttack)

  bool oneWarning = false;      // one mark for all, before the first
  float distanceBtwBullet = 0;  // between their landings; a single one lands that far to the right
  engine::Easing easeMove = engine::Easing::Linear;
  engine::Ref<TargetTrajectory> targetTrajectory;
  engine::TemplateRef PrefWarning;

  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;

 private:
  void ActiveWarning(engine::Vec2 place) const;
};
