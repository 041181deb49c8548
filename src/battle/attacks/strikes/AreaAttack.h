#pragma once

#include "battle/attacks/strikes/PointAttack.h"

// A strike that fills a box for a while. Its damage is spread over ticks, and each tick hits every unit in it once.
class AreaAttack : public PointAttack {
  DESCRIBED(AreaAttack)

  engine::Ref<engine::Object> gObActive;  // if there is one, the strike hurts only while this is shown,
  float timeIfgObActive = 1;              // and only for so many seconds of that
  float timeTakeDamage = 0.2f;            // seconds of a tick
  engine::Vec2 sizeDetect;
  engine::Vec2 offset;  // from the fire point to the middle of the box, for a unit that faces right

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void OnAutoAttack() override;
  void OnAttack() override;

 private:
  void OnOpened() override { timeCountgOb = 0; }
  bool IsGateOpen();
  engine::Vec2 Middle() const;

  float timeCount = 0;  // seconds of this tick
  float timeCountgOb = 0;
};
