/*
 * Counts shots in a row at one target and turns the count into extra damage.
 */
#include "battle/attacks/Focus.h"

#include "engine/Numbers.h"
#include "records/HiddenStats.h"

void Focus::AimAt(const engine::Ref<BaseCharacter>& target, const HiddenStats& bonus) {
  // With 0.25 a shot and at most 1 in all, the count stops at 4, which doubles the damage.
  const int most = bonus.amount > 0 ? engine::toInt(bonus.maxAmount / bonus.amount) : 0;
  currentShoot = target == currentTarget ? std::min(currentShoot + 1, most) : 0;
  currentTarget = target;
}

float Focus::Raised(float damage, const HiddenStats& bonus) const {
  return damage + static_cast<float>(currentShoot) * damage * bonus.amount;
}
