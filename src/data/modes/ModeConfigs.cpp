/*
 * Works out what the dungeon, the treasure run, the towers and the events give. Most methods only
 * build reward lists from configured or fixed amounts, with luck from the shared generator.
 * TryGetRedGem is different: it also changes and saves the player's drop rate through
 * DungeonDataManager. The event part looks up a table of levels by event name.
 */
#include "data/modes/ModeConfigs.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/DungeonDataManager.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "records/tables/DataBaseItemSO.h"

// The list leaves out itemRate, which is a compile-time constant and not a field of each object.
DESCRIBE(DungeonLevelConfig, void, equivalenceCampaignLevelMultiplier, maxGemReward, minRedGemReward, maxRedGemReward,
         baseRedGemDropRate)
DESCRIBE(SecretTreasureLevelConfig, void, baseGoldAmount, additionGoldPerLevel)
DESCRIBE(TowerOfTrialsLevelConfig, void, rewardLevel1, rewardLevel2, rewardLevel3, rewardLevel4, rewardLevel5,
         rewardLevel1Dark, rewardLevel2Dark, rewardLevel3Dark, rewardLevel4Dark, rewardLevel5Dark, rewardLevel1Light,
         rewardLevel2Light, rewardLevel3Light, rewardLevel4Light, rewardLevel5Light, rewardLevel1Neutral,
         rewardLevel2Neutral, rewardLevel3Neutral, rewardLevel4Neutral, rewardLevel5Neutral)
DESCRIBE(DmgHPLevelEvent, void, dmgInLevel, hpInLevel)
DESCRIBE(ConfigLevelEvent, void, listRewardLevel, dmgHPLevelEvent, dmgHPLevelEventBoss)
DESCRIBE(ListConfigLevelEvent, void, nameEvent, eventLevel, configLevelEvent)
DESCRIBE(BossSecretLevelConfig, void, listConfigEvent)
DESCRIBE(EventLevelConfig, void, bossSecretLevelConfig)

namespace {

using Rewards = std::vector<DataResource>;
constexpr std::int16_t Blue = 0, Red = 1;  // crystals

engine::Random& chance() {
  return engine::Random::shared();
}

DataResource GetRandomItemWithRate() {
  // Rarity is drawn first and an item of that rarity second, so the number of items in a rarity
  // doesn't alter that rarity's chance.
  const ERarity rarity = DungeonLevelConfig::RarityAt(chance().fraction(0, 1));
  const DataTypeResource item = DataManager::Instance()->dbItem->GetRandomItemType(std::nullopt, rarity, std::nullopt);
  return DataResource::Init(item.resType, item.id, 1);
}

}

// ---- The dungeon

Rewards DungeonLevelConfig::PossibleDropResourceList() const {
  return {DataResource::Init(RES_type::Gem, 0, maxGemReward), DataResource::Init(RES_type::RandomItem_Purple, 0, 1)};
}

Rewards DungeonLevelConfig::ActualDropResourceList() const {
  return {DataResource::Init(RES_type::Gem, 0, maxGemReward)};
}

Rewards DungeonLevelConfig::PossibleChestResourceList() {
  // Drawn again on each call, so two calls can give different amounts. Keep the list if the same
  // figure is needed twice.
  return {DataResource::Init(RES_type::Crystal, Blue, chance().whole(5, 10)),
          DataResource::Init(RES_type::Crystal, Red, 1)};
}

Rewards DungeonLevelConfig::ActualChestResourceList() {
  Rewards chest{DataResource::Init(RES_type::Gem, 0, 300),
                DataResource::Init(RES_type::Crystal, Blue, chance().whole(10, 20))};
  if (chance().fraction(0, 1) <= 0.05f) chest.push_back(DataResource::Init(RES_type::Crystal, Red, 1));
  // Four separate rolls, each for one item. The last always succeeds, since no draw exceeds 1, so
  // a chest has one to four items and on average 0.25 + 0.5 + 0.75 + 1 = 2.5. With the gems and
  // crystals it has three to seven entries.
  for (const float rate : {0.25f, 0.5f, 0.75f, 1.f}) {
    if (chance().fraction(0, 1) <= rate) chest.push_back(GetRandomItemWithRate());
  }
  return chest;
}

