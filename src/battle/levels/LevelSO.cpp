/*
 * Picks the theme a battle is fought in and turns authored wave lists into the waves of that
 * battle. The theme getters hand out pointers or references into the authored lists, so these must
 * outlive the use of a result. The wave makers take such a theme and build a new DataWaveLevel,
 * with enemies already drawn and stats already computed for the level. Levels and steps count from
 * 1. Much of the choice is random, so two battles of the same level can differ.
 */
#include "battle/levels/LevelSO.h"

#include "battle/levels/modes/DBLevelBossSecretSO.h"
#include "data/ConfigStats.h"
#include "data/GameManager.h"
#include "engine/At.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Text.h"

DESCRIBE(DataOneWave, void, numOfEnermy, delayStart, timeSpawn, idEnemy)
DESCRIBE(DataObsWave, void, id, offset)
DESCRIBE(DataWave, void, mainWave, subWave, obs)
DESCRIBE(DataWaveLevel, void, waves)
DESCRIBE(DataThemeLevel, void, pathLoadModule, bgId, groundId, dataWaveLevel)
DESCRIBE(DataThemeDungeonLevel, DataThemeLevel, backgroundId, bossDataWaveLevel)
DESCRIBE(DbLevelGuildBossSO, void, data)
DESCRIBE(DB_LevelSO, void, pathBackground, pathGroundProfile, pathAllModul, idModulCheckPoint, idModulModuleBoss,
         idModuleLimitRight)
DESCRIBE(LevelSO, void, bossPerLevel, ListIgnorSpawnModuleBossCampaign, dataThemeDungeonLevel,
         dataThemeSecretTreasureLevel, dataThemeDarkTowerLevel, dataThemeNeutralTowerLevel, dataThemeLightTowerLevel,
         dataThemeAllTowerLevel, dataThemeCommanderLevel, dataThemGuildBoss, dataThemeBossSecret)

namespace {

using Kinds = std::vector<DataTypeResource>;

constexpr int DungeonLevel = 18;  // campaign levels that a step down the dungeon is worth
constexpr float DungeonPace = 2;  // seconds between two enemies there
constexpr int TreasureLevel = 6;  // that a stage of the treasure run is worth to its boss
constexpr int TowerLevel = 5;     // campaign levels that a floor of a tower is worth
constexpr int TowerFloors = 5;    // then the waves repeat
constexpr float SubRate = 0.75f;  // of a main enemy's strength

Stats unitStats(const DataTypeResource& type, int level) {
  return ConfigStats::GetUnitStats(DataUnit{.type = type, .level = level});
}

// Without a count or without kinds the result is an empty group with numOfEnermy 0, which also
// keeps the draw below away from an empty list. In a filled group idEnemy stays empty: from here
// on only the drawn SpawnEnemy counts.
DataOneWave group(const DataOneWave& authored, float timeSpawn, int level, float rate) {
  if (authored.numOfEnermy < 1 || authored.idEnemy.empty()) return {};
  DataOneWave made{.numOfEnermy = authored.numOfEnermy, .delayStart = authored.delayStart, .timeSpawn = timeSpawn};
  made.SpawnEnemy = LevelSO::GetRandomListIdEnermy(authored.idEnemy, authored.numOfEnermy);
  made.stats = ConfigStats::GetEnemyStatsInWave(made.SpawnEnemy, level, rate, rate);
  return made;
}

std::vector<DataObsWave> obstacles(const std::vector<DataObsWave>& authored, int level) {
  std::vector<DataObsWave> made = authored;
  for (DataObsWave& one : made) one.stats = ConfigStats::GetStatsEnemy(one.id, level, 1, 1);
  return made;
}

// A boss wave takes its stats from the first boss of the authored list.
DataWave bossWave(const DataOneWave& authored, int level) {
  // One boss comes, whatever numOfEnermy the authored group has; its delay and pace are kept.
  return {.mainWave = {.numOfEnermy = 1,
                       .delayStart = authored.delayStart,
                       .timeSpawn = authored.timeSpawn,
                       .SpawnEnemy = {engine::Random::shared().oneOf(authored.idEnemy)},
                       .stats = {unitStats(authored.idEnemy.at(0), level)}}};
}

const DataThemeLevel* firstOf(const std::vector<DataThemeLevel>& themes) {
  return themes.empty() ? nullptr : &themes.front();
}

}

