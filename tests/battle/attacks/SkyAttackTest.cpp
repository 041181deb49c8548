/*
 * Tests attacks that come down from above: bombs around an enemy and a lob along a curve. The
 * fixture puts a friendly player at 0 into a level and makes that level current. The tests compare
 * the marks drawn on the ground with where the bullets appear and whom they hurt.
 */
#include "battle/attacks/guns/GlobeAutoAttack.h"
#include "battle/attacks/guns/TargetAttack.h"
#include "battle/attacks/guns/TargetTrajectory.h"
#include "battle/levels/LevelBase.h"
#include "engine/drawing/Particles.h"
#include "ShootingRange.h"

namespace {

class SkyAttackTest : public ShootingRange {
 protected:
  // The two members below are already built when this body runs, and the base class has made the
  // LevelManager.
  SkyAttackTest() {
    LevelManager::Instance()->currentLevel = &level;
    level.player = &player;
  }
  // Each is drawn on the ground, however high in the air its target was.
  static std::vector<float> marks() {
    std::vector<float> places;
    for (const engine::Particles* const effect : engine::World::findAll<engine::Particles>()) {
      // Other effects may be in the air at the same time; the name picks out the marks.
      if (effect->object().name != "Drawing") continue;
      places.push_back(effect->object().position().x);
      EXPECT_NEAR(effect->object().position().y, 0, 0.01f);
    }
    return places;
  }

  LevelBase& level = engine::World::create("Level").add<LevelBase>();
  BaseTank& player = unit(ETeam::Friendly, {0, 1.5f});
};

TEST_F(SkyAttackTest, BombsFallOnMarkedSpotsAroundTheNearestEnemy) {
  BaseTank& enemy = unit(ETeam::Enemy, {20, 1.5f});
  // Farther off than the first and beyond the range of 50, so the pattern has to centre on 20.
  unit(ETeam::Enemy, {60, 1.5f});
  auto& bombs = skill<GlobeAutoAttack>(player);
  bombs.totalBullet = 5;
  bombs.shootDelay = 0.4f;
  bombs.rangeAttack = 50;
  bombs.startMiddle = true;
  bombs.WarningPref = engine::Template::load("Effects/LandingMark");
  bind(bombs, player);
  shoot(bombs);
  seconds(1.1f);
  EXPECT_EQ(marks(), (std::vector<float>{30, 25, 20, 15, 10}));
  std::vector<float> places;
  for (int i = 0; i < 240; ++i) {
    frames(1);
    for (const Projectile* const bomb : bullets()) {
      const float x = bomb->object().position().x;
      // Keeps each x when it is first seen, so the list shows the order of falling. The exact
      // comparison works because a bomb keeps its x on the way down.
      if (std::ranges::count(places, x) == 0) places.push_back(x);
    }
  }
  // The middle comes first, then the sides in turn, each pair 5 farther out.
  EXPECT_EQ(places, (std::vector<float>{20, 25, 15, 30, 10}));
  // A fifth of the unit's 100 damage, with five bombs in the salvo.
  EXPECT_EQ(lost(enemy), 20);
}

TEST_F(SkyAttackTest, AThrowLandsWhereItsMarkIs) {
  BaseTank& thrower = unit(ETeam::Enemy, {40, 2});
  auto& lob = skill<TargetAttack>(thrower);
  auto& curve = lob.object().add<TargetTrajectory>();
  engine::Object& bend = engine::World::create("Bend", &lob.object());
  // The thrower is mirrored, so this point lies at 36 and 18: 4 towards the player and 16 above
  // the unit.
  bend.setLocalPosition({4, 16});
  curve.controlPoints = {lob.FirePoint, &bend};
  curve.RandomCalTrajectory = false;
  lob.targetTrajectory = &curve;
  lob.bullet = engine::Template::load("Bullets/Load");
  lob.PrefWarning = engine::Template::load("Effects/LandingMark");
  lob.speedBullet = 30;
  bind(lob, thrower);

  shoot(lob);
  seconds(0.2f);
  EXPECT_EQ(marks(), std::vector<float>{0});
  seconds(2.5f);
  EXPECT_EQ(lost(player), 100);

  shoot(lob);
  seconds(0.2f);
  // The player leaves after the mark has been set. The throw keeps to its mark, so the loss stays
  // at the 100 of the first hit.
  player.object().setPosition({-12, 1.5f});
  seconds(8);
  EXPECT_EQ(lost(player), 100);

  level.player = nullptr;  // it is gone, and nothing is thrown
  shoot(lob);
  seconds(3);
  EXPECT_TRUE(bullets().empty());
}

}
