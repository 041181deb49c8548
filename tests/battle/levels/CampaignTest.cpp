/*
 * Plays battles of the campaign in the whole game, through its buttons and screens, and checks how
 * they end: victory, defeat, revival, a boss's entrance, the time limit and leaving. Battle starts
 * the game, notes each end that GameManager announces, and offers start, playOn and loseTank as
 * the usual steps. Tests press on through the Driver, while a BattlePlayer or ClumsyPlayer fights.
 * The last tests play the same battle again from one seed, and measure whether levels can be won
 * with a reasonable tank.
 */
#include <gtest/gtest.h>

#include "battle/camera/CameraController.h"
#include "battle/hud/CountDown.h"
#include "battle/hud/UiCampainGameplay.h"
#include "battle/LastWave.h"
#include "battle/levels/LevelCampain1.h"
#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/GameManager.h"
#include "data/tanks/BoosterManager.h"
#include "driver/BattlePlayer.h"
#include "driver/ClumsyPlayer.h"
#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/drawing/Camera.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/ui/UIManager.h"
#include "progression/TutorialManager.h"
#include "support/WatchLog.h"

namespace {

// How a battle ended and the place or reason given for it, such as "complete", "wave_0" or
// "time_out".
struct End {
  LevelPassStatus status;
  std::string where;
  bool operator==(const End&) const = default;
};
using Ends = std::vector<End>;

// A battle of the campaign, in the game as the player has it.
struct Battle {
  explicit Battle(std::uint64_t seed = 1) : driver({.scene = 1, .seed = seed, .preferences = {{"cf_tutorial", 0}}}) {
    // The handler keeps a pointer to this Battle, which therefore must stay where it is. Each
    // announcement is added, so an end that is reported twice shows up in ends.
    GameManager::OnEndGameplay->add([this](GameMode, LevelPassStatus status, int, ELevelDiff,
                                           const std::string& where) { ends.push_back({status, where}); });
  }

  static LevelManager& levels() { return *LevelManager::Instance(); }
  static GameState state() { return GameManager::Instance()->gameState; }
  static BaseCharacter& tank() { return *levels().currentLevel->player; }
  static int gems() { return DataManager::Instance()->GetRes(RES_type::Gem); }
  // Null as long as no boss is in the world, also while he is still being loaded.
  static BaseCharacter* boss() {
    const auto units = engine::World::findAll<BaseCharacter>();
    const auto isBoss = [](const BaseCharacter* unit) { return unit->Data->type.resType == RES_type::Char_Boss; };
    const auto found = std::ranges::find_if(units, isBoss);
    return found == units.end() ? nullptr : *found;
  }

  // Starts a level of the campaign with a tank as strong as a player has it by then.
  void start(int level, int tankLevel = 1) {
    TutorialManager::Instance()->EndTutCampain();
    DataUnit& unit = *DataManager::Instance()->GetCurrentDataUnit();
    unit.level = tankLevel;
    // The evolution has to follow the level, since both are stored in the unit.
    unit.levelEvolution = ConfigStats::ConvertLvToEvolution(tankLevel);
    levels().StartLevel(level, ELevelDiff::Easy);
    // A failed ASSERT leaves only this helper; the test that called it goes on.
    ASSERT_TRUE(driver.runUntil([] { return state() == GameState::PLAYING; }, 2));
  }
  void playOn(float seconds) {
    // Plays until the first end is noted or the seconds are over, so a test has to look into ends
    // to know which it was.
    driver.runUntil([&] { return player.play(), !ends.empty(); }, seconds);
  }
  // Drives into the first wave, and loses the tank there.
  void loseTank() {
    ASSERT_TRUE(driver.runUntil([&] { return player.play(), tank().object().position().x > 65; }, 10));
    tank().SetHealth(0);
    // The battle isn't lost yet: it pauses for the offer of a revival, and ends stays empty.
    EXPECT_EQ(state(), GameState::PAUSE);
    ASSERT_TRUE(driver.runUntil([&] { return driver.shows("Out of steam!"); }, 3));
  }

