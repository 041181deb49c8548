#pragma once

#include "battle/attacks/BaseAttack.h"

// A flame thrower. Its flame grows to a box in front of the unit and burns what stands in it, tick by tick, until its
// time is over. Armour doesn't help against it.
class FlameBreathAttack : public BaseAttack {
  DESCRIBED(FlameBreathAttack)

  bool isMoveAttack = false;                            // the box turns with the first effect while it burns
  std::vector<engine::Ref<engine::Particles>> FXFlame;  // the box is measured from the first one
  float duration = 0;                                   // seconds; all ticks together do the skill's damage
  float tick = 0.1f;                                    // seconds
  engine::Vec2 offset;  // to the middle of the full flame; on the enemy's side it is turned round by itself
  float distanceX = 0;  // size of the full flame, to which it grows at the rate `speedBullet`
  float distanceY = 0;
  engine::Ref<engine::Object> colliderFlames;  // there while it burns

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void onStep() override;

  virtual void OnFlame(int shotDamage);
  virtual int CalcDamage(int shotDamage) const;  // of one tick
  virtual void FlameGun();
  virtual void StopFireDuration();
  void StopFire();
  bool IsOpen() const { return open; }

 protected:
  void Interrupt() override { StopFire(); }

  int damage = 0;  // of one tick

 private:
  void CalAngle();
  void InitRay() { grown = currentDuration = 0; }
  void Burn();

  bool open = false;
  float currentDuration = 0;
  float grown = 0;  // 0 to 1 of its full size
  float angle = 0;
  float timer = 0;
  std::vector<engine::Ref<ICanTakeDamage>> listICTD;  // burnt in this step
};
