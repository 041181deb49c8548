/*
 * Adds up the damage reported by the shared OnTakeDame event and shows it against the unit's full
 * health. The main bar jumps to the new share, and a second one follows it by tween.
 */
#include "battle/hud/HealthBarUI.h"

#include "battle/units/BaseCharacter.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "widgets/FillBar.h"

DESCRIBE(HealthBarUI, engine::Component, imBarHP, imShink, txPercent)

void HealthBarUI::InitHealthBar(const engine::Ref<BaseCharacter>& unit) {
  baseCharacter = unit;
  damageDeal = 0;
  SetUpHealthBar();
  SetHealBarHP();
  // InitHealthBar may run again for another unit; a second registration would count each hit
  // twice.
  if (!std::exchange(hasRegisterEvent, true)) BaseCharacter::OnTakeDame().add(this, &HealthBarUI::CheckSetHealth);
}

void HealthBarUI::SetUpHealthBar() {
  percentPrevious = 0;
  tweenShink.stop();
  imBarHP->setFill(0);
  imShink->setFill(0);
}

void HealthBarUI::CheckSetHealth(ETeam team, RES_type resType, int dmg) {
  // The event names no single unit, so hits are matched by team and resource type.
  if (!baseCharacter || team != baseCharacter->Team || resType != baseCharacter->Data->type.resType) return;
  damageDeal += dmg;
  SetHealBarHP();
}

void HealthBarUI::SetHealBarHP() {
  constexpr float Least = 0.01f;  // a smaller change isn't seen
  // At least 1, so that the share is never taken of zero.
  const int damage = std::max(0, damageDeal), full = std::max(1, baseCharacter->stats->health);
  txPercent->setText(std::to_string(damage) + "/" + std::to_string(full));
  const float part = ShareOf(damage, full);
  if (std::abs(part - percentPrevious) < Least) return;
  // Set only when the bar moves, so small hits add up until they are seen.
  percentPrevious = part;
  imBarHP->setFill(part);
  tweenShink.stop();
  tweenShink = engine::tween::fill(*imShink, part, 1).delay(0.25f);
}
