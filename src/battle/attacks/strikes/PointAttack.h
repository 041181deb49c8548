#pragma once

#include "battle/attacks/BaseAttack.h"

// A strike without bullets: for a moment everything near the fire point is hit, each target once. Sparks of the hits
// fly back to the attacker.
class PointAttack : public BaseAttack {
  DESCRIBED(PointAttack)

  float dmgRadius = 3.5f;
  float areaDuration = 0.5f;  // seconds; it ends before the skill is ready again
  bool isShake = false;
  float shakeDuration = 0.25f;
  float shakeStreng = 0.25f;
  engine::TemplateRef impactFX;     // a few at every hit; with a MoveToTarget they fly home
  engine::TemplateRef impactEndFX;  // where they arrive

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void onStep() override;
  virtual void OnAttack();  // at every step of a strike
  void SetQualityVFX(EQuality quality) override;

 protected:
  void Interrupt() override { onAttack = false; }
  engine::Routine Strike(ProjectileInfor share);
  virtual void OnOpened() {}
  void HitOnce(const engine::Ref<ICanTakeDamage>& target, const engine::Object& part);
  // Plays a copy, which stays where the point is now.
  static engine::Ref<engine::Object> SpawnFX(const engine::Object& effect, const engine::Object& point);
  void SpawnImpactVFX(const engine::Object& hit);
  void PlayFireFX();
  void StopFireFX();

  float strikeDuration = 0;
  bool onAttack = false;                              // a strike is under way
  std::vector<engine::Ref<ICanTakeDamage>> listIctd;  // hit already
  ProjectileInfor projectileInfor;
};
