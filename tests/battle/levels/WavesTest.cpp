/*
 * Checks how LevelSO turns the waves described in a theme into the waves of one level, for
 * dungeon, tower, treasure and campaign, without any fighting. The fixture builds small themes
 * from two enemies and a boss. Its health() asks ConfigStats for the same enemy, so that a test
 * names the level and rate it expects instead of a bare number.
 */
#include "battle/levels/LevelSO.h"
#include "data/ConfigStats.h"
#include "data/PlayerTest.h"
#include "support/WatchLog.h"

namespace {

constexpr DataTypeResource Tinpot{RES_type::Char_Enemy, 0}, WaspCart{RES_type::Char_Enemy, 1};
constexpr DataTypeResource Boss{RES_type::Char_Boss, 1};

class WavesTest : public PlayerTest {
 protected:
  WavesTest() { GameManager::Instance()->gameMode = GameMode::Dungeon; }

  static int health(const DataTypeResource& type, int level, float rate = 1) {
    return ConfigStats::GetStatsEnemy(type, level, rate, rate).health;
  }
  static DataWave wave(int main, int sub) {
    return {.mainWave = {.numOfEnermy = main, .timeSpawn = 0.5f, .idEnemy = {Tinpot}},
            .subWave = {.numOfEnermy = sub, .timeSpawn = 0.5f, .idEnemy = {WaspCart}},
            .obs = {{.id = Tinpot, .offset = 4}}};
  }
  static DataWave boss() { return {.mainWave = {.numOfEnermy = 1, .idEnemy = {Boss}}}; }
};

TEST_F(WavesTest, ADungeonGetsEighteenLevelsHarderWithEachStep) {
  DataThemeDungeonLevel theme;
  theme.dataWaveLevel = {{}, {{wave(3, 2)}}};
  theme.bossDataWaveLevel = {{boss()}};
  // The 3 gives enemies of level 3 * 18 = 54, and the 2 picks the second entry of dataWaveLevel,
  // the only one filled. Step 4 brings the boss instead.
  const DataWave made = LevelSO::GetWaveDungeon(3, 2, theme).waves.at(0);
  EXPECT_EQ(made.mainWave.SpawnEnemy, std::vector(3, Tinpot));
  EXPECT_EQ(made.mainWave.timeSpawn, 2);
  EXPECT_EQ(made.mainWave.stats.at(2).health, health(Tinpot, 54));
  EXPECT_EQ(made.subWave.timeSpawn, 0.5f);
  EXPECT_EQ(made.subWave.stats.at(1).health, health(WaspCart, 54, 0.75f));
  EXPECT_EQ(made.obs.at(0).stats.health, health(Tinpot, 54));

  const DataWaveLevel last = LevelSO::GetWaveDungeon(3, 4, theme);
  ASSERT_EQ(last.waves.size(), 1);
  EXPECT_EQ(last.waves[0].mainWave.SpawnEnemy, std::vector{Boss});
}

TEST_F(WavesTest, TowersRepeatAfterFiveFloorsAndEndWithAnOpponent) {
  DataThemeLevel theme;
  for (int floor = 1; floor <= 5; ++floor) theme.dataWaveLevel.push_back({{wave(floor, 1), boss()}});
  // The theme has five floors with as many main enemies as their number, so level 6 is floor 1
  // again and level 7 floor 2. Enemy levels don't start over: on level 6 the main wave has level
  // 30 and the sub wave 6.
  for (const auto& [level, enemies] : {std::pair(5, 5), std::pair(6, 1), std::pair(7, 2)}) {
    const DataWaveLevel made = LevelSO::GetWaveTowerOfTrials(level, theme);
    EXPECT_EQ(made.waves.at(0).mainWave.numOfEnermy, enemies);
    EXPECT_EQ(made.waves[0].mainWave.stats.at(0).health, health(Tinpot, level * 5));
    EXPECT_EQ(made.waves[0].subWave.stats.at(0).health, health(WaspCart, level, 0.75f));
    EXPECT_EQ(made.waves.at(1).mainWave.SpawnEnemy, std::vector{Boss});
  }
}

TEST_F(WavesTest, TreasureIsHarmlessUntilTheBossAndThenToo) {
  DataWaveLevel set{std::vector(8, wave(6, 0))};
  set.waves.push_back(boss());
  // The eight waves of six are joined into one of 48, and only the boss keeps a wave of its own.
  const DataWaveLevel made = LevelSO::GetWaveSecretTreasure(4, {.dataWaveLevel = {set}});
  ASSERT_EQ(made.waves.size(), 2);
  EXPECT_EQ(made.waves[0].mainWave.numOfEnermy, 48);
  // One product checks both values, for positive whole numbers give 1 only as 1 * 1.
  for (const Stats& stats : made.waves[0].mainWave.stats) EXPECT_EQ(stats.health * stats.damage, 1);
  const Stats& last = made.waves[1].mainWave.stats.at(0);
  EXPECT_EQ(last.damage, 1);
  EXPECT_EQ(last.health, ConfigStats::GetUnitStats({.type = Boss, .level = 24}).health);
}

TEST_F(WavesTest, TheCampaignTakesItsEnemiesInOrder) {
  const std::vector known{Tinpot, WaspCart, Boss};
  GameManager::Instance()->gameMode = GameMode::Campain;
  EXPECT_EQ(LevelSO::GetRandomListIdEnermy(known, 2), (std::vector{Tinpot, WaspCart}));
  // Asking for more than the three known enemies must still fill the list to the wanted length.
  EXPECT_EQ(LevelSO::GetRandomListIdEnermy(known, 9).size(), 9);
}

TEST_F(WavesTest, AModeWithoutThemesSaysSo) {
  expectError("Data them for game mode Survival is not presented!");
  EXPECT_FALSE(LevelSO().GetDataThemeLevel(1, GameMode::Survival));
}

}
