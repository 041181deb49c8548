/*
 * Watches the unit's health and, once it drops below a share of the whole, holds the unit in a
 * stun while a routine heals it frame by frame. A health change leads through CallFreezeHealth to
 * the unit's OnAutoSkill, and OnShoot then starts the freeze. The routine ends with the thaw, the
 * burst, an optional follow-up skill and a fixed final health. Interrupt can thaw the unit early,
 * so both ways out share Thaw.
 */
#include "battle/attacks/support/FreezeHealAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/attacks/strikes/AccumulationAttack.h"
#include "battle/attacks/support/AmorTimeAttack.h"
#include "battle/units/BaseCharacter.h"
#include "engine/drawing/Particles.h"
#include "engine/Numbers.h"
#include "engine/Time.h"

DESCRIBE(FreezeHealAttack, BaseAttack, timeDuration, amorTimeAttack, accumulationAttack, ptcBoom, percentHPStart,
         percentHPEnd, isHideWheel)

using engine::Time;

void FreezeHealAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer,
                                  engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  WatchHealth();
}

// A hit that kills outright leaves nothing to freeze.
void FreezeHealAttack::CallFreezeHealth() {
  const int health = baseCharacter->CurrentHealth();
  // Nothing in this class clears isCallFreeze, so health that falls low again does not start a
  // second freeze.
  if (isCallFreeze || !isUnlock || health < 1) return;
  // With 1000 health and percentHPStart 0.1, 99 starts the freeze and 100 does not.
  if (static_cast<float>(health) < percentHPStart * static_cast<float>(baseCharacter->stats->health))
    baseCharacter->OnAutoSkill(index);
}

void FreezeHealAttack::OnShoot(bool calculatesFireDir, ProjectileInfor& infor) {
  autoCalculateFireDir = calculatesFireDir;
  projectileInfor = infor;
  PlaySFXShoot();
  FreezeHeal();
}

void FreezeHealAttack::FreezeHeal() {
  if (amorTimeAttack) {
    // The protection takes over this skill's duration before it starts, so that both are set to
    // the same time.
    amorTimeAttack->timeDuration = timeDuration;
    amorTimeAttack->SetImmortalTime();
  }
  isCallFreeze = isFrozen = true;
  baseCharacter->isStun.Hold(true);
  baseCharacter->RefreshSlowPercent();
  ShowWheels(false);
  corIEWaitOpenPtc.stop();
  corIEWaitOpenPtc = start(WaitToOpenPtc());
}

engine::Routine FreezeHealAttack::WaitToOpenPtc() {
  constexpr float WheelsLater = 1.5f;
  const auto health = static_cast<float>(baseCharacter->stats->health);
  while (countTime < timeDuration) {
    co_await engine::NextFrame();
    if (baseCharacter->IsDeath) co_return;
    countTime += Time::frame();
    // Shares of 0.1 and 0.4, 1000 health and 3 seconds give about 2 points for a frame of 0.02
    // seconds. A negative amount heals.
    const float healed = (percentHPEnd - percentHPStart) * health * Time::frame() / timeDuration;
    baseCharacter->UpdateHealth(-engine::toInt(healed), false, 0, 1);
  }
  Thaw();
  start(IE_EnableWheels(WheelsLater));
  battlefield::play(ptcBoom);
  if (accumulationAttack) accumulationAttack->OnShoot(autoCalculateFireDir, projectileInfor);
  // The frames add whole numbers, whose sum can miss the goal, so the end value is set outright:
  // 400 of 1000 at 0.4.
  baseCharacter->SetHealth(engine::toInt(percentHPEnd * health));
}

void FreezeHealAttack::Thaw() {
  // The flag is taken down as it is read, so an Interrupt after the normal end does not release
  // the stun twice.
  if (!std::exchange(isFrozen, false) || !baseCharacter) return;
  baseCharacter->isStun.Hold(false);
  baseCharacter->RefreshSlowPercent();
  if (!baseCharacter->isStun) baseCharacter->OnIdle();  // it may have begun to reel in the ice
}

void FreezeHealAttack::Interrupt() {
  Thaw();
  // Brings the wheels back at once instead of after the usual wait. A unit that has not frozen yet
  // has nothing to show again.
  if (isCallFreeze) ShowWheels(true);
}

engine::Routine FreezeHealAttack::IE_EnableWheels(float seconds) {
  co_await engine::Seconds(seconds);
  ShowWheels(true);
}

void FreezeHealAttack::ShowWheels(bool shown) {
  if (!isHideWheel || !baseCharacter || !baseCharacter->ObjWheels) return;
  for (auto* const part : baseCharacter->ObjWheels->allBelow<engine::Graphic>(engine::Inactive::Include))
    part->switchOn(shown);
}
