#pragma once

#include "records/enums/Progression.h"
#include "records/saved/DataCommander.h"

// What a card costs, by the evolution of its tank.
struct PVPTankCardModifier {
  DESCRIBED(PVPTankCardModifier)
  int baseStat = 0;
  std::vector<int> additionStatByStar;
};

// Factors on the numbers of one tank, in the lane only.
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

struct BotCommanderFormationSet {
  DESCRIBED(BotCommanderFormationSet)
  std::vector<DataUnit> formationSet;
};

// Hand-made formations for the bots from a rank on.
struct BotCommanderFormationForRank {
  DESCRIBED(BotCommanderFormationForRank)
  EPVPRankName correspondingRank = EPVPRankName::Iron;
  std::vector<BotCommanderFormationSet> formationSets;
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
  std::vector<BotCommanderFormationForRank> botCommanderFormationForRankList;

  static const CommanderLevelConfig& Current();

  int GetPVPRank(int elo) const;
  int GetRandomEloInRank(int rank) const;
  // What one of the day's first battles pays at the player's rank.
  int CommanderCurrencyForRank() const;

  // `star` is the evolution. Beyond the ends of a table its last entry counts.
  int GetTankCardMana(int tankRarity, int star) const;
  int GetTankCardCooldown(int tankRarity, int star) const;
  // Nothing for a tank that fights as it is.
  const PVPTankModifier* GetTankModifier(int tankID) const;

  using Difficulty = std::shared_ptr<LevelCommanderBotDifficultyModifierConfig>;
  Difficulty GetRandomDifficultyModifier() const;
  // The player's next one: gentle at a low elo, and harder with each win of a streak at a high one.
  Difficulty GetPseudoRandomDifficultyModifier() const;
  int GetRandomBotTankRarityForRank(int rank) const;
  // Empty when none is authored up to that rank.
  std::vector<DataUnit> GetRandomBotFormationForRank(int rank) const;
};

namespace CommanderLevelConfigExtension {
std::string_view ERankNameToString(EPVPRankName rank);
}
