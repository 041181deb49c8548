// What a hit does, and how strong a tank or an enemy is at its level.
#include <cmath>

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "records/Clamped.h"

using engine::toInt;

namespace {

// The chances below are settled by comparing this draw with a number between 0 and 1, so each call
// uses up one number of the shared generator and the order of calls shapes all later draws.
float draw() {
  return engine::Random::shared().fraction(0, 1);
}

// The chance that something happens at least once in so many tries.
float within(float chance, int tries) {
  // The odds that all tries fail, taken from one: a chance of 0.1 over 3 tries gives 1 - 0.729 =
  // 0.271. No tries give 0, since any number to the power 0 is 1.
  return 1 - std::pow(1 - chance, static_cast<float>(tries));
}

// Grows a number through the blocks of 11 levels: each ends with an extra tenth of all it has come to.
float grown(int base, int level, const std::vector<int>& perLevel, float atBlockEnd) {
  // Takes base 100, level 25, gains of 5, 8 and 10 and a block end of 0.1: the first block makes
  // 150, then 165; the second 245, then 269.5; the 3 levels left add 30, for 299.5.
  float value = static_cast<float>(base);
  int block = 0;
  for (; ConfigStats::LEVEL_PER_EVO * (block + 1) <= level; ++block) {
    // A whole block adds only 10 gains for its 11 levels, because its last level brings the share
    // in the next line instead. That share is taken of the running value, so the blocks compound.
    value += static_cast<float>((ConfigStats::LEVEL_PER_EVO - 1) * Clamped(perLevel, block));
    value += value * atBlockEnd;
  }
  return value + static_cast<float>((level - ConfigStats::LEVEL_PER_EVO * block) * Clamped(perLevel, block));
}

}

DataCBAttack ConfigStats::CalculatorDamage(const Stats& target, const ProjectileInfor& shot) {
  DataCBAttack result;
  // The miss is drawn even for a shot with trueStrike, which merely ignores the outcome. A real
  // miss returns at once, with the other fields at their defaults and no critical draw made.
  const bool missed = IsMiss(target, shot);
  if (missed && !shot.trueStrike) return {.IsMiss = true};
  result.DamageDeal = DmgOnhit(target, shot, result.IsCrit);
  result.IsKill = isKillInstantly(shot);
  return result;
}

bool ConfigStats::IsMiss(const Stats& target, const ProjectileInfor& shot) {
  return draw() < within(GetDodgeChance(target, shot), shot.currentShoot2Dodge);
}

float ConfigStats::GetDodgeChance(const Stats& target, const ProjectileInfor& shot) {
  const float dodge = target.dodge, accurate = shot.accurate;
  // The result is the chance that an even draw up to dodge beats an even draw up to accurate: 50
  // against 100 gives 2500 / 10000 = 0.25, the reverse 0.75, and equal values 0.5. The floor of 1
  // keeps the division valid when either is 0; then no dodge gives 0, and dodge against no
  // accuracy gives 1.
  const float both = std::max(dodge * accurate, 1.0f);
  return dodge <= accurate ? dodge * dodge / (2 * both) : 1 - accurate * accurate / (2 * both);
}

int ConfigStats::DmgOnhit(const Stats& target, const ProjectileInfor& shot, bool& isCrit) {
  // Drawn before the damage is known and handed back through the reference. Pure damage skips the
  // armor but can still be critical.
  isCrit = isCritDamage(shot);
  const int damage = shot.pureDamage ? shot.damage : GetDamageAmor(target, shot);
  return isCrit ? GetDamageCrit(damage, shot) : damage;
}

int ConfigStats::GetDamageCrit(int dmg, const ProjectileInfor& shot) {
  // The rate raises the size of a critical hit as well as its odds, and is not clamped here: a
  // rate of 0.5 with critDamage 200 doubles the damage, a rate of 1 triples it.
  return toInt((shot.critRate * (shot.critDamage / 100) + 1) * static_cast<float>(dmg));
}

