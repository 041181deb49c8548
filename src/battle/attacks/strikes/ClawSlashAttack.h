#pragma once

#include "battle/attacks/BaseAttack.h"

// Claws that tear at whoever is near for a moment. They are a show: the damage is that of a skill fired with them.
class ClawSlashAttack : public BaseAttack {
  DESCRIBED(ClawSlashAttack)

  engine::TemplateRef FXSlash;
  engine::Vec2 offsetDetect;  // from the skill to the middle of its reach, for a unit that faces right
  float detectRadius = 1;
  engine::Vec2 offsetFX;  // likewise to the middle of the box in which a slash starts
  engine::Vec2 areaFX;    // the size of that box
  float timeCD = 0;       // seconds in which it slashes, once every `shootDelay`

  bool detectDone = false;  // those seconds are running
  bool onSlash = false;     // it has slashed at least once

  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void PlayFXClaw(engine::Vec2 target) const;
  static engine::Ref<engine::Collider> Hit(engine::Vec2 origin, float radius, engine::LayerMask layer);

 private:
  void Interrupt() override { detectDone = false; }
};
