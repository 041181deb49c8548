/*
 * Picks the file of a campaign level, sets the strength of its enemies and adds the boss and the
 * clock. InitLevel hands the record to Load, and the base classes call the overrides here while
 * they build the battle. EnemiesOf and FoesOf read the same file without a battle, so what they
 * list agrees with what the player will meet.
 */
#include "battle/levels/LevelCampain1.h"

#include "battle/hud/CountDown.h"
#include "battle/hud/UiCampainGameplay.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "data/ConfigStats.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "framework/audio/AudioManager.h"
#include "sdk/analytics/LogEndGame.h"

DESCRIBE(LevelCampain1, LevelFromFile)

namespace {

constexpr char LevelFiles[] = "DataLevel/Default/InGame/";

LevelManager& manager() {
  return *LevelManager::Instance();
}

void scale(int& value, float rate) {
  value = engine::toInt(static_cast<float>(value) * rate);
}

}

void LevelCampain1::InitLevel() {
  Load(LoadDbLevel(manager().Level));
  // Four tracks take turns: level 6 plays track 2 and level 8 plays track 0.
  AudioManager::Instance()->PlayGameplayBg(manager().Level % 4);
  LevelBase::InitLevel();
}

// The first levels have files of their own; later ones repeat after the last.
DB_Level LevelCampain1::LoadDbLevel(int level) {
  // At least 1, or the remainder below would divide by zero.
  const int last = std::max(1, manager().MaxLevelData);
  // With 50 repeating files, level 50 reads file 50 and level 51 file 1. Taking 1 off before the
  // remainder and adding it after keeps the last file from becoming 0.
  const std::string path = level <= manager().MaxLevelDataStart
                               ? engine::format("{0}Start/level_{1}", LevelFiles, level)
                               : engine::format("{0}level_{1}", LevelFiles, (level - 1) % last + 1);
  if (const auto found = DB_Level::Load(path)) return *found;
  return DB_Level::Plain();
}

std::vector<DataTypeResource> LevelCampain1::EnemiesOf(int level) {
  std::vector<DataTypeResource> enemies;
  for (const DB_Wave& wave : LoadDbLevel(level).listWave) {
    for (const DB_EnemyWave& enemy : wave.listEnemy) enemies.push_back(enemy.type);
  }
  if (HasBoss(level)) enemies.push_back(BossOf(level));
  return enemies;
}

std::vector<DataTypeResource> LevelCampain1::FoesOf(int level) {
  std::vector<DataTypeResource> kinds;
  const auto add = [&kinds](const DataTypeResource& enemy) {
    // A kind that turns up again keeps its first place. Helpers are added first, so one that is
    // also a main enemy stands among them.
    if (std::ranges::count(kinds, enemy) == 0) kinds.push_back(enemy);
  };
  for (const DB_Wave& wave : LoadDbLevel(level).listWave) {
    for (const DB_EnemyWave& helper : wave.listSubEnemy) add(helper.type);
  }
  std::ranges::for_each(EnemiesOf(level), add);
  return kinds;
}

bool LevelCampain1::HasBoss(int level) {
  return level % manager()._dataLevel->bossPerLevel == 0;
}

DataTypeResource LevelCampain1::BossOf(int level) {
  const auto& bosses = manager()._dataBossCampain;
  // With a boss in every 10th level, level 10 gives turn 0 and so the first boss, level 20 the
  // second; past the end the list starts over. Below level 10 the turn is -1, which takes the last
  // boss.
  const int turn = level / manager()._dataLevel->bossPerLevel - 1;
  return {RES_type::Char_Boss,
          bosses.at(turn < 0 ? bosses.size() - 1 : static_cast<std::size_t>(turn) % bosses.size())};
}

void LevelCampain1::EndRoad() {
  if (!HasBoss(manager().Level)) return LoadModulLimitRight();
  const LevelSO& levels = *manager()._dataLevel;
  const DataTypeResource boss = BossOf(manager().Level);
  // Set before the boss's ground is loaded; it stays off for the bosses on the ignore list.
  isActiveHouse = std::ranges::count(levels.ListIgnorSpawnModuleBossCampaign, boss.id) == 0;
  LoadModulBoss(boss);
}

void LevelCampain1::InitEnemy(DB_EnemyWave& enemy, Role role) {
  const int level = manager().Level;
  const ELevelDiff diff = manager().LevelDiff;
  Stats& stats = enemy.stats;
  stats = ConfigStats::GetStatsEnemy(*enemy.data, diff);
  const bool isFirstBoss = level == 4 && diff == ELevelDiff::Easy && enemy.type.resType == RES_type::Char_Boss;
  if (isFirstBoss || (role == Role::Sub && enemy.type.resType == RES_type::Char_Enemy)) stats.health /= 2;
  // Up to LevelModify, helpers and obstacles are weakened once more. A plain helper with 200
  // health has 100 after the halving and 70 after this, while its damage is cut only here.
  if (role == Role::Main || level > manager().LevelModify) return;
  const float early = role == Role::Sub ? 0.7f : 0.5f;
  scale(stats.health, early);
  scale(stats.damage, early);
}

void LevelCampain1::InitPlayer() {
  LevelFromFile::InitPlayer();
  const int limit = ConfigStats::cfTimeOutLimit;
  // The clock stays off when the limit is below 1, in levels before the one it starts from, and
  // where the display has none.
  if (limit < 1 || manager().Level < ConfigStats::cfTimeOutLevel || !Clock()) return;
  Clock()->SetLevelDuration(limit);
  CountIn(LogEndGame::TimeOut);
}

// Only here: where the clock measures what a player does in its time, dying late must not bring more of it.
void LevelCampain1::RespawnPlayer() {
  if (Clock()) Clock()->GiveSecondChance();
  LevelFromFile::RespawnPlayer();
}

engine::Ref<CountDown> LevelCampain1::Clock() const {
  // Null when the display is missing or of another kind, so the callers here test for it.
  const auto display = uiGameplay.as<UiCampainGameplay>();
  return display ? display->countDown : nullptr;
}

Stats LevelCampain1::PlayersStats(const DataUnit& tank) const {
  return ConfigStats::GetPlayerStats(tank, true);
}