bool ConfigStats::isCritDamage(const ProjectileInfor& shot) {
  // Without the clamp, a rate above 1 would put a negative base into the power in within, and an
  // even number of tries could then turn a sure critical hit into an impossible one.
  return draw() < within(std::clamp(shot.critRate, 0.0f, 1.0f), shot.currentShoot2Crit);
}

// Armor of 100 halves the damage and armor of -50 doubles it. The floor of -99 keeps the divisor
// at 1 or more, so the factor never passes 100.
int ConfigStats::GetDamageAmor(const Stats& target, const ProjectileInfor& shot) {
  constexpr int LeastArmor = -99;
  const int armor = target.armor - shot.amorReduction;
  const float factor = 100.0f / static_cast<float>(std::max(armor, LeastArmor) + 100);
  const int damage = toInt(factor * static_cast<float>(shot.damage));
  // Below the floor more reduction could not raise the factor, so it is added as plain damage:
  // armor 50 less 200 is -150, and a shot of 10 deals 1000 + 200 = 1200.
  return armor <= LeastArmor ? engine::addSaturated(damage, shot.amorReduction) : damage;
}

// Tells only whether the shot carries the effect, without drawing; KillInstantly is the one that
// draws against its rate.
bool ConfigStats::isKillInstantly(const ProjectileInfor& shot) {
  return GetHiddenStats(shot.DicHiddenStats, EHiddenSkill::KillEnemyRate) != nullptr;
}

bool ConfigStats::KillInstantly(const ProjectileInfor& shot) {
  const HiddenStats* const kill = FirstOf(shot.DicHiddenStats, EHiddenSkill::KillEnemyRate);
  // With no such effect the right side is skipped, so no random number is spent.
  return kill && draw() < within(kill->conditionRate, shot.currentShoot2Kill);
}

bool ConfigStats::OnKillThresold(const ProjectileInfor& shot, int health, const Stats& target) {
  const HiddenStats* const kill = FirstOf(shot.DicHiddenStats, EHiddenSkill::KillEnemyRate);
  // The amount is a share of full health: 0.1 is met at 90 of 1000, as 0.09 is below it. Both
  // sides are cast because whole-number division would give 0 for every wounded target.
  return kill && kill->amount >= static_cast<float>(health) / static_cast<float>(target.health);
}

int ConfigStats::SideDamage(const ProjectileInfor& shot, int damage, EHiddenSkill kind, RES_type target) {
  const HiddenStats* const side = FirstOf(shot.DicHiddenStats, kind);
  // The draw is made only when the effect exists. Bosses then take the share in maxAmount, all
  // other targets the one in amount.
  if (!side || draw() >= side->conditionRate) return 0;
  return toInt((target == RES_type::Char_Boss ? side->maxAmount : side->amount) * static_cast<float>(damage));
}

int ConfigStats::GetTrueDamage(float dmgIncoming, float amount, float rate) {
  return draw() <= rate ? toInt(dmgIncoming * amount) : 0;
}

// Returns null for a missing kind, otherwise a pointer into the map itself, which is good only as
// long as that entry stays there.
const HiddenStatsList* ConfigStats::GetHiddenStats(const HiddenStatsMap& map, EHiddenSkill kind) {
  const auto found = map.find(kind);
  return found == map.end() ? nullptr : &found->second;
}

// Treats a missing kind and an empty list alike, as null. Only the first effect of a kind counts
// for callers of this method; the list keeps ownership of it.
const HiddenStats* ConfigStats::FirstOf(const HiddenStatsMap& map, EHiddenSkill kind) {
  const HiddenStatsList* const list = GetHiddenStats(map, kind);
  return list && !list->empty() ? list->front().get() : nullptr;
}

