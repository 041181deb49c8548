#pragma once

#include "battle/attacks/BaseAttack.h"

// Armour for the last stand: it closes when its unit's health has fallen far enough, and stays closed.
class AmorHPAttack : public BaseAttack {
  DESCRIBED(AmorHPAttack)

  float dmgReduce = 0.8f;      // the part of every hit that the unit then takes
  float percentReduce = 0.3f;  // of its health, at which or below which it closes

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnAutoAttack() override {}

 private:
  void Interrupt() override;
  void OnHealthSet() override { CheckHPToReduce(); }
  void CheckHPToReduce();

  bool isReduce = false;
};
