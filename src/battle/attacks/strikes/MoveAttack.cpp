/*
 * A shot becomes a chain of two moves of the ship: back to the right and, from the end callback of
 * that move, a delayed rush to the left. The warning is put down before the rush sets off. The
 * strike at its end shakes the field, sets off the effects and starts the inherited shot routine.
 * The effects are made at the first strike and reused until InitAttack clears them.
 */
#include "battle/attacks/strikes/MoveAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/hiddenstats/HiddenStatsManager.h"
#include "battle/units/bosses/BossShip.h"

DESCRIBE(MoveAttack, ForwardAttack, fallBackDistances, fallBackDurations, easeFallBack, delayComeBacks,
         comeBackDistances, comeBackDurations, easeComeBack, PrefWarning, hiddenStatsDone)

using engine::Vec2;

void MoveAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  ForwardAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  // Null when the owner is no BossShip; OnFallBack then returns at once and a shot does nothing.
  bossShip = dynamic_cast<BossShip*>(&owner);
  DicBaseHiddenStatsDone.clear();  // the set-up for a new stage has ended these effects
}

void MoveAttack::OnFallBack(bool autoCalculateFireDir, const ProjectileInfor& infor) {
  if (!bossShip) return;
  // The callback holds a copy of infor, since the caller's own may be gone when the move ends.
  bossShip->MoveToTarget(bossShip->object().position().x + fallBackDistances, fallBackDurations, easeFallBack,
                         [=, this] { OnComeBack(autoCalculateFireDir, infor); });
}

void MoveAttack::OnComeBack(bool autoCalculateFireDir, const ProjectileInfor& infor) {
  // DicMove gives the side: with comeBackDistances 8 and DicMove -1 the mark lies 8 to the left of
  // the skill.
  ActiveWarning(object().position() + Vec2{comeBackDistances * static_cast<float>(bossShip->DicMove), 0});
  const auto strike = [=, this] {
    // Asked only now, because the unit may have fallen or the battle ended during the delay and
    // the rush.
    if (!CanAttack() || battlefield::isOver()) return;
    battlefield::shake(1.25f, 3);
    OnActionHiddenStats();
    start(OnShootRoutine(autoCalculateFireDir, infor));
  };
  bossShip->MoveToTarget(bossShip->object().position().x - comeBackDistances, comeBackDurations, easeComeBack, strike)
      .delay(delayComeBacks);
}

void MoveAttack::ActiveWarning(Vec2 point) const {
  if (const auto sign = battlefield::warn(PrefWarning, point + Vec2{0, 0.5f}))
    sign->setLocalScale(sign->localScale() * 2);
}

void MoveAttack::OnActionHiddenStats() {
  if (DicBaseHiddenStatsDone.empty()) {
    DicBaseHiddenStatsDone = HiddenStatsManager::Instance()->InstanHiddenStats(DicHiddenStatsDone(), *bossShip,
                                                                               *bossShip->ContainHiddenStats);
  }
  for (const auto& [kind, effects] : DicBaseHiddenStatsDone) {
    for (const auto& effect : effects) effect->OnActionHiddenStats();
  }
}

HiddenStatsMap MoveAttack::DicHiddenStatsDone() const {
  HiddenStatsMap byKind;
  for (const HiddenStatsRef& effect : hiddenStatsDone) byKind[effect->hiddenType].push_back(effect);
  return byKind;
}
