/*
 * Describes the hidden effects and their groups to the engine, tells which effects can be merged
 * for display, and maps booster effects to text keys.
 */
#include "records/HiddenStats.h"

DESCRIBE(HiddenStats, void, keyDes, valueDes, isInGame, isBulletBuff, hiddenType, amount, maxAmount, isPercent,
         conditionType, conditionValue, conditionRate, times, durationUse, coolDown)
DESCRIBE(GroupHiddenStatsItem, void, name, rarity, hiddenStats)
DESCRIBE(HiddenStatsItem, void, name, positionItem, group)
DESCRIBE(HiddenStatsInAttack, void, OnShoot, HiddenStats)

bool HiddenStats::CompareSameHiddenStats(const HiddenStats& a, const HiddenStats& b) {
  // Amounts may differ, as they are what gets summed. The condition's value must match exactly,
  // without a tolerance for floats.
  return a.isInGame == b.isInGame && a.hiddenType == b.hiddenType && a.isPercent == b.isPercent &&
         a.conditionType == b.conditionType && a.conditionValue == b.conditionValue;
}

std::string ToSkillDescription(EHiddenSkill kind) {
  switch (kind) {
    case EHiddenSkill::Dame:
      return "boost_atk_des_x";
    case EHiddenSkill::AttackSpeed:
      return "boost_atkspd_des_x";
    case EHiddenSkill::SpecialSkillCooldown:
      return "boost_cd_des_x";
    case EHiddenSkill::HP:
      return "boost_hp_des_x";
    // Covers the kinds without a key, so callers must expect an empty text.
    default:
      return {};
  }
}