Kinds LevelSO::GetRandomListIdEnermy(const Kinds& listId, int amount) {
  const auto count = static_cast<std::size_t>(std::max(0, amount));
  // With five kinds listed, an amount of 3 gives the first three in order. An amount of 7 is more
  // than the list holds, so even the campaign falls through to seven random draws.
  if (GameManager::Instance()->gameMode == GameMode::Campain && count <= listId.size())
    return {listId.begin(), listId.begin() + amount};
  // Each draw is independent, so a kind can come more than once and the list may be shorter than
  // the amount.
  Kinds drawn(count);
  for (DataTypeResource& kind : drawn) kind = engine::Random::shared().oneOf(listId);
  return drawn;
}

// ---- Themes

const DataThemeLevel* LevelSO::GetDataThemeLevel(int level, GameMode gameMode) const {
  switch (gameMode) {
    case GameMode::Dungeon: {
      // Dungeon levels beyond the last authored one repeat that one.
      const int last = engine::countOf(dataThemeDungeonLevel) - 1;
      // An empty list has to be caught first, since clamp needs an upper bound that isn't below
      // the lower one. With three themes, level 2 gives index 1 and level 9 gives index 2.
      return last < 0 ? nullptr : &dataThemeDungeonLevel[static_cast<std::size_t>(std::clamp(level - 1, 0, last))];
    }
    case GameMode::SecretTreasure:
      return firstOf(dataThemeSecretTreasureLevel);
    case GameMode::GuildBoss:
      return dataThemGuildBoss ? &dataThemGuildBoss->GetDataThemeLevel(level) : nullptr;
    default:
      // Modes without a case above end here with a log entry and null, so callers have to test the
      // pointer.
      engine::Log::error(engine::format("Data them for game mode {0} is not presented!", engine::nameOf(gameMode)));
      return nullptr;
  }
}

const DataThemeLevel* LevelSO::GetTowerOfTrialsDataThemeLevel(ETowerType type) const {
  switch (type) {
    case ETowerType::TowerAll:
      return firstOf(dataThemeAllTowerLevel);
    case ETowerType::TowerNeutral:
      return firstOf(dataThemeNeutralTowerLevel);
    case ETowerType::TowerDark:
      return firstOf(dataThemeDarkTowerLevel);
    case ETowerType::TowerLight:
      return firstOf(dataThemeLightTowerLevel);
  }
  return nullptr;
}

const DataWaveLevel* LevelSO::GetTowerOfTrialsDataWaveLevel(int level, ETowerType type) const {
  const DataThemeLevel* const theme = GetTowerOfTrialsDataThemeLevel(type);
  // Levels 1 to 5 give indices 0 to 4, and level 6 starts again at 0.
  return theme ? &engine::at(theme->dataWaveLevel, (level - 1) % TowerFloors) : nullptr;
}

const DataThemeLevel& LevelSO::GetCommanderDataThemeLevel() const {
  // Drawn anew on each call: who needs the same theme twice has to keep the reference.
  return engine::Random::shared().oneOf(dataThemeCommanderLevel);
}

// ---- Waves

DataWaveLevel LevelSO::GetWaveDungeon(int level, int step, const DataThemeDungeonLevel& dataTheme) {
  constexpr int BossStep = 4;
  // Dungeon level 3, for example, meets enemies of strength 54.
  const int strength = level * DungeonLevel;
  // The boss step skips the ordinary waves and needs at least one authored boss wave, or at()
  // throws.
  if (step == BossStep) return {{bossWave(dataTheme.bossDataWaveLevel.waves.at(0).mainWave, strength)}};
  DataWaveLevel made;
  for (const DataWave& wave : engine::at(dataTheme.dataWaveLevel, step - 1).waves) {
    // Main enemies ignore their authored pace and come at DungeonPace; the sub group keeps its
    // own.
    made.waves.push_back({group(wave.mainWave, DungeonPace, strength, 1),
                          group(wave.subWave, wave.subWave.timeSpawn, strength, SubRate),
                          obstacles(wave.obs, strength)});
  }
  return made;
}

