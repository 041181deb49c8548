/*
 * Checks units that are summoned during a battle, by bosses or by the player's own tank: when they
 * come, what they count for and what they do once the battle is decided. Most tests start a level,
 * let BattlePlayer fight until somebody has been summoned and then make one side fall. The units
 * are found by searching the world for living ones with isSummoned set.
 */
#include "battle/attacks/Battlefield.h"
#include "battle/bullets/Projectile.h"
#include "battle/LastWave.h"
#include "battle/levels/LevelFromFile.h"
#include "driver/BattlePlayer.h"
#include "ModeTest.h"

namespace {

using testing::ElementsAre;

// Whoever is summoned fights on when his summoner has fallen, but the battle doesn't wait for him.
class SummonsTest : public ModeTest {
 protected:
  static std::vector<engine::Ref<BaseCharacter>> summoned() {
    std::vector<engine::Ref<BaseCharacter>> living;
    for (BaseCharacter* const unit : engine::World::findAll<BaseCharacter>())
      if (unit->isSummoned && !unit->IsDeath) living.push_back(unit);
    return living;
  }

  // The tank can't die while the player waits for the first summoned unit, and is made mortal
  // again at the end, because the callers go on to beat it or to read its health.
  void playUntilSomebodyIsSummoned(int level) {
    levels().StartLevel(level, ELevelDiff::Easy);
    waitForTank();
    tank()->IsUndying = true;
    ASSERT_TRUE(runUntil([&] { return player.play(), !summoned().empty(); }, 150));
    tank()->IsUndying = false;
  }

  // Shots fired before the end get time to land first. After that no projectile may appear for a
  // while, and nobody may be added to those who were summoned.
  void expectPeace() {
    const std::size_t many = summoned().size();
    run(8);  // what was in the air has come down
    EXPECT_FALSE(runUntil([] { return !engine::World::findAll<Projectile>().empty(); }, 10));
    EXPECT_LE(summoned().size(), many);
  }

  BattlePlayer player;
};

class BossSummonsTest : public SummonsTest, public testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(LarvaeAndBuzzards, BossSummonsTest, testing::Values(20, 30));

TEST_P(BossSummonsTest, AreNotCountedAsTheBossAndDoNothingOnceHeHasFallen) {
  player.habits.usesSpecial = false;  // or the boss may fall before he has called anybody
  playUntilSomebodyIsSummoned(GetParam());
  int bossWounds = 0;
  // Adds one for each hit that is reported for a boss. The hit on the summoned unit must leave the
  // sum at 0.
  BaseCharacter::OnTakeDame().add(&*tank(),
                                  [&](ETeam, RES_type type, int) { bossWounds += type == RES_type::Char_Boss; });
  summoned().front()->spawnTime = 0;
  hit(*summoned().front(), 1);
  EXPECT_EQ(bossWounds, 0);

  // Only those who weren't summoned are beaten. The win has to come at once, with the others still
  // alive.
  for (const auto& enemy : enemies())
    if (!enemy->isSummoned) hit(*enemy);
  EXPECT_THAT(ends, ElementsAre(LevelPassStatus::Win));
  EXPECT_FALSE(summoned().empty());
  const int health = tank()->CurrentHealth();
  expectPeace();
  EXPECT_EQ(tank()->CurrentHealth(), health);
  EXPECT_TRUE(shows("Victory!"));
}

TEST_P(BossSummonsTest, DoNotComeWhileAReviveIsOffered) {
  playUntilSomebodyIsSummoned(GetParam());
  hit(*tank());
  ASSERT_TRUE(runUntil([&] { return shows("UiSeconChange"); }, 5));
  const std::size_t many = summoned().size();
  run(6);
  EXPECT_TRUE(shows("UiSeconChange"));
  EXPECT_LE(summoned().size(), many);
}

constexpr int Hivewagon = 8;

TEST_F(SummonsTest, ABeeCarStaysWithItsAuntAlsoWhileABossShowsHimself) {
  shortcuts::chooseTank(Hivewagon);
  levels().StartLevel(10, ELevelDiff::Easy);
  waitForTank();
  run(2);
  tank()->SpecialSkill();
  run(8);  // in which nobody comes
  ASSERT_THAT(summoned(), testing::SizeIs(1));
  EXPECT_FALSE(battlefield::isOffScreen(summoned().front()->object().position().x));
  callLastWave();
  // The controls vanish while the boss is shown and return afterwards, which marks the beginning
  // and the end of his entrance.
  ASSERT_TRUE(runUntil([&] { return !shows("Shoot"); }, 1));
  ASSERT_TRUE(runUntil([&] { return shows("Shoot"); }, 15));
  EXPECT_THAT(summoned(), testing::SizeIs(1));
}

TEST_F(SummonsTest, ABeeCarKeepsUpWhenItsAuntHurries) {
  shortcuts::chooseTank(Hivewagon);
  levels().StartLevel(10, ELevelDiff::Easy);
  waitForTank();
  levels().currentLevel.as<LevelFromFile>()->dbLevel.listPointSpawn.clear();  // nobody comes
  run(2);
  tank()->SpecialSkill();
  run(1);
  tank()->SpeedUp(1.5f);
  tank()->MoveRight();
  run(6);
  ASSERT_THAT(summoned(), testing::SizeIs(1));
  EXPECT_FALSE(battlefield::isOffScreen(summoned().front()->object().position().x));
}

TEST_F(SummonsTest, ABeeCarKeepsTheStrengthThatItsAuntHadWhenItSetOut) {
  shortcuts::chooseTank(Hivewagon);
  playUntilSomebodyIsSummoned(12);
  // With a tank damage of 100 the car has 300. Doubling the tank's to 200 afterwards must leave
  // the car at 300, so it may not share or follow the tank's stats.
  const int damage = 3 * tank()->stats->damage;
  EXPECT_EQ(summoned().front()->stats->damage, damage);
  tank()->stats->damage *= 2;
  frame();
  EXPECT_EQ(summoned().front()->stats->damage, damage);
}

TEST_F(SummonsTest, ABeeCarDoesNotWinWhatItsAuntHasLost) {
  shortcuts::chooseTank(Hivewagon);
  playUntilSomebodyIsSummoned(12);
  ASSERT_TRUE(dieUntil("Gone cold"));
  EXPECT_FALSE(summoned().empty());
  expectPeace();
  EXPECT_THAT(ends, ElementsAre(LevelPassStatus::Lose));
}

}