  // Declared first, so the game is running before the player is made and the handler added, and it
  // is the last to go.
  Driver driver;
  BattlePlayer player;
  Ends ends;
};

class CampaignTest : public testing::Test, protected Battle {};

TEST_F(CampaignTest, ANewPlayerWinsTheFirstLevelAndTheNextOneOpens) {
  // Goes round start, which would end the tutorial: a new player has it in this level.
  levels().StartLevel(1, ELevelDiff::Easy);
  playOn(120);
  EXPECT_EQ(ends, (Ends{{LevelPassStatus::Win, "complete"}}));
  EXPECT_EQ(levels().TotalEnemyKill, levels().TotalEnemy);
  const float x = tank().object().position().x;
  EXPECT_TRUE(driver.runUntil([&] { return driver.shows("Victory!"); }, 3));
  EXPECT_GT(tank().object().position().x, x + 15) << "the winner drives off";
  EXPECT_EQ(DataManager::Instance()->DbCampain->Level, 2);
  driver.run(3);
  // Three seconds of the victory screen must not bring a second end.
  EXPECT_EQ(ends.size(), 1);
}

TEST_F(CampaignTest, ALevelWhoseYardIsMissingEndsOnAPlainRoad) {
  // No such module exists, so the level has to do without the ground it asked for.
  for (std::string& path : levels()._db->pathAllModul) {
    if (path.starts_with("Boss") || path.starts_with("CheckPoint")) path = "Nowhere";
  }
  start(10, 40);
  playOn(170);
  EXPECT_EQ(ends, (Ends{{LevelPassStatus::Win, "complete"}}));
  expectError("lacks ground");
}

// Without a wall, nobody would ever reach a player who drives backward while he fires.
TEST_F(CampaignTest, TheWayBackIsBlockedWhereAWaveBegins) {
  // The tank has to come to a halt between 140 - 45 = 95 and 140 - 15 = 125: enough room to step
  // back, but no endless retreat.
  constexpr float SecondWave = 140, RoomToStepBack = 15, Longest = 45;
  start(13, 60);
  const auto place = [] { return tank().object().position().x; };
  ASSERT_TRUE(driver.runUntil([&] { return player.play(), place() > SecondWave; }, 60));
  // The condition is never true, so the tank drives left for the full eight seconds.
  driver.runUntil([] { return tank().MoveLeft(), false; }, 8);
  EXPECT_LT(place(), SecondWave - RoomToStepBack);
  EXPECT_GT(place(), SecondWave - Longest);
}

TEST_F(CampaignTest, WhoDeclinesTheRevivalHasLost) {
  start(2);
  loseTank();
  driver.run(3.5f);
  driver.press("No");
  EXPECT_EQ(ends, (Ends{{LevelPassStatus::Lose, "wave_0"}}));
  EXPECT_TRUE(driver.runUntil([&] { return driver.shows("Gone cold"); }, 3));
}

TEST_F(CampaignTest, ARewardedAdRevivesTheTankHalfFullAndOnlyOnce) {
  start(2);
  loseTank();
  driver.press("WatchAd");
  driver.run(7);
  driver.press("Close");
  driver.run(1);
  ASSERT_EQ(state(), GameState::PLAYING);
  EXPECT_EQ(tank().CurrentHealth(), tank().stats->health / 2);
  driver.run(2);
  // The one revival is used up, so this time the defeat comes at once, without another offer.
  tank().SetHealth(0);
  EXPECT_EQ(ends, (Ends{{LevelPassStatus::Lose, "wave_0"}}));
}

TEST_F(CampaignTest, GemsReviveTheTankWholeButWithoutItsBoosters) {
  DataManager::Instance()->AddRes({RES_type::Gem, 0}, 100, "test", false);
  BoosterManager::Instance()->AddBoostOneTime({EBoostType::BoostHp});
  start(2);
  // The health without boosters, which is also what the tank gets back after the revival.
  const int health = ConfigStats::GetPlayerStats(*tank().Data, false).health;
  EXPECT_GT(tank().stats->health, health);
  EXPECT_TRUE(driver.shows("Boosters/Booster"));
  loseTank();
  driver.press("Gems");
  driver.run(1);
  EXPECT_EQ(state(), GameState::PLAYING);
  // The revival costs 60 of the 100 gems.
  EXPECT_EQ(gems(), 40);
  EXPECT_EQ(tank().CurrentHealth(), health);
  EXPECT_FALSE(driver.shows("Boosters/Booster"));
}

TEST_F(CampaignTest, NoRevivalIsSoldForABattleThatIsOver) {
  start(1);
  loseTank();
  // The battle is won while the offer is still open, and the offer has to vanish.
  levels().currentLevel->OnEndGame(true, "complete");
  driver.run(1);
  EXPECT_FALSE(driver.shows("Out of steam!"));
  EXPECT_TRUE(driver.runUntil([&] { return driver.shows("Victory!"); }, 3));
}

TEST_F(CampaignTest, ABossThatFallsBeforeItIsIntroducedLeavesThePlayerFree) {
  start(4);
  const auto level = levels().currentLevel.as<LevelCampain1>();
  // Leaves a single wave with a single enemy, the last one of the old last wave, who is the boss.
  level->dbLevel.listWave = {{.listEnemy = {level->dbLevel.listWave.back().listEnemy.back()}}};
  // The point lies behind the tank, so the wave begins without a drive.
  level->dbLevel.listPointSpawn = {{-100, 0}};
  ASSERT_TRUE(driver.runUntil([&] { return boss(); }, 1));
  EXPECT_TRUE(driver.shows("Warning"));
  // He falls during the warning, before his name is shown. Eight seconds later the player must be
  // able to drive again.
  boss()->SetHealth(0);
  driver.run(8);
  const float x = tank().object().position().x;
  driver.hold("MoveRight");
  driver.run(1);
  EXPECT_GT(tank().object().position().x, x + 5);
}

TEST_F(CampaignTest, ABossIsNamedAtAnEntranceInWhichNothingHurtsHimOrTheTank) {
  start(4);
  callLastWave();
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("Warning"); }, 1));
  const auto isHurt = [](BaseCharacter& unit) {
    // This test does harm itself: it deals 10 damage, and the health stays full only while the
    // unit is protected.
    unit.TakeDamage(10, {}, 0, false);
    return unit.CurrentHealth() < unit.stats->health;
  };
  bool isNamed = false;
  // Tries both units in every frame of the entrance. The return of the MoveRight button shows that
  // it is over.
  const auto isOver = [&] {
    isNamed |= driver.shows("Words/Name");
    return isHurt(tank()) || isHurt(*boss()) || driver.shows("MoveRight");
  };
  EXPECT_TRUE(driver.runUntil(isOver, 8));
  EXPECT_TRUE(isNamed);
  EXPECT_FALSE(isHurt(tank()));
  // Within a second of the entrance both can be hurt again.
  EXPECT_TRUE(driver.runUntil([&] { return isHurt(tank()) && isHurt(*boss()); }, 1));
}

