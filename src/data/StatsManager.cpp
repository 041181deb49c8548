/*
 * Works the bonuses of items and effects into a tank's numbers. A table gives an attribute its
 * rule for stacking two values and the function that writes the stat, and both ways of adding look
 * the attribute up there. An effect first goes through _dbMatchHiddenStats, which turns its kind
 * into an attribute, unless it acts in battle and is only stored. A kind or attribute without an
 * entry changes nothing.
 */
#include "data/StatsManager.h"

#include "engine/At.h"
#include "engine/Numbers.h"

DESCRIBE(Db_MatchHiddenStats, void, typeHiddenStats, typeAttribute)
DESCRIBE(StatsManager, engine::Component, _dbMatchHiddenStats)

using engine::toInt;

namespace {

using Kind = EItemAttributes;

// How two values of one attribute stack.
using Sum = float (*)(float a, float b);

float PlusNormalAttribute(float a, float b) {
  return a + b;
}

// A chance only takes its share of what earlier chances have left.
float PlusInductiveAttribute(float a, float b) {
  // Both values must be shares of 1: 0.2 and 0.3 give 1 - 0.8 * 0.7 = 0.44, so the sum never
  // passes 1 as long as neither part does.
  return 1 - (1 - a) * (1 - b);
}

// One of the numbers that items raise.
struct Attribute {
  Kind type;
  const char *name, *shortKey;
  Sum sum;
  void (*SetAttributes)(Stats& stats, const Stats& base, float value, bool isPercent, Sum sum);
};

// For a stat of which no percentage makes sense.
template <auto Stat>
void addAsItIs(Stats& stats, const Stats&, float value, bool, Sum sum) {
  // The sum is made in float so that one rule serves whole and fractional stats; toInt turns the
  // result back for an int member.
  const float total = sum(static_cast<float>(stats.*Stat), value);
  if constexpr (std::is_same_v<decltype(Stat), int Stats::*>) {
    stats.*Stat = toInt(total);
  } else {
    stats.*Stat = total;
  }
}

// A percentage is taken of the base stats.
template <auto Stat>
void addOfBase(Stats& stats, const Stats& base, float value, bool isPercent, Sum sum) {
  // With a base of 200, a percentage of 0.1 adds 20, however much the stat has grown since. The
  // flag is passed on as false because the share is already worked out.
  addAsItIs<Stat>(stats, base, isPercent ? value * static_cast<float>(base.*Stat) : value, false, sum);
}

// These two stats are held in percent.
void addAccuracy(Stats& stats, const Stats&, float value, bool isPercent, Sum sum) {
  // A share of 0.05 becomes 5 points, while a plain value is taken to be in points already.
  stats.accurate = sum(stats.accurate, isPercent ? value * 100 : value);
}

void addDodge(Stats& stats, const Stats&, float value, bool, Sum sum) {
  // The stacking rule needs shares of 1, so both sides are divided by 100 and the result is scaled
  // back: 20 and 30 give 44. The value is in points whether or not it is marked as a percentage.
  stats.dodge = 100 * sum(stats.dodge / 100, value / 100);
}

constexpr Attribute HP_Attribute{Kind::HP, "hp", "HP", PlusNormalAttribute, addOfBase<&Stats::health>};
constexpr Attribute ATK_Attribute{Kind::ATK, "atk", "ATK", PlusNormalAttribute, addOfBase<&Stats::damage>};
constexpr Attribute Defense_Attribute{Kind::Defense, "defense", "DEF", PlusNormalAttribute, addOfBase<&Stats::armor>};
constexpr Attribute AttackSpeed_Attribute{Kind::AttackSpeed, "attack_speed", "ASPD", PlusNormalAttribute,
                                          addAsItIs<&Stats::attackSpeed>};
constexpr Attribute ArmorReduction_Attribute{Kind::ArmorReduction, "armor_reduction", "AR. Reduct", PlusNormalAttribute,
                                             addAsItIs<&Stats::amorReduction>};
constexpr Attribute Accuracy_Attribute{Kind::Accuracy, "accuracy", "ACC", PlusNormalAttribute, addAccuracy};
constexpr Attribute Dodge_Attribute{Kind::Dodge, "dodge", "DOD", PlusInductiveAttribute, addDodge};
constexpr Attribute CritRate_Attribute{Kind::CritRate, "crit_rate", "C. RATE", PlusInductiveAttribute,
                                       addAsItIs<&Stats::critRate>};
constexpr Attribute CritDamage_Attribute{Kind::CritDamage, "crit_dame", "C. DMG", PlusNormalAttribute,
                                         addOfBase<&Stats::critDamage>};

// An attribute can be looked up only if it is listed here; defining its constant above is not
// enough.
constexpr Attribute Attributes[] = {
    HP_Attribute,       ATK_Attribute,   Defense_Attribute,  AttackSpeed_Attribute, ArmorReduction_Attribute,
    Accuracy_Attribute, Dodge_Attribute, CritRate_Attribute, CritDamage_Attribute};

// Null when the table has no such attribute, so callers must check.
const Attribute* find(Kind type) {
  return engine::findBy(Attributes, type, &Attribute::type);
}

void AddNormalHiddenStat(Stats& stats, const Stats& base, const HiddenStats& effect, const Attribute& attribute) {
  attribute.SetAttributes(stats, base, effect.amount, effect.isPercent, attribute.sum);
}

// Keeps the reference under its kind, behind those added earlier, and leaves the numbers alone.
void AddEffectHiddenStat(Stats& stats, const HiddenStatsRef& effect) {
  stats.DicHiddenStats[effect->hiddenType].push_back(effect);
}

}

void StatsManager::AddAttributes(Stats& stats, EItemAttributes type, float value) {
  // The empty base is never read, because the value is passed as a plain one and not as a
  // percentage.
  if (const Attribute* const attribute = find(type)) attribute->SetAttributes(stats, {}, value, false, attribute->sum);
}

void StatsManager::AddHiddenStats(Stats& stats, const Stats& base, const HiddenStatsRef& hiddenStats) const {
  // This comes before the lookup, so an effect that acts in battle needs no entry in
  // _dbMatchHiddenStats.
  if (hiddenStats->isInGame) return AddEffectHiddenStat(stats, hiddenStats);
  const auto match =
      std::ranges::find(_dbMatchHiddenStats, hiddenStats->hiddenType, &Db_MatchHiddenStats::typeHiddenStats);
  if (match == _dbMatchHiddenStats.end()) return;
  if (const Attribute* const attribute = find(match->typeAttribute))
    AddNormalHiddenStat(stats, base, *hiddenStats, *attribute);
}

float StatsManager::SumAttributesValue(EItemAttributes type, float a, float b) {
  const Attribute* const attribute = find(type);
  // An unknown attribute keeps the first value and drops the second.
  return attribute ? attribute->sum(a, b) : a;
}

std::string StatsManager::GetAttributeName(EItemAttributes type) {
  const Attribute* const attribute = find(type);
  return attribute ? attribute->name : "";
}
std::string StatsManager::GetAttributeShortKey(EItemAttributes type) {
  const Attribute* const attribute = find(type);
  return attribute ? attribute->shortKey : "";
}
