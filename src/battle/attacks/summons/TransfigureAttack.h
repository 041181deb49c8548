#pragma once

#include "battle/attacks/BaseAttack.h"

// Badly hurt, its unit turns into another one. The new unit takes over the numbers, the health, the effects, the brain
// and whoever waits for its death; of the player's tank also the camera and the display.
class TransfigureAttack : public BaseAttack {
  DESCRIBED(TransfigureAttack)

  float percentHealth = 0.5f;      // below this part of its health
  std::string pathLoad;            // the template of the new unit
  bool isImmortalInChange = true;  // nothing hurts it in the `firstDelay` before the change
  float damageXValue = 1;          // factor on its damage from then on

  bool isTransfigured = false;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void onStep() override {}
  void CheckTransfigure();
  void Transfigure();

 private:
  void OnHealthSet() override { CheckTransfigure(); }
  void Interrupt() override { isChanging = false; }
  BaseCharacter& SpawnHeir() const;

  bool isChanging = false;
};
