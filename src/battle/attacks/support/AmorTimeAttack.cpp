/*
 * A shot starts a routine that holds a damage factor on the unit, waits, and releases it.
 */
#include "battle/attacks/support/AmorTimeAttack.h"

#include "battle/units/BaseCharacter.h"
#include "engine/drawing/Particles.h"

DESCRIBE(AmorTimeAttack, BaseAttack, dmgReduce, timeDuration, FXImmotarl)

void AmorTimeAttack::SetImmortalTime() {
  if (!isUnlock) return;
  // Without this the older routine would release the factor too early: fired at 0 and at 2
  // seconds, armour of 3 seconds would end at 3 and not at 5.
  corIEImmortalTime.stop();
  corIEImmortalTime = start(IEImmortalTime());
}

engine::Routine AmorTimeAttack::IEImmortalTime() {
  baseCharacter->HoldDmgReduce(*this, dmgReduce);
  SetActiveFX(true);
  co_await engine::Seconds(timeDuration);
  baseCharacter->ReleaseDmgReduce(*this);
  SetActiveFX(false);
}

void AmorTimeAttack::SetActiveFX(bool plays) {
  if (FXImmotarl) plays ? FXImmotarl->play() : FXImmotarl->stop();
}