// Everything that comes before the boss is one long wave of harmless ones.
DataWaveLevel LevelSO::GetWaveSecretTreasure(int level, const DataThemeLevel& dataTheme) {
  // An index, so the boss is the ninth wave; at() throws if fewer are authored.
  constexpr std::size_t BossWave = 8;
  const std::vector<DataWave>& waves = engine::Random::shared().oneOf(dataTheme.dataWaveLevel).waves;
  // The first wave sets delay and pace for the whole merged group.
  DataOneWave all{.delayStart = waves.at(0).mainWave.delayStart, .timeSpawn = waves.at(0).mainWave.timeSpawn};
  // The last wave is left out: of nine waves, indices 0 to 7 are merged here and index 8 becomes
  // the boss. Sub groups and obstacles aren't used.
  for (std::size_t i = 0; i + 1 < waves.size(); ++i) {
    // The pace of 0 has no effect, because only the two lists are taken from this part.
    DataOneWave part = group(waves[i].mainWave, 0, level, 1);
    std::ranges::move(part.SpawnEnemy, std::back_inserter(all.SpawnEnemy));
    std::ranges::move(part.stats, std::back_inserter(all.stats));
  }
  // Counted from what was really drawn, as empty groups add nothing.
  all.numOfEnermy = engine::countOf(all.SpawnEnemy);
  for (Stats& stats : all.stats) stats.health = stats.damage = 1;

  DataWave boss = bossWave(waves.at(BossWave).mainWave, level * TreasureLevel);
  // The boss keeps the health of its level, so it takes time to beat but hardly hurts.
  boss.mainWave.stats.at(0).damage = 1;
  return {{{.mainWave = std::move(all)}, std::move(boss)}};
}

DataWaveLevel LevelSO::GetWaveTowerOfTrials(int level, const DataThemeLevel& dataTheme) {
  const auto floor = static_cast<std::size_t>((level - 1) % TowerFloors);
  const std::vector<DataWave>& waves = dataTheme.dataWaveLevel.at(floor).waves;
  DataWaveLevel made;
  for (const DataWave& wave : waves) {
    made.waves.push_back({group(wave.mainWave, wave.mainWave.timeSpawn, level * TowerLevel, 1),
                          group(wave.subWave, wave.subWave.timeSpawn, level, SubRate), obstacles(wave.obs, level)});
  }
  // The last wave is replaced by a boss drawn from its main group, so the number of waves stays as
  // authored. The test is needed because back() on an empty vector is undefined.
  if (!waves.empty()) made.waves.back() = bossWave(waves.back().mainWave, level * TowerLevel);
  return made;
}

// ---- The guild's boss

const DataThemeLevel& DbLevelGuildBossSO::GetDataThemeLevel(int level) const {
  // Themes repeat: with three of them, level 4 gets the first again. The max keeps the modulo from
  // dividing by zero when there are none; at() then throws instead.
  return data.at(static_cast<std::size_t>(level - 1) % std::max<std::size_t>(1, data.size()));
}

// Takes nothing from the authored themes: the boss comes from the caller and its level is used
// unscaled.
DataWaveLevel DbLevelGuildBossSO::GetWaveData(std::int16_t bossId, int level) {
  const DataTypeResource boss{RES_type::Char_Boss, bossId};
  return {{{.mainWave = {.numOfEnermy = 1,
                         .delayStart = 1.5f,
                         .timeSpawn = 0.5f,
                         .SpawnEnemy = {boss},
                         .stats = {unitStats(boss, level)}}}}};
}