float ConfigStats::SetTankHiddenStats(const HiddenStatsMap& map, EHiddenSkill kind, float baseValue) {
  float sum = 0;
  if (const auto* const list = GetHiddenStats(map, kind)) {
    // Percent effects hold a fraction and all work on the same baseValue, so they add up without
    // compounding: on a base of 200, a 0.1 percent effect and a flat 15 give 35.
    for (const HiddenStatsRef& effect : *list) sum += effect->isPercent ? effect->amount * baseValue : effect->amount;
  }
  return sum;
}

// Each mix counts as one full run of player levels, so a merged tank that starts again at a low
// level still grows from where the last run ended.
int ConfigStats::EffectiveLevel(const DataUnit& unit, const DataBaseCharacter& character) {
  return unit.level + MAX_LEVEL_PLAYER * character.mix;
}
int ConfigStats::EffectiveEvolution(const DataUnit& unit, const DataBaseCharacter& character) {
  return unit.levelEvolution + LEVEL_PER_EVO * character.mix;
}

Stats ConfigStats::GetUnitStats(const DataUnit& unit) {
  return GetUnitStats(unit, DataManager::Instance()->dbCharacter().GetDatabaseCharacter(unit.type));
}

Stats ConfigStats::GetUnitStats(const DataUnit& unit, const DataBaseCharacter& character) {
  const DatabaseCharacterSO& database = DataManager::Instance()->dbCharacter();
  const DB_RarityUnit& rarity = database.GetDbRarity(character.rarity);
  const RES_type kind = unit.type.resType;
  const int level = EffectiveLevel(unit, character);

  // Starts from the table's numbers and replaces only health and damage; the level changes nothing
  // else here.
  Stats stats = database.GetBaseStats(unit.type).Numbers();
  const float health = rarity.rateHp * grown(stats.health, level, database.GetHpPerEvolution(kind), HP_PER_EVO);
  const float damage = rarity.rateAtk * grown(stats.damage, level, database.GetDamePerEvolution(kind), DAME_PER_EVO);
  if (kind == RES_type::Char_Player) {
    stats.health = toInt(health * character.rateHP);
    stats.damage = toInt(damage * character.rateDame);
  } else {
    // Units other than the player's are also scaled by a shared percentage: health of 1000 at a
    // rate of 80 and a rateHP of 1.5 comes to 1200.
    const auto rate = static_cast<float>(cfRateHpNAtk());
    stats.health = toInt(character.rateHP * (health * rate) / 100);
    stats.damage = toInt(character.rateDame * (damage * rate) / 100);
  }
  return stats;
}

Stats ConfigStats::GetStatsEnemy(const DataUnit& unit, ELevelDiff diff) {
  Stats stats = GetUnitStats(unit);
  if (diff == ELevelDiff::Easy) return stats;
  // Easy has already returned, so anything that is not Normal gets the factor 2.
  const float factor = diff == ELevelDiff::Normal ? 1.5f : 2;
  stats.health = toInt(factor * static_cast<float>(stats.health));
  stats.damage = toInt(factor * static_cast<float>(stats.damage));
  return stats;
}

Stats ConfigStats::GetStatsEnemy(const DataTypeResource& type, int level, float rateHp, float rateDmg) {
  const Stats grown = GetUnitStats({.type = type, .level = level});
  // Only health and damage are filled in; the other stats of the grown enemy are dropped and stay
  // at their defaults.
  return {.health = toInt(rateHp * static_cast<float>(grown.health)),
          .damage = toInt(rateDmg * static_cast<float>(grown.damage))};
}

// Gives one entry for each type in the same order, repeats included, so a caller can match them by
// index.
std::vector<Stats> ConfigStats::GetEnemyStatsInWave(const std::vector<DataTypeResource>& types, int level, float rateHp,
                                                    float rateDmg) {
  std::vector<Stats> stats;
  for (const DataTypeResource& type : types) stats.push_back(GetStatsEnemy(type, level, rateHp, rateDmg));
  return stats;
}
