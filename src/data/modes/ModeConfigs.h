#pragma once

#include "records/DataResource.h"
#include "records/enums/Battle.h"
#include "records/enums/Equipment.h"
#include "records/enums/Events.h"
#include "records/tables/ByEvent.h"

// What the modes beside the campaign give.

struct DungeonLevelConfig {
  DESCRIBED(DungeonLevelConfig)
  int equivalenceCampaignLevelMultiplier = 12;
  int maxGemReward = 300;
  int minRedGemReward = 1;
  int maxRedGemReward = 1;
  float baseRedGemDropRate = 0.025f;
  // The chance of each rarity of item in the chest, from common to purple.
  static constexpr std::array<float, 4> itemRate{0.5f, 0.45f, 0.03f, 0.02f};

  // All stages give the same. The possible ones are what the dungeon's page shows.
  std::vector<DataResource> PossibleDropResourceList() const;
  std::vector<DataResource> ActualDropResourceList() const;
  static std::vector<DataResource> PossibleChestResourceList();
  static std::vector<DataResource> ActualChestResourceList();
  static ERarity RarityAt(float draw);  // from 0 to 1
  // A red crystal, whose chance rises with each miss and starts anew after a hit.
  std::optional<DataResource> TryGetRedGem(int level) const;
};

struct SecretTreasureLevelConfig {
  DESCRIBED(SecretTreasureLevelConfig)
  int baseGoldAmount = 5000;
  int additionGoldPerLevel = 500;

  int GoldDropForLevel(int level) const { return baseGoldAmount + additionGoldPerLevel * (level - 1); }
  std::vector<DataResource> PossibleDropResourceList(int level) const;  // what its page shows
  // All that the kills of a battle drop; the same at every level.
  static int ActualGoldDropForLevel();
};

struct TowerOfTrialsLevelConfig {
  DESCRIBED(TowerOfTrialsLevelConfig)
  std::vector<DataResource> rewardLevel1, rewardLevel2, rewardLevel3, rewardLevel4, rewardLevel5;
  std::vector<DataResource> rewardLevel1Dark, rewardLevel2Dark, rewardLevel3Dark, rewardLevel4Dark, rewardLevel5Dark;
  std::vector<DataResource> rewardLevel1Light, rewardLevel2Light, rewardLevel3Light, rewardLevel4Light,
      rewardLevel5Light;
  std::vector<DataResource> rewardLevel1Neutral, rewardLevel2Neutral, rewardLevel3Neutral, rewardLevel4Neutral,
      rewardLevel5Neutral;

  // The five floors repeat. It is a copy, which a doubled reward may change.
  std::vector<DataResource> PossibleDropResourceList(int level, ETowerType type) const;
};

struct DmgHPLevelEvent {
  DESCRIBED(DmgHPLevelEvent)
  int dmgInLevel = 0;
  int hpInLevel = 0;
};

struct ConfigLevelEvent {
  DESCRIBED(ConfigLevelEvent)
  std::vector<DataResource> listRewardLevel;
  DmgHPLevelEvent dmgHPLevelEvent;
  DmgHPLevelEvent dmgHPLevelEventBoss;
};

struct ListConfigLevelEvent {
  DESCRIBED(ListConfigLevelEvent)
  std::string nameEvent;
  EEventName eventLevel = EEventName::Halloween;
  std::vector<ConfigLevelEvent> configLevelEvent;  // levels beyond the list use its last entry
};

struct BossSecretLevelConfig {
  DESCRIBED(BossSecretLevelConfig)
  std::vector<ListConfigLevelEvent> listConfigEvent;

  bool IsCheckEvent(EEventName eventLevel) { return GetListConfigLevelEvent(eventLevel) != nullptr; }
  const ListConfigLevelEvent* GetListConfigLevelEvent(EEventName eventLevel);  // nothing for an event without a boss

 private:
  ByEvent<ListConfigLevelEvent> dictEventLevel;
};

struct EventLevelConfig {
  DESCRIBED(EventLevelConfig)
  std::shared_ptr<BossSecretLevelConfig> bossSecretLevelConfig;

  static const std::vector<ConfigLevelEvent>& LevelsOf(EEventName event);  // in the game's table; throws without one
};