TEST_F(CampaignTest, ABossWaitsForATankThatFellWhileHeWasBeingLoaded) {
  DataManager::Instance()->AddRes({RES_type::Gem, 0}, 60, "test", false);
  start(4);
  callLastWave();
  const auto level = levels().currentLevel.as<LevelCampain1>();
  // The boss is counted as active before he is there, and the tank has to fall in just this gap.
  ASSERT_TRUE(driver.runUntil([&] { return level->countEnemyActive > 0; }, 1));
  ASSERT_FALSE(boss());
  tank().SetHealth(0);
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("Gems"); }, 3));
  driver.press("Gems");
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("Words/Name"); }, 5));
  // He is introduced in view of the camera, although the tank was lost and revived in between.
  EXPECT_FALSE(CameraController::IsOutOfScreen(boss()->object().position().x, 0, 0));
  EXPECT_TRUE(driver.runUntil([&] { return driver.shows("MoveRight"); }, 5));
}

// The last one of level 5 sits where a level shot can't reach her. Two of these tanks have no barrel to raise.
TEST(PuppetShow, IsEndedByAnyTankButNotByHoldingFire) {
  struct Visit {
    int tank;
    // Without a value the BattlePlayer fights, and with one the ClumsyPlayer does.
    std::optional<Clumsiness> way;  // otherwise he aims
    LevelPassStatus end = LevelPassStatus::Win;
  };
  constexpr int Kettlebug = 0, Cinderstove = 2, Wringjaw = 9, Creakgate = 13, Frogmortar = 25;
  // The same tank loses if the player only holds fire, but wins once he does as he is told or aims
  // for himself.
  for (const auto& [tank, way, end] : {Visit{Kettlebug, Clumsiness::Holds, LevelPassStatus::Lose},
                                       {Kettlebug, Clumsiness::Told},
                                       {Kettlebug},
                                       {Cinderstove},
                                       {Wringjaw},
                                       {Creakgate},
                                       {Frogmortar}}) {
    Battle battle;
    shortcuts::chooseTank(tank);
    battle.start(5, 11);
    callLastWave();
    // With the other waves skipped, the one enemy left has to be enough for a victory.
    Battle::levels().TotalEnemy = 1;
    Battle::tank().SetHealth(Battle::tank().stats->health / 2);
    // Made in every case, but it plays only if a way is given, so the fallback value has no
    // effect.
    ClumsyPlayer clumsy(way.value_or(Clumsiness::Holds));
    BattlePlayer sensible;
    battle.driver.runUntil([&] { return way ? clumsy.play() : sensible.play(), !battle.ends.empty(); }, 180);
    ASSERT_EQ(battle.ends.size(), 1) << tank;
    EXPECT_EQ(battle.ends.front().status, end) << tank;
    if (end == LevelPassStatus::Lose) {
      // Whoever lost is told what he should have done.
      EXPECT_TRUE(battle.driver.runUntil([&] { return battle.driver.shows("Raise the barrel for the last one."); }, 3));
    }
  }
}

