/*
 * Names the fields of the lane battle's settings for DESCRIBE; the types hold plain data with
 * defaults and have no logic of their own.
 */
#include "commander/CommanderLevelConfig.h"

// Each list repeats the members of its struct in the header, so a field that is renamed or removed
// there has to change here too.
DESCRIBE(PVPTankCardModifier, void, baseStat, additionStatByStar)
DESCRIBE(PVPTankModifier, void, tankID, hpModifier, rangeModifier, attackModifier, speedModifier)
DESCRIBE(PVPBotTankRarityRateForRank, void, tankRarityRate)
DESCRIBE(LevelCommanderBotDifficultyModifierConfig, void, cdModifier, manaModifier)
DESCRIBE(LevelCommanderBotDifficultyModiferRate, void, rate, modifierConfig)
DESCRIBE(CommanderChestRewardWrapper, void, chestReward)
DESCRIBE(CommanderLevelConfig, void, manaRegenTimeCd, manaRegenPerTick, maxMana, matchDuration,
         boostedCommanderCurrencyPerDay, eloLevel, rankIcon, commanderCurrencyForRank, refreshTicketTime,
         maxTicketCount, commanderChestReward, commanderTankModifier, difficultyModifierList, midgameThreshold,
         lategameThreshold, tankCardManaModifier, tankCardCooldownModifier, botTankRarityRateForRank)
