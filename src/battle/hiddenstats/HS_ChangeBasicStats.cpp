/*
 * Maps the kind of the record to one value of the unit and changes it by a remembered share. Kinds
 * with a plain float go through Number, armor reduction is handled apart because it is whole, and
 * the rest go to Switch. Undo takes the same branch as Change, so the record's kind must not
 * change between them.
 */
#include "battle/hiddenstats/HS_ChangeBasicStats.h"

#include "battle/units/BaseCharacter.h"

DESCRIBE(HS_ChangeBasicStats, SelfStartingHiddenStats)

using enum EHiddenSkill;

void HS_ChangeBasicStats::Change() {
  const EHiddenSkill kind = hiddenStats->hiddenType;
  if (kind == ArmorReduction) {
    const int gain = WholeGain(owner->stats->amorReduction);
    owner->stats->amorReduction += gain;
    share = static_cast<float>(gain);
    return;
  }
  float* const number = Number();
  if (!number) return Switch(true);
  // Lifesteal is set to the amount, not raised by it: from 0.1 to 0.3 the share is 0.2. The other
  // kinds add their gain.
  share = kind == Lifesteal ? hiddenStats->amount - *number : Gain(*number);
  // The sum is cut to a whole number, and the share is what was really added: 10.5 with a gain of
  // 2.3 becomes 12, so the share is 1.5 and Undo returns to 10.5.
  if (kind == Accuracy || kind == Dodge) share = std::trunc(*number + share) - *number;
  *number += share;
}

void HS_ChangeBasicStats::Undo() {
  if (hiddenStats->hiddenType == ArmorReduction) {
    owner->stats->amorReduction -= static_cast<int>(share);
  } else if (float* const number = Number()) {
    *number -= share;
  } else {
    Switch(false);
  }
}

float* HS_ChangeBasicStats::Number() const {
  switch (hiddenStats->hiddenType) {
    case Speed:
      return &owner->moveSpeed;
    case DmgReduce:
      return &owner->DmgReduce;
    case Lifesteal:
      return &owner->LifeSteal;
    case CritRate:
      return &owner->stats->critRate;
    case CritDame:
      return &owner->stats->critDamage;
    case Accuracy:
      return &owner->stats->accurate;
    case Dodge:
      return &owner->stats->dodge;
    default:
      return nullptr;
  }
}

void HS_ChangeBasicStats::Switch(bool on) {
  // The range and cooldown changes are taken back by passing the negated amount.
  const float amount = on ? hiddenStats->amount : -hiddenStats->amount;
  switch (hiddenStats->hiddenType) {
    case SpreadDameRange:
      return owner->ChangeExplosionRange(amount);
    case AttackSpeed:
      return owner->ChangeCooldownMain(amount, hiddenStats->isPercent);
    case SpecialSkillCooldown:
      return owner->ChangeCooldownSpecial(amount, hiddenStats->isPercent);
    case Immortal:
      return owner->IsUndying.Hold(on);
    case ReflectTrueDame:
      return owner->IsReflectDamage.Hold(on);
    default:
      return;
  }
}
