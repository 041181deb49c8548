#include "data/StatsManager.h"

#include "engine/Numbers.h"

DESCRIBE(Db_MatchHiddenStats, void, typeHiddenStats, typeAttribute)
DESCRIBE(StatsManager, engine::Component, _dbMatchHiddenStats)

using engine::toInt;

namespace {

using Kind = EItemAttributes;

float sum(Kind type, float a, float b) {
  return StatsManager::SumAttributesValue(type, a, b);
}

struct Attribute {
  Kind type;
  const char *name, *shortKey;
  // A percentage is taken of the base stats; for a stat where that makes no sense, the value is added as it is.
  void (*add)(Stats& stats, const Stats& base, float value, bool isPercent);
};

constexpr Attribute Attributes[] = {
    {Kind::HP, "hp", "HP",
     [](Stats& stats, const Stats& base, float value, bool isPercent) {
       stats.health = toInt(stats.health + (isPercent ? value * base.health : value));
     }},
    {Kind::ATK, "atk", "ATK",
     [](Stats& stats, const Stats& base, float value, bool isPercent) {
       stats.damage = toInt(stats.damage + (isPercent ? value * base.damage : value));
     }},
    {Kind::Defense, "defense", "DEF",
     [](Stats& stats, const Stats& base, float value, bool isPercent) {
       stats.armor = toInt(stats.armor + (isPercent ? value * base.armor : value));
     }},
    {Kind::AttackSpeed, "attack_speed", "ASPD",
     [](Stats& stats, const Stats&, float value, bool) { stats.attackSpeed += value; }},
    {Kind::ArmorReduction, "armor_reduction", "AR. Reduct",
     [](Stats& stats, const Stats&, float value, bool) { stats.amorReduction = toInt(stats.amorReduction + value); }},
    {Kind::Accuracy, "accuracy", "ACC",
     [](Stats& stats, const Stats&, float value, bool isPercent) {
       stats.accurate += isPercent ? value * 100 : value;
     }},
    {Kind::Dodge, "dodge", "DOD",
     [](Stats& stats, const Stats&, float value, bool) {
       stats.dodge = 100 * sum(Kind::Dodge, stats.dodge / 100, value / 100);
     }},
    {Kind::CritRate, "crit_rate", "C. RATE",
     [](Stats& stats, const Stats&, float value, bool) {
       stats.critRate = sum(Kind::CritRate, stats.critRate, value);
     }},
    {Kind::CritDamage, "crit_dame", "C. DMG",
     [](Stats& stats, const Stats& base, float value, bool isPercent) {
       stats.critDamage += isPercent ? value * base.critDamage : value;
     }},
};

const Attribute* find(Kind type) {
  const auto found = std::ranges::find(Attributes, type, &Attribute::type);
  return found == std::end(Attributes) ? nullptr : found;
}

}

void StatsManager::AddAttributes(Stats& stats, EItemAttributes type, float value) {
  if (const Attribute* const attribute = find(type)) attribute->add(stats, {}, value, false);
}

void StatsManager::AddHiddenStats(Stats& stats, const Stats& base, const HiddenStatsRef& hiddenStats) const {
  if (hiddenStats->isInGame) {
    stats.DicHiddenStats[hiddenStats->hiddenType].push_back(hiddenStats);
    return;
  }
  const auto match =
      std::ranges::find(_dbMatchHiddenStats, hiddenStats->hiddenType, &Db_MatchHiddenStats::typeHiddenStats);
  if (match == _dbMatchHiddenStats.end()) return;
  if (const Attribute* const attribute = find(match->typeAttribute)) {
    attribute->add(stats, base, hiddenStats->amount, hiddenStats->isPercent);
  }
}

float StatsManager::SumAttributesValue(EItemAttributes type, float a, float b) {
  const bool isChance = type == Kind::Dodge || type == Kind::CritRate;
  return isChance ? 1 - (1 - a) * (1 - b) : a + b;
}

std::string StatsManager::GetAttributeName(EItemAttributes type) {
  const Attribute* const attribute = find(type);
  return attribute ? attribute->name : "";
}
std::string StatsManager::GetAttributeShortKey(EItemAttributes type) {
  const Attribute* const attribute = find(type);
  return attribute ? attribute->shortKey : "";
}
