#include "data/StatsManager.h"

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
  return 1 - (1 - a) * (1 - b);
}

// One of the numbers that items raise.
struct Attribute {
  Kind type;
  const char *name, *shortKey;
  Sum sum;
  // A percentage is taken of the base stats; for a stat where that makes no sense, the value is added as it is.
  void (*SetAttributes)(Stats& stats, const Stats& base, float value, bool isPercent, Sum sum);
};

constexpr Attribute HP_Attribute{Kind::HP, "hp", "HP", PlusNormalAttribute,
                                 [](Stats& stats, const Stats& base, float value, bool isPercent, Sum sum) {
                                   stats.health = toInt(sum(stats.health, isPercent ? value * base.health : value));
                                 }};

constexpr Attribute ATK_Attribute{Kind::ATK, "atk", "ATK", PlusNormalAttribute,
                                  [](Stats& stats, const Stats& base, float value, bool isPercent, Sum sum) {
                                    stats.damage = toInt(sum(stats.damage, isPercent ? value * base.damage : value));
                                  }};

constexpr Attribute Defense_Attribute{Kind::Defense, "defense", "DEF", PlusNormalAttribute,
                                      [](Stats& stats, const Stats& base, float value, bool isPercent, Sum sum) {
                                        stats.armor = toInt(sum(stats.armor, isPercent ? value * base.armor : value));
                                      }};

constexpr Attribute AttackSpeed_Attribute{
    Kind::AttackSpeed, "attack_speed", "ASPD", PlusNormalAttribute,
    [](Stats& stats, const Stats&, float value, bool, Sum sum) { stats.attackSpeed = sum(stats.attackSpeed, value); }};

constexpr Attribute ArmorReduction_Attribute{Kind::ArmorReduction, "armor_reduction", "AR. Reduct", PlusNormalAttribute,
                                             [](Stats& stats, const Stats&, float value, bool, Sum sum) {
                                               stats.amorReduction = toInt(sum(stats.amorReduction, value));
                                             }};

constexpr Attribute Accuracy_Attribute{Kind::Accuracy, "accuracy", "ACC", PlusNormalAttribute,
                                       [](Stats& stats, const Stats&, float value, bool isPercent, Sum sum) {
                                         stats.accurate = sum(stats.accurate, isPercent ? value * 100 : value);
                                       }};

constexpr Attribute Dodge_Attribute{Kind::Dodge, "dodge", "DOD", PlusInductiveAttribute,
                                    [](Stats& stats, const Stats&, float value, bool, Sum sum) {
                                      stats.dodge = 100 * sum(stats.dodge / 100, value / 100);
                                    }};

constexpr Attribute CritRate_Attribute{
    Kind::CritRate, "crit_rate", "C. RATE", PlusInductiveAttribute,
    [](Stats& stats, const Stats&, float value, bool, Sum sum) { stats.critRate = sum(stats.critRate, value); }};

constexpr Attribute CritDamage_Attribute{Kind::CritDamage, "crit_dame", "C. DMG", PlusNormalAttribute,
                                         [](Stats& stats, const Stats& base, float value, bool isPercent, Sum sum) {
                                           stats.critDamage =
                                               sum(stats.critDamage, isPercent ? value * base.critDamage : value);
                                         }};

constexpr Attribute Attributes[] = {
    HP_Attribute,       ATK_Attribute,   Defense_Attribute,  AttackSpeed_Attribute, ArmorReduction_Attribute,
    Accuracy_Attribute, Dodge_Attribute, CritRate_Attribute, CritDamage_Attribute};

const Attribute* find(Kind type) {
  const auto found = std::ranges::find(Attributes, type, &Attribute::type);
  return found == std::end(Attributes) ? nullptr : found;
}

void AddNormalHiddenStat(Stats& stats, const Stats& base, const HiddenStats& effect, const Attribute& attribute) {
  attribute.SetAttributes(stats, base, effect.amount, effect.isPercent, attribute.sum);
}

void AddEffectHiddenStat(Stats& stats, const HiddenStatsRef& effect) {
  stats.DicHiddenStats[effect->hiddenType].push_back(effect);
}

}

void StatsManager::AddAttributes(Stats& stats, EItemAttributes type, float value) {
  if (const Attribute* const attribute = find(type)) attribute->SetAttributes(stats, {}, value, false, attribute->sum);
}

void StatsManager::AddHiddenStats(Stats& stats, const Stats& base, const HiddenStatsRef& hiddenStats) const {
  if (hiddenStats->isInGame) return AddEffectHiddenStat(stats, hiddenStats);
  const auto match =
      std::ranges::find(_dbMatchHiddenStats, hiddenStats->hiddenType, &Db_MatchHiddenStats::typeHiddenStats);
  if (match == _dbMatchHiddenStats.end()) return;
  if (const Attribute* const attribute = find(match->typeAttribute))
    AddNormalHiddenStat(stats, base, *hiddenStats, *attribute);
}

float StatsManager::SumAttributesValue(EItemAttributes type, float a, float b) {
  const Attribute* const attribute = find(type);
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