ERarity DungeonLevelConfig::RarityAt(float draw) {
  float sum = 0;
  for (std::size_t rarity = 0; rarity < itemRate.size(); ++rarity) {
    // The shares add up to the limits 0.5, 0.95, 0.98 and 1. A draw of 0.96 passes the first two
    // and stops at index 2, while exactly 0.5 still gives index 0.
    sum += itemRate[rarity];
    if (draw <= sum) return static_cast<ERarity>(rarity);
  }
  // Reached when the draw lies above the sum, which float rounding can leave slightly under 1.
  return ERarity::Common;
}

std::optional<DataResource> DungeonLevelConfig::TryGetRedGem(int level) const {
  const DataManager& hub = *DataManager::Instance();
  DungeonDataManager& dungeon = *hub.dungeonDataManager;
  if (chance().fraction(0, 1) < dungeon.DbDungeon->currentRedGemDropRate) {
    // Sets the rate back to its base and saves it, although this method is const: the state
    // belongs to the dungeon's record.
    dungeon.ResetDropRate();
    return DataResource::Init(RES_type::Crystal, Red, chance().whole(minRedGemReward, maxRedGemReward));
  }
  // The setting is in percent: 5 adds 0.05 to the rate.
  const float step = static_cast<float>(ConfigStats::IncreaseRateDropRedCrystal()) / 100;
  // The step is halved while the campaign lags behind the dungeon. With a multiplier of 12,
  // dungeon level 3 stands for campaign level 36: at 35 a miss adds half a step, at 36 a full one.
  dungeon.IncreaseDropRate(hub.DbCampain->Level < level * equivalenceCampaignLevelMultiplier ? step / 2 : step);
  return std::nullopt;
}

// ---- The treasure run

Rewards SecretTreasureLevelConfig::PossibleDropResourceList(int level) const {
  constexpr std::int16_t AnyBook = -1;
  // The gold grows by level: with the default amounts, level 3 shows 5000 + 500 * 2 = 6000.
  return {DataResource::Init(RES_type::Gold, 0, GoldDropForLevel(level)),
          DataResource::Init(RES_type::BookUpgradeItem, AnyBook, 1)};
}

int SecretTreasureLevelConfig::ActualGoldDropForLevel() {
  return chance().whole(5000, 10000);
}

// ---- The towers

Rewards TowerOfTrialsLevelConfig::PossibleDropResourceList(int level, ETowerType type) const {
  using Floors = std::array<const Rewards*, 5>;  // by what is left of the level after five
  // Each row starts with the fifth floor because level % 5 is 0 there: level 5 takes entry 0 and
  // level 7 takes entry 2, the second floor. The rows must stay in the order of ETowerType,
  // counted from TowerAll.
  const std::array towers{
      Floors{&rewardLevel5, &rewardLevel1, &rewardLevel2, &rewardLevel3, &rewardLevel4},
      Floors{&rewardLevel5Neutral, &rewardLevel1Neutral, &rewardLevel2Neutral, &rewardLevel3Neutral,
             &rewardLevel4Neutral},
      Floors{&rewardLevel5Dark, &rewardLevel1Dark, &rewardLevel2Dark, &rewardLevel3Dark, &rewardLevel4Dark},
      Floors{&rewardLevel5Light, &rewardLevel1Light, &rewardLevel2Light, &rewardLevel3Light, &rewardLevel4Light}};
  const int tower = static_cast<int>(type) - static_cast<int>(ETowerType::TowerAll), floor = level % 5;
  // A negative level leaves a negative remainder, and an unknown type falls outside the rows. Both
  // give an empty list.
  return engine::hasIndex(towers, tower) && floor >= 0 ? *engine::at(engine::at(towers, tower), floor) : Rewards{};
}

// ---- Events

const ListConfigLevelEvent* BossSecretLevelConfig::GetListConfigLevelEvent(EEventName eventLevel) {
  return dictEventLevel.Find(listConfigEvent, eventLevel, "Have Key In Config {0}");
}

const std::vector<ConfigLevelEvent>& EventLevelConfig::LevelsOf(EEventName event) {
  const auto* const table =
      ConfigStats::Instance()->_eventLevelConfig->bossSecretLevelConfig->GetListConfigLevelEvent(event);
  // The method returns a reference, so it can't report a missing table with an empty result.
  // BossSecretLevelConfig::IsCheckEvent can be asked first.
  if (!table) throw std::out_of_range("The event has no table of levels");
  return table->configLevelEvent;
}
