#pragma once

#include "records/DataResource.h"
#include "records/enums/Progression.h"

// What a card costs, by the evolution of its tank.
struct PVPTankCardModifier {
  DESCRIBED(PVPTankCardModifier)
  int baseStat = 0;
  std::vector<int> additionStatByStar;
};

struct PVPTankModifier {
  DESCRIBED(PVPTankModifier)
  int tankID = 0;
  float hpModifier = 1;
  float rangeModifier = 1;
  float attackModifier = 1;
  float speedModifier = 1;
};

struct PVPBotTankRarityRateForRank {
  DESCRIBED(PVPBotTankRarityRateForRank)
  std::vector<float> tankRarityRate;
};

// How a bot's mana and cards go, at the start, in the middle and at the end of a match.
struct LevelCommanderBotDifficultyModifierConfig {
  DESCRIBED(LevelCommanderBotDifficultyModifierConfig)
  std::vector<float> cdModifier;
  std::vector<float> manaModifier;
};

struct LevelCommanderBotDifficultyModiferRate {
  DESCRIBED(LevelCommanderBotDifficultyModiferRate)
  int rate = 0;
  std::shared_ptr<LevelCommanderBotDifficultyModifierConfig> modifierConfig;
};

struct CommanderChestRewardWrapper {
  DESCRIBED(CommanderChestRewardWrapper)
  std::vector<DataResource> chestReward;
};

// Every number of the tournament's lane battle.
struct CommanderLevelConfig {
  DESCRIBED(CommanderLevelConfig)
  float manaRegenTimeCd = 4;  // seconds
  int manaRegenPerTick = 5;
  int maxMana = 100;
  float matchDuration = 120;  // seconds
  int boostedCommanderCurrencyPerDay = 3;
  std::vector<int> eloLevel;  // the lower end of each rank
  std::vector<std::string> rankIcon;
  std::vector<int> commanderCurrencyForRank;
  std::int64_t refreshTicketTime = 0;  // milliseconds
  int maxTicketCount = 0;
  std::vector<CommanderChestRewardWrapper> commanderChestReward;  // by the rank that opens it
  std::vector<PVPTankModifier> commanderTankModifier;
  std::vector<LevelCommanderBotDifficultyModiferRate> difficultyModifierList;
  float midgameThreshold = 0;  // shares of the match that are left
  float lategameThreshold = 0;
  std::vector<PVPTankCardModifier> tankCardManaModifier;      // by rarity
  std::vector<PVPTankCardModifier> tankCardCooldownModifier;  // by rarity, in seconds
  std::vector<PVPBotTankRarityRateForRank> botTankRarityRateForRank;
};