TEST_F(CampaignTest, FromTheFourthLevelOnTimeRunsOut) {
  start(4);
  // The limit lies between 170 and 190 seconds, and before it a player who does nothing keeps his
  // battle.
  driver.run(170);
  EXPECT_TRUE(ends.empty());
  ASSERT_TRUE(driver.runUntil([&] { return !ends.empty(); }, 20));
  EXPECT_EQ(ends, (Ends{{LevelPassStatus::Lose, "time_out"}}));
  driver.run(1);
  EXPECT_TRUE(driver.shows("TIME UP!"));  // or nobody would know why a whole tank has lost
}

TEST_F(CampaignTest, TheClockRunsOnWhileABossEntersAndWhoIsRevivedLateHasTimeToWin) {
  DataManager::Instance()->AddRes({RES_type::Gem, 0}, 100, "test", false);
  start(4);
  const CountDown& clock = *UIManager::Instance()->GetUiActive<UiCampainGameplay>(UIName::GameplayCampain)->countDown;
  driver.run(20);
  callLastWave();
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("Warning"); }, 1));
  const int passed = clock.GetTimeHasPassed();
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("MoveRight"); }, 15));
  // More than a second of the entrance has to count, so the clock doesn't stand still for it.
  EXPECT_GT(clock.GetTimeHasPassed(), passed + 1);

  // Nothing but the clock may end this long wait. SetHealth(0) below still fells the tank.
  tank().IsUndying = true;
  driver.runUntil([&] { return clock.GetTimeHasPassed() > 179; }, 200);  // the last second runs
  tank().SetHealth(0);
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("Out of steam!"); }, 3));
  driver.press("Gems");
  // Set again after the revival, so that the tank can't fall in the time it has gained.
  tank().IsUndying = true;
  // Revived in the last second, the player gets about a minute more: after 55 seconds the battle
  // still runs, and ten seconds later it is over.
  driver.run(55);
  EXPECT_TRUE(ends.empty());
  driver.run(10);
  EXPECT_EQ(ends, (Ends{{LevelPassStatus::Lose, "time_out"}}));
}

