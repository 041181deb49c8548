/*
 * Answers questions about the tournament from tables: which rank an elo falls in, what a card
 * costs, and which difficulty, rarity and formation a bot gets. Ranks are indexes into eloLevel,
 * and other tables are read by the same index. Card costs and some bot tables go through Clamped,
 * which allows an index past the end, while lookups with at need a valid one. The bot methods draw
 * at random, and the choice of difficulty also looks at the player's elo and streak.
 */
#include "data/modes/CommanderLevelConfig.h"

#include "data/ConfigStats.h"
#include "data/modes/CommanderDataManager.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "records/Clamped.h"

DESCRIBE(PVPTankCardModifier, void, baseStat, additionStatByStar)
DESCRIBE(PVPTankModifier, void, tankID, hpModifier, rangeModifier, attackModifier, speedModifier)
DESCRIBE(PVPBotTankRarityRateForRank, void, tankRarityRate)
DESCRIBE(LevelCommanderBotDifficultyModifierConfig, void, cdModifier, manaModifier)
DESCRIBE(LevelCommanderBotDifficultyModiferRate, void, rate, modifierConfig)
DESCRIBE(CommanderChestRewardWrapper, void, chestReward)
DESCRIBE(BotCommanderFormationSet, void, formationSet)
DESCRIBE(BotCommanderFormationForRank, void, correspondingRank, formationSets)
DESCRIBE(CommanderLevelConfig, void, manaRegenTimeCd, manaRegenPerTick, maxMana, matchDuration,
         boostedCommanderCurrencyPerDay, eloLevel, rankIcon, commanderCurrencyForRank, refreshTicketTime,
         maxTicketCount, commanderChestReward, commanderTankModifier, difficultyModifierList, midgameThreshold,
         lategameThreshold, tankCardManaModifier, tankCardCooldownModifier, botTankRarityRateForRank,
         botCommanderFormationForRankList)

using engine::at;
using engine::countOf;
using engine::Random;

namespace {

int cardValue(const std::vector<PVPTankCardModifier>& table, int rarity, int star) {
  const PVPTankCardModifier& row = Clamped(table, rarity);
  // With a base of 20 and additions of 0, 2 and 5, star 1 costs 22, and star 7 takes the last
  // addition and costs 25.
  return row.baseStat + Clamped(row.additionStatByStar, star);
}

}

const CommanderLevelConfig& CommanderLevelConfig::Current() {
  return *ConfigStats::Instance()->commanderLevelConfig;
}

// ---- Ranks

int CommanderLevelConfig::GetPVPRank(int elo) const {
  // The bounds must rise. With 0, 1000 and 1200, an elo of 1100 gives rank 1. The first bound is
  // never compared, so a lower elo still gives rank 0.
  int rank = 0;
  while (rank + 1 < countOf(eloLevel) && elo >= at(eloLevel, rank + 1)) ++rank;
  return rank;
}

int CommanderLevelConfig::GetRandomEloInRank(int rank) const {
  constexpr int SpanOfLastRank = 500;
  const int bound = at(eloLevel, rank);
  // The last rank has no next bound to end at, so one that starts at 3000 is drawn up to 3500.
  const int end = engine::hasIndex(eloLevel, rank + 1) ? at(eloLevel, rank + 1) : bound + SpanOfLastRank;
  // A rank that starts at 0 is drawn from StartElo instead, so its end has to lie above 1000.
  return Random::shared().whole(bound == 0 ? CommanderDataManager::StartElo : bound, end);
}

int CommanderLevelConfig::CommanderCurrencyForRank() const {
  // Goes by the current elo and not the highest, so the pay falls when the player drops a rank.
  return at(commanderCurrencyForRank, GetPVPRank(CommanderDataManager::Data().elo));
}

std::string_view CommanderLevelConfigExtension::ERankNameToString(EPVPRankName rank) {
  // Must stay in the order of EPVPRankName, since the value is used as the index. One outside the
  // list reads as the first name.
  constexpr std::array Names{"Iron",         "Bronze",    "Silver",     "Gold-I", "Gold-II",   "Plantinum-I",
                             "Plantinum-II", "Diamond-I", "Diamond-II", "Master", "Challenger"};
  const auto index = static_cast<int>(rank);
  return at(Names, engine::hasIndex(Names, index) ? index : 0);
}

