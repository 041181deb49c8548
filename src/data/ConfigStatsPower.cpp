// All that adds to the stats of the player's tank, and the power that sums them up.
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/ranks/SkillTreeManager.h"
#include "data/ranks/VipManager.h"
#include "data/StatsManager.h"
#include "data/tanks/BoosterManager.h"
#include "data/tanks/CharacterManager.h"
#include "engine/Numbers.h"
#include "records/tables/DataBaseItemSO.h"
#include "records/tables/DB_Drone.h"

void ConfigStats::AddAttributes(Stats& stats, EItemAttributes type, float value) {
  StatsManager::AddAttributes(stats, type, value);
}

void ConfigStats::AddHiddenStats(Stats& stats, const Stats& base, const HiddenStatsRef& hiddenStats) {
  StatsManager::Instance()->AddHiddenStats(stats, base, hiddenStats);
}

Stats ConfigStats::GetStats(const DataUnit& unit, int vip, const DataSkillTree* skillTree,
                            const HiddenStatsList& factionStats, bool applyBoost) {
  Stats stats = GetUnitStats(unit);
  // A copy from before any bonus. Each source below gets it beside the running stats, so it can
  // measure its share against the bare tank rather than against what other sources have added.
  const Stats base = stats;

  const auto vips = VipManager::Instance();
  // The VIP bonus is asked for as an amount worked out from the bare number, then added like any
  // attribute; zero or less is left out.
  const float damage = vips->GetVipBonus(vip, EVipBonus::Dame, static_cast<float>(base.damage));
  const float health = vips->GetVipBonus(vip, EVipBonus::HP, static_cast<float>(base.health));
  if (damage > 0) AddAttributes(stats, EItemAttributes::ATK, damage);
  if (health > 0) AddAttributes(stats, EItemAttributes::HP, health);

  GetItemStats(stats, base, unit.ListItem);
  SkillTreeManager::Instance()->GetStats(stats, base, skillTree);
  if (applyBoost) BoosterManager::Instance()->ApplyBoostOneTime(stats, base);
  for (const DataDroneRef& drone : unit.drones) {
    const DB_Drone* const db = DataManager::Instance()->dbDrone->ReturnDBDrone(drone->id);
    // A drone whose id has no row in the table adds nothing, and the others still count.
    if (!db) continue;
    for (const HiddenStatsRef& effect : db->ReturnHiddenStats(drone->lv)) AddHiddenStats(stats, base, effect);
  }
  for (const HiddenStatsRef& effect : factionStats) AddHiddenStats(stats, base, effect);
  return stats;
}

// Fills GetStats with the player's own VIP level, skill tree and faction effects. The tree is only
// lent as a raw pointer; its manager keeps it.
Stats ConfigStats::GetPlayerStats(const DataUnit& unit, bool applyBoost) {
  return GetStats(unit, VipManager::Instance()->dataVip->vip, SkillTreeManager::Instance()->data.get(),
                  CharacterManager::Instance()->GetFactionStats(unit), applyBoost);
}

void ConfigStats::GetItemStats(Stats& stats, const Stats& base, const std::vector<DataItemRef>& items) {
  for (const DataItemRef& item : items) AddItem(stats, base, *item);
  // Sets are counted over the whole list, so they cannot be handled item by item in the loop
  // above.
  AddSets(stats, base, items);
}

void ConfigStats::AddItem(Stats& stats, const Stats& base, const DataItem& item) {
  const DataBaseItemSO& catalogue = *DataManager::Instance()->dbItem;
  const DB_Item& db = catalogue.GetDbItem(item.type);
  // Attributes change the running stats directly, while hidden effects also need the bare stats in
  // base.
  for (const DataItemAttributes& attribute : GetItemAttributes(db, item)) {
    AddAttributes(stats, attribute.type, attribute.value);
  }
  for (const HiddenStatsRef& effect : catalogue.GetHiddenStats(db)) AddHiddenStats(stats, base, effect);
}

