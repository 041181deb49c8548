#include "battle/units/Summoned.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Numbers.h"

DESCRIBE(Summoned, engine::Component)

int Summoned::Follow(engine::Ref<BaseCharacter> unit, float damageRate) {
  summoner = unit;
  rate = damageRate;
  return share = Share();
}

int Summoned::Share() const {
  return engine::toInt(rate * static_cast<float>(summoner->stats->damage));
}

void Summoned::onFrame() {
  if (!summoner) return;
  BaseCharacter& unit = *object().get<BaseCharacter>();
  const int before = std::exchange(share, Share());
  unit.stats->damage += share - before;
  const float toCatchUp = battlefield::isOutrun(unit) ? 1.3f : 1;
  const float pace = toCatchUp * std::max(1.0f, summoner->slowPercent / summoner->baseSlowPercent);
  if (unit.baseSlowPercent == pace) return;
  unit.baseSlowPercent = pace;
  unit.RefreshSlowPercent();
}
