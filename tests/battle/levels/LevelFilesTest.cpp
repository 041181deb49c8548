/*
 * Checks the level records against the pieces, lands and characters they refer to, without running
 * a battle. One test makes sure that each level's indices, waves and enemy positions fit together.
 * The other goes through the levels in rising order to learn where a unit is first met, and which
 * units may stand in which group of a wave.
 */
#include "battle/ground/Module.h"
#include "battle/levels/DB_Level.h"
#include "battle/levels/LevelSO.h"
#include "data/PlayerTest.h"

namespace {

class LevelFilesTest : public PlayerTest {};

// Written by hand or by the kitchen: whoever comes exists, has ground under him, and is set off in time.
TEST_F(LevelFilesTest, EveryLevelCanBePlayed) {
  const auto places = engine::Content::record<DB_LevelSO>("DataLevel/Places");
  // Kept in the order of pathAllModul, because the modules of a level are indices into that list.
  std::vector<float> lengths;
  for (const std::string& path : places->pathAllModul) {
    const auto module = engine::Template::load("Level/Modul/" + path)->get<Module>();
    module->Initialized();
    lengths.push_back(module->topRight.x - module->topLeft.x);
  }

  for (int number = 0; number <= 304; ++number) {
    // Levels 1 to 12 lie in their own folder: 12 gives Start/level_12, while 0 and 13 give level_0
    // and level_13.
    const std::string file = (number > 0 && number <= 12 ? "Start/level_" : "level_") + std::to_string(number);
    const auto level = DB_Level::Load("DataLevel/Default/InGame/" + file);
    ASSERT_TRUE(level) << file;
    // Point i belongs to wave i. The loop below reads both lists with one index, so unequal
    // lengths must stop the test here.
    ASSERT_EQ(level->listPointSpawn.size(), level->listWave.size()) << file;
    // The cast turns a negative id into a huge number, so this one comparison catches both ends of
    // the range.
    ASSERT_LT(static_cast<std::size_t>(level->themeId), places->pathBackground.size()) << file;

    // Two pieces of 60 and 80 would put the end at 35 + 60 + 80 = 175. An index beyond the list
    // makes at() throw.
    float end = 35;  // of the last piece, before its barrier
    for (const int module : level->moduls) end += lengths.at(static_cast<std::size_t>(module));
    for (std::size_t i = 0; i < level->listWave.size(); ++i) {
      const DB_Wave& wave = level->listWave[i];
      EXPECT_FALSE(wave.listEnemy.empty()) << file;
      for (const auto* const group : {&wave.listEnemy, &wave.listSubEnemy, &wave.listObs}) {
        for (const DB_EnemyWave& enemy : *group) {
          EXPECT_GT(enemy.pos.x, level->listPointSpawn[i].x + 55) << file << ": it would appear on the screen";
          EXPECT_LT(enemy.pos.x, end) << file;
          EXPECT_TRUE(hub().LoadCharacter({.type = enemy.type})) << file;
        }
      }
    }
  }
}

TEST_F(LevelFilesTest, EachUnitIsFirstMetInItsLevelAndOnlyTanksCountForTheWin) {
  // From the id of a unit to the number of the level where it is first met.
  const std::map<int, int> planned{{5, 13}, {6, 14},  {22, 15}, {25, 15}, {13, 16}, {7, 17},  {20, 18}, {8, 19},
                                   {9, 21}, {21, 22}, {10, 25}, {24, 27}, {14, 28}, {11, 33}, {15, 36}, {17, 51}};
  const std::set<int> planes{8, 11, 25}, standing{6, 20, 21, 22, 24};
  constexpr int Mine = 8;  // the land with a roof

  std::map<int, int> met;
  for (int number = 13; number <= 304; ++number) {
    const auto level = DB_Level::Load("DataLevel/Default/InGame/level_" + std::to_string(number));
    for (const DB_Wave& wave : level->listWave) {
      for (const auto* const group : {&wave.listEnemy, &wave.listSubEnemy, &wave.listObs}) {
        for (const DB_EnemyWave& enemy : *group) {
          const int id = enemy.type.id;
          // emplace keeps an entry that is already there, and the levels come in rising order, so
          // the first meeting stays. A planned unit that never comes is missing from met and fails
          // the comparison at the end.
          if (planned.contains(id)) met.emplace(id, number);
          EXPECT_FALSE(planes.contains(id) && (group == &wave.listEnemy || level->themeId == Mine)) << number;
          EXPECT_FALSE(standing.contains(id) && group != &wave.listObs) << number;
        }
      }
    }
  }
  EXPECT_EQ(met, planned);
}

}