void ConfigStats::AddSets(Stats& stats, const Stats& base, const std::vector<DataItemRef>& items) {
  engine::OrderedMap<RES_type, int> worn;  // of each set
  for (const DataItemRef& item : items) ++worn[item->type.resType];
  for (const auto& [set, count] : worn) {
    for (const DB_SetItemBuff& buff : DataManager::Instance()->dbItem->GetDbSetItem(set).buffSetStats) {
      // Every step that is reached applies, not just the highest: with buffs at 2 and 4 pieces, 4
      // worn items get both and 3 get the first alone. Two copies of one item count as two.
      if (count >= buff.require) AddHiddenStats(stats, base, buff.buffSetStats);
    }
  }
}

std::vector<DataItemAttributes> ConfigStats::GetItemAttributes(const DB_Item& dbItem, const DataItem& item) {
  // Works on a copy, so the item's growth never reaches the shared table.
  std::vector<DataItemAttributes> attributes = dbItem.attributes;
  // Calling front on an empty vector is undefined, so an item without attributes must leave here.
  if (attributes.empty()) return attributes;
  DataItemAttributes& main = attributes.front();  // the one that grows with the item
  // Adds the table's bonus for lvRequire to one step for each level past the first: a step of 2 at
  // level 5 adds 8, and level 1 adds none.
  const float bonus = DataManager::Instance()->dbItem->GetBonusStats(main.value, item.lvRequire, main.type) +
                      dbItem.step * static_cast<float>(item.level - 1);
  main.value = SumAttributesValue(main.type, main.value, bonus);
  return attributes;
}

float ConfigStats::SumAttributesValue(EItemAttributes type, float a, float b) {
  return StatsManager::SumAttributesValue(type, a, b);
}

int ConfigStats::GetPower(const Stats& stats) {
  constexpr float MostSpeed = 1.9f, LeastShare = 0.01f;
  const float chance = std::clamp(stats.critRate, 0.0f, 1.0f);
  // The average multiplier of a hit, with the same critical formula as GetDamageCrit: a rate of
  // 0.5 and critDamage of 200 give 0.5 + 0.5 * 2 = 1.5. Only the odds are clamped, not the rate
  // inside the multiplier.
  const float critical = (1 - chance) + chance * (stats.critRate * (stats.critDamage / 100) + 1);
  // Speed 1.5 counts double and anything from 1.9 up counts tenfold; without the cap, a speed of 2
  // would divide by zero. Below 1 it counts as 1, so slowness costs no power.
  const float speed = stats.attackSpeed >= 1 ? 1 / (2 - std::min(stats.attackSpeed, MostSpeed)) : 1;
  const float dodge = stats.dodge * 0.5f / 100;

  const double offence =
      (stats.armor * 0.01 + (stats.amorReduction * 0.01 + critical) + dodge) * stats.damage * speed * 12.5;
  const auto health = static_cast<float>(stats.health);
  // Any dodge at all also brings the fixed 0.12: dodge 20 gives a divisor of 0.78, so 780 health
  // counts as 1000. The floor keeps large dodge values from making the divisor zero or negative.
  const float defence = stats.dodge > 0 ? health / std::max(1 - (dodge + 0.12f), LeastShare) : health;
  return engine::toInt(offence + defence);
}

int ConfigStats::GetPowerItem(const DataItem& item) {
  return GetPowerItem(item, DataManager::Instance()->dbItem->GetDbItem(item.type));
}

// Scores the item as if it were worn alone on default stats, so set buffs play no part.
int ConfigStats::GetPowerItem(const DataItem& item, const DB_Item& dbItem) {
  Stats stats;
  stats.InitDefault();
  for (const DataItemAttributes& attribute : GetItemAttributes(dbItem, item)) {
    AddAttributes(stats, attribute.type, attribute.value);
  }
  for (const HiddenStatsRef& effect : DataManager::Instance()->dbItem->GetHiddenStats(dbItem)) {
    // There is no tank under the item, so the effects get an empty base, unlike in AddItem.
    AddHiddenStats(stats, {}, effect);
  }
  return GetPower(stats);
}