TEST_F(CampaignTest, ABattleLeftThroughTheSettingsIsGone) {
  start(2);
  driver.run(3);
  driver.press("Pause");
  driver.run(1);
  EXPECT_EQ(state(), GameState::PAUSE);
  driver.press("Home");
  driver.run(3);
  // Neither won nor lost: leaving has a status of its own.
  EXPECT_EQ(ends, (Ends{{LevelPassStatus::EndOther, "setting_in_game"}}));
  EXPECT_FALSE(levels().currentLevel);
}

TEST_F(CampaignTest, APauseDoesNotBringAFinishedBattleBack) {
  start(2);
  driver.run(1);
  levels().currentLevel->OnEndGame(true, "complete");
  levels().PauseGame();
  // Asks for PLAYING outright, and the state must still remain GAMEOVER.
  levels().ContinueGame(GameState::PLAYING);
  EXPECT_EQ(state(), GameState::GAMEOVER);
  // A late defeat must not be announced after the victory, so ends keeps its one entry.
  levels().currentLevel->OnEndGame(false, "wave_0");
  EXPECT_EQ(ends, (Ends{{LevelPassStatus::Win, "complete"}}));
}

// What is only seen or heard must leave the luck of a battle alone, and nothing of it may outlive its run.
TEST(CampaignLevels, TheSameLuckBringsTheSameBattle) {
  // Returns where the camera was in each frame of twenty seconds. The tank's path moves the
  // camera, so a battle that runs differently shows here.
  const auto views = [](bool sound) {
    Battle battle(3);
    AudioManager::SetSoundEnable(sound);
    battle.start(2, 8);
    std::vector<engine::Vec2> seen;
    const auto& camera = CameraController::Instance()->cameraMain->object();
    // The lambda always yields false, so each run has the same length and the lists can be
    // compared.
    battle.driver.runUntil([&] { return battle.player.play(), seen.push_back(camera.position()), false; }, 20);
    seen.push_back({engine::Random::shared().fraction(0, 1), 0});  // which depends on each draw before
    return seen;
  };
  const auto first = views(true);
  // The second run with the same seed would differ if anything were left over from the first; the
  // third would if sounds drew from the shared random numbers.
  EXPECT_TRUE(views(true) == first);
  EXPECT_TRUE(views(false) == first);
}

// With the tank that an eager player has by then; the odd battle may be lost.
TEST(CampaignLevels, SimpleSenseWinsEachWithinTwoTries) {
  // The tank's level for levels 1 to 12, so level n is found at n - 1.
  constexpr std::array TankLevels{1, 8, 10, 11, 12, 12, 13, 13, 14, 14, 15, 15};
  const auto wins = [](int level, int tankLevel, std::uint64_t seed) {
    Battle battle(seed);
    battle.start(level, tankLevel);
    battle.playOn(250);
    // A battle that is still undecided after 250 seconds counts as not won.
    return !battle.ends.empty() && battle.ends[0].status == LevelPassStatus::Win;
  };
  for (int level = 1; level <= 12; ++level) {
    const int tankLevel = TankLevels.at(static_cast<std::size_t>(level - 1));
    // The second seed is played only if the first one loses.
    EXPECT_TRUE(wins(level, tankLevel, 1) || wins(level, tankLevel, 2)) << level;
  }
  // The counterpart: if a tank of level 1 could win level 25, the victories above would say
  // little.
  EXPECT_FALSE(wins(25, 1, 1)) << "without upgrades";
}

}
