/*
 * Raises either the unit's damage or the rates of one group of skills, and remembers what it added
 * so that Undo can subtract exactly that. Rates are read as a list, changed and written back
 * through the unit.
 */
#include "battle/hiddenstats/HS_IncreaseDamage.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(HS_IncreaseDamage, SelfStartingHiddenStats)

using enum EHiddenSkill;

void HS_IncreaseDamage::Change() {
  // For the skill kinds this is 0, so Undo can subtract it without asking for the kind.
  damageShare = hiddenStats->hiddenType == Dame ? WholeGain(owner->stats->damage) : 0;
  owner->stats->damage += damageShare;

  std::vector<float> rates = Rates();
  rateShares.clear();
  // The new share is stored and added in one step, which keeps both lists in the same order.
  for (float& rate : rates) rate += rateShares.emplace_back(Gain(rate));
  SetRates(rates);
}

void HS_IncreaseDamage::Undo() {
  owner->stats->damage -= damageShare;

  std::vector<float> rates = Rates();
  // The unit may have a different number of rates by now; those without a remembered share stay as
  // they are.
  for (std::size_t i = 0; i < std::min(rates.size(), rateShares.size()); ++i) rates[i] -= rateShares[i];
  SetRates(rates);
}

std::vector<float> HS_IncreaseDamage::Rates() const {
  const EHiddenSkill kind = hiddenStats->hiddenType;
  if (kind == MainWeaponDame) return owner->GetMainRate();
  if (kind == SubWeaponDame) return owner->GetSubRate();
  if (kind == SpecialSkillDame) return owner->GetSpecialRate();
  return {};
}

void HS_IncreaseDamage::SetRates(const std::vector<float>& rates) {
  const EHiddenSkill kind = hiddenStats->hiddenType;
  if (kind == MainWeaponDame) owner->SetMainRate(rates);
  if (kind == SubWeaponDame) owner->SetSubRate(rates);
  if (kind == SpecialSkillDame) owner->SetSpecialRate(rates);
}
