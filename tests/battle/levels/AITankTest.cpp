#include "battle/BattleTest.h"
#include "battle/control/AITank.h"

namespace {

class AITankTest : public BattleTest {
 protected:
  // One of the Tin Army at x 0, with an opponent to its left.
  BaseTank& enemy() {
    BaseTank& tank = spawn({.type = {RES_type::Char_Enemy, 0}, .team = ETeam::Enemy});
    tank.InitController(nullptr);
    return tank;
  }
  BaseTank& opponent(float distance) { return spawn({.type = {RES_type::Char_Player, 0}, .x = -distance}); }
};

TEST_F(AITankTest, ComesNearStandsAndBacksOff) {
  struct Case {
    float distance;
    float drive;
    float maxRangeMove = 35;
  };
  // The last one would back off all the way to its range, had it no room to stand.
  for (const auto& [distance, drive, maxRangeMove] : {Case{60, 1}, Case{26, 0}, Case{14, -1}, Case{14, 0, 12}}) {
    BaseTank& tank = enemy();
    tank.maxRangeMove = maxRangeMove;
    tank.minRangeMove = 20;
    BaseTank& other = opponent(distance);
    frames(2);
    EXPECT_EQ(tank.horizontalMove, drive) << distance;
    tank.object().destroyNow();
    other.object().destroyNow();
  }
}

// One in fifty once stopped where his gun didn't reach, and stood there for good.
TEST_F(AITankTest, StopsOnlyWhereItsGunReaches) {
  for (int i = 0; i < 200; ++i) {
    BaseTank& tank = enemy();
    EXPECT_LE(tank.maxRangeMove, tank.attackRange);
    tank.object().destroyNow();
  }
}

TEST_F(AITankTest, ShrinksBackFromAWreckOnce) {
  BaseTank& tank = enemy();
  opponent(26).IsDeath = true;
  frames(3);
  EXPECT_EQ(tank.horizontalMove, -1);
  frames(60 * 4);
  EXPECT_GE(tank.horizontalMove, 0);
}

TEST_F(AITankTest, AimsAtWhatStandsHigher) {
  BaseTank& tank = enemy();
  const float level = tank.TargetShoot->localPosition().y;
  BaseTank& other = opponent(26);
  other.InitFreezeUnit();
  other.object().setPosition({-26, 14});
  frames(90);
  EXPECT_GT(tank.TargetShoot->localPosition().y, level + 1);
}

}
