/*
 * Checks the unit's health at set-up and again whenever it is set, and holds a damage factor on
 * the unit once the share is low enough. The isReduce flag makes this happen once until an
 * interrupt clears it.
 */
#include "battle/attacks/support/AmorHPAttack.h"

#include "battle/units/BaseCharacter.h"
#include "engine/drawing/Particles.h"

DESCRIBE(AmorHPAttack, BaseAttack, dmgReduce, percentReduce)

void AmorHPAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  CheckHPToReduce();
  WatchHealth();
}

void AmorHPAttack::CheckHPToReduce() {
  if (!isUnlock || isReduce || HealthShare() > percentReduce) return;
  isReduce = true;
  baseCharacter->HoldDmgReduce(*this, dmgReduce);
  PlayFXChannelling();
}

void AmorHPAttack::Interrupt() {
  isReduce = false;
  if (ChannellingFX) ChannellingFX->object().hide();
}
