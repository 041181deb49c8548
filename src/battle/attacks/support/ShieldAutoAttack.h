#pragma once

#include "battle/attacks/guns/AutoAttack.h"
#include "engine/animation/Tween.h"

// A shield that goes up when anything of the other side comes near, a bullet too, and comes down again after a while.
class ShieldAutoAttack : public AutoAttack {
  DESCRIBED(ShieldAutoAttack)

  engine::Ref<engine::Object> Shield;  // what is seen of it
  float takeDmgRate = 1;               // the part of every hit that gets through
  float scaleValue = 0;                // of the shield that is up
  float shieldDuration = 0;            // seconds
  float scaleDuration = 0;             // seconds in which it grows; only then it protects
  engine::Easing easeScale = engine::Easing::OutQuad;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool, ProjectileInfor&) override { ActiveShield(); }
  void onStep() override;
  virtual void ActiveShield();
  virtual void DeatctiveShield();

 protected:
  void Interrupt() override { DeatctiveShield(); }

 private:
  float curentDuration = 0;  // seconds left
  engine::Tween growing;
};
