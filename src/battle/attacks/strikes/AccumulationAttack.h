#pragma once

#include "battle/attacks/BaseAttack.h"
#include "engine/animation/Tween.h"

// Stores the damage that its unit takes. Lights on the unit show how much; when all are lit, a ring grows around it
// and hits every enemy that it reaches once.
class AccumulationAttack : public BaseAttack {
  DESCRIBED(AccumulationAttack)

  std::vector<engine::Ref<engine::Object>> objLight;  // without any, only another skill can fire it
  float perCentHPBoom = 0.1f;                         // the part of all health that lights them all
  engine::Ref<engine::Object> exBoom;                 // the ring
  float valueFirst = 0;                               // its scale at the start and at the end
  float valueScale = 0;
  float arenaRadius = 0;     // how far the blast reaches
  float timeScaleArena = 0;  // seconds until the ring has grown so far
  float forceKnockBack = 500;
  engine::Easing easeScale = engine::Easing::Linear;
  float tick = 0.5f;  // seconds in which the lights follow a change

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void OnAutoAttack() override;

 private:
  void Interrupt() override;
  void OnHealthSet() override { CheckBoomUpdate(); }
  void CheckBoomUpdate();
  void ShowLightInTank(int lost);
  engine::Routine ShowCountLight(int current);
  engine::Routine HideCountLight();
  void HideAllLightInTank() { start(HideCountLight()); }
  void CanBoom();
  void StartBoom();
  void Boom();
  void OverLapCol();
  float KnockBackOn(const BaseCharacter& unit) const;
  void OnEndBoom();
  void EndRing();

  ProjectileInfor projectileInfor;
  std::vector<engine::Ref<BaseCharacter>> listIctd;  // hit by this blast
  int previousObj = -1;                              // the last light that is lit
  int HPRemain = 0;                                  // the health from which the loss is counted
  bool isUp = false;                                 // the lights are changing; losses wait
  bool isBoom = false;                               // all are lit
  float currentArena = 0;
  engine::Tween ring;
};