// ---- Cards

int CommanderLevelConfig::GetTankCardMana(int tankRarity, int star) const {
  return cardValue(tankCardManaModifier, tankRarity, star);
}

int CommanderLevelConfig::GetTankCardCooldown(int tankRarity, int star) const {
  return cardValue(tankCardCooldownModifier, tankRarity, star);
}

const PVPTankModifier* CommanderLevelConfig::GetTankModifier(int tankID) const {
  const auto row = std::ranges::find(commanderTankModifier, tankID, &PVPTankModifier::tankID);
  if (row == commanderTankModifier.end()) return nullptr;
  // A row for tank 0 with only zeros counts as not filled in; used as factors, it would wipe out
  // the tank's numbers. The pointer returned otherwise leads into the table, so it lasts no longer
  // than the config does.
  const bool isBlank = tankID == 0 && row->hpModifier == 0 && row->rangeModifier == 0 && row->attackModifier == 0 &&
                       row->speedModifier == 0;
  return isBlank ? nullptr : &*row;
}

// ---- Bots

CommanderLevelConfig::Difficulty CommanderLevelConfig::GetRandomDifficultyModifier() const {
  int all = 0;
  for (const auto& preset : difficultyModifierList) all += preset.rate;
  int lot = Random::shared().whole(0, all);
  for (const auto& preset : difficultyModifierList) {
    // With rates of 50, 30 and 20, a lot of 60 drops to 10 and then to -20, which picks the second
    // preset. The rates needn't add up to 100, because the lot is drawn from their sum.
    if ((lot -= preset.rate) < 0) return preset.modifierConfig;
  }
  return at(difficultyModifierList, 0).modifierConfig;
}

CommanderLevelConfig::Difficulty CommanderLevelConfig::GetPseudoRandomDifficultyModifier() const {
  constexpr int BeginnersElo = 1500, GentlePresets = 3, Streak = 3, BeforeStreakPresets = 10;
  const DataCommander& player = CommanderDataManager::Data();
  // A low elo is checked first, so even a long streak keeps a beginner among the first three
  // presets.
  if (player.elo < BeginnersElo)
    return at(difficultyModifierList, Random::shared().whole(0, GentlePresets)).modifierConfig;
  if (player.winStreak < Streak) return GetRandomDifficultyModifier();
  // A streak of 3 takes the preset at index 13 and one of 4 that at 14, until the last preset is
  // reached. Shorter streaks and losses have already had the weighted draw.
  return Clamped(difficultyModifierList, BeforeStreakPresets + player.winStreak).modifierConfig;
}

int CommanderLevelConfig::GetRandomBotTankRarityForRank(int rank) const {
  constexpr int Rarest = 4;
  const std::vector<float>& rates = Clamped(botTankRarityRateForRank, rank).tankRarityRate;
  float lot = Random::shared().fraction(0, 1);
  for (int rarity = 0; rarity < countOf(rates); ++rarity) {
    // The rates are shares of 1: with 0.5, 0.3 and 0.2, a lot of 0.6 gives rarity 1. If they add
    // up to less than 1, the rest falls to rarity 0.
    if ((lot -= at(rates, rarity)) < 0) return std::min(rarity, Rarest);
  }
  return 0;
}

std::vector<DataUnit> CommanderLevelConfig::GetRandomBotFormationForRank(int rank) const {
  const BotCommanderFormationForRank* best = nullptr;
  for (const BotCommanderFormationForRank& row : botCommanderFormationForRankList) {
    const bool isReached = static_cast<int>(row.correspondingRank) <= rank;
    // Keeps the highest rank that isn't above the given one: with rows for ranks 0, 3 and 6, rank
    // 5 uses the one for 3. The rows may stand in any order, and of two for the same rank the
    // later counts.
    if (isReached && (!best || row.correspondingRank >= best->correspondingRank)) best = &row;
  }
  if (!best) return {};
  return Random::shared().oneOf(best->formationSets).formationSet;
}
