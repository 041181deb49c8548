/*
 * Fires single bullets without a gun and follows them through flight, hit, burst and end. The
 * fixture's fire makes a bullet from its template, takes the shot's data from a shooter, sets the
 * damage and starts it; what the shooter is told is gathered in results. Tests change the returned
 * bullet before the next frame, then let time pass and look at lost health, at the bullet's body
 * and picture, or at how many bullets are left. The ground lies at a height of 0.
 */
#include "battle/bullets/ground/GroundBullet.h"
#include "battle/bullets/SmartMissle2D.h"
#include "engine/drawing/Sprite.h"
#include "ShootingRange.h"
#include "support/Allocations.h"

namespace {

class BulletTest : public ShootingRange {
 protected:
  BaseTank& player = unit(ETeam::Friendly, {0, 5});

  Projectile& fire(std::string_view path, Vec2 from, Vec2 direction, float speed, int damage = 100,
                   ETeam team = ETeam::Friendly) {
    // An enemy's bullet gets a shooter of its own, far off so that it doesn't stand in the line of
    // fire.
    BaseTank& shooter = team == ETeam::Friendly ? player : unit(team, {-100, 50});
    const auto bullet =
        engine::instantiate(engine::Template::load(path), nullptr, {.position = from})->get<Projectile>();
    ProjectileInfor infor = shooter.SetProjectileInfo(false, false);
    // Replaces the shooter's own damage, so a test knows the exact figure.
    infor.damage = damage;
    bullet->Init(direction, speed, shooter.layerTarget, infor, [this](const std::optional<DataCBAttack>& result) {
      // An empty answer is kept as -1, to tell it from a hit that dealt 0.
      results.push_back(result ? result->DamageDeal : -1);
    });
    return *bullet;
  }

  static constexpr int SoilOrder = -10;  // as the pieces of ground have it
  std::vector<int> results;              // that the shooter has heard
};

TEST_F(BulletTest, HitsTheFirstInItsWayOnceAndTellsTheShooter) {
  BaseTank& first = unit(ETeam::Enemy, {10, 5});
  BaseTank& second = unit(ETeam::Enemy, {14, 5});
  // One of the shooter's own side stands in between, and the stone must pass it.
  unit(ETeam::Friendly, {5, 5});
  fire("Bullets/Stone", {2, 5}, {1, 0}, 50);
  seconds(1);
  EXPECT_EQ(lost(first), 100);
  EXPECT_EQ(lost(second), 0);
  EXPECT_EQ(results, std::vector{100});
  seconds(2);
  EXPECT_TRUE(bullets().empty());
}

TEST_F(BulletTest, AnExplosionHurtsMostAtItsRim) {
  struct Case {
    float distance, radius, factor;
  };
  // The factor is the smaller of distance and radius divided by the larger: 1 / 2 = 0.5 inside, 2
  // / 2 = 1 at the rim, 2 / 4 = 0.5 beyond it. A radius of 0 gives 0.
  for (const Case& c : {Case{0, 2, 0}, {1, 2, 0.5f}, {2, 2, 1}, {4, 2, 0.5f}, {1, 0, 0}})
    EXPECT_FLOAT_EQ(Projectile::AreaFactor(c.distance, c.radius), c.factor);
}

TEST_F(BulletTest, AFlightAllocatesNothing) {
  // Too far to be hit in this time, so nothing but flight is measured.
  unit(ETeam::Enemy, {100, 5});
  Projectile& stone = fire("Bullets/Stone", {2, 5}, {1, 0}, 5);
  Projectile& spoon = fire("Bullets/Teaspoon", {2, 20}, {1, 0}, 5);
  frames(30);
  const std::size_t before = allocations();
  frames(30);
  EXPECT_EQ(allocations(), before);
  // At speed 5 a second leads from 2 to about 7. A bullet that stood still would allocate nothing
  // either and prove nothing.
  EXPECT_GT(stone.object().position().x, 5);
  EXPECT_GT(spoon.object().position().x, 5);
}

TEST_F(BulletTest, AHillCoversABulletThatPassesThroughIt) {
  const Projectile& carrot = fire("Bullets/Foes/Carrot", {0, 3}, {0, -1}, 20);
  const auto isCovered = [&] { return carrot.sprBullet->order < SoilOrder; };
  frames(2);
  EXPECT_FALSE(isCovered());
  // At speed 20 it has come from 3 to about -2.7 by now, and its picture has to lie behind the
  // soil.
  frames(15);
  ASSERT_LT(carrot.object().position().y, 0);
  EXPECT_TRUE(isCovered());
}

// The damage to one target once changed that of all that followed.
TEST_F(BulletTest, AnExplosionHurtsEachTargetForItself) {
  BaseTank& hit = unit(ETeam::Enemy, {10, 5});
  BaseTank& near = unit(ETeam::Enemy, {10, 7.5f});
  BaseTank& far = unit(ETeam::Enemy, {10, 1});
  // Armour of 100 halves what the unit takes, which is why its expected loss is divided by 2.
  near.stats->armor = 100;
  Projectile& bullet = fire("Bullets/Stone", {2, 5}, {1, 0}, 30);
  bullet.areaDmg = true;
  bullet.explosionRadius = 6;
  seconds(1);
  // The bullet stays for a while after its burst, so the place can still be read. The distances
  // are taken from there, as it bursts before the middle of its target.
  const Vec2 place = bullet.object().position();
  const auto expected = [&](const BaseTank& unit) {
    return 100 * Projectile::AreaFactor(place.distance(unit.object().position()), 6);
  };
  // Who is hit directly takes the full 100, whatever the distance says.
  EXPECT_EQ(lost(hit), 100);
  EXPECT_NEAR(static_cast<float>(lost(near)), expected(near) / 2, 1);
  EXPECT_NEAR(static_cast<float>(lost(far)), expected(far), 1);
  EXPECT_EQ(bullet.Infor().damage, 100);
}

TEST_F(BulletTest, AnExplosionIsMeasuredToTheWheelThatItReachesAndArmourStillCounts) {
  BaseTank& enemy = unit(ETeam::Enemy, {10, 20});
  enemy.stats->armor = 100;
  engine::Object& wheel = engine::World::create("Wheel", &enemy.object());
  wheel.setPosition({10, 3});
  wheel.setLayer(Const::Layer_WheelEnemies);
  wheel.add<engine::BoxCollider>().setSize({1, 1});
  // The unit itself is 20 away, out of the radius of 5, and only its wheel is in reach. The
  // wheel's distance of 3 gives 100 * 3 / 5 = 60, and armour halves it to 30.
  Projectile& bullet = fire("Bullets/Stone", {10, 0}, {}, 0);
  bullet.areaDmg = true;
  bullet.explosionRadius = 5;
  frames(3);
  EXPECT_NEAR(lost(enemy), 100 * 3 / 5 / 2, 1);
}

TEST_F(BulletTest, AnEnemysShockOrHoppingBombHurtsTheSceneryToo) {
  for (const char* const path : {"Bullets/Shock", "Bullets/Frogmortar/FrogBomb"}) {
    BaseTank& crate = unit(ETeam::Enemy, {30, 13});
    // Scenery is a unit on the layer of the ground, here on the enemy's own side.
    crate.object().setLayer(Const::Layer_Ground);
    Projectile& bullet = fire(path, {30, 10}, {-1, 0}, 0, 100, ETeam::Enemy);
    bullet.explosionRadius = 6;
    if (auto* const shock = dynamic_cast<GroundBullet*>(&bullet)) {
      // Set off by hand, as neither bomb flies here. The crate is 3 away with a radius of 6, so
      // half of 100 is due.
      shock->OnExplosion();
    } else {
      bullet.Explosding(nullptr, true);
    }
    frames(3);
    EXPECT_NEAR(lost(crate), 50, 5) << path;
  }
}

TEST_F(BulletTest, OtherEnemyBulletsNeverHurtTheScenery) {
  BaseTank& crate = unit(ETeam::Enemy, {10, 5});
  crate.object().setLayer(Const::Layer_Ground);
  fire("Bullets/Stone", {15, 5}, {-1, 0}, 50, 100, ETeam::Enemy);
  seconds(0.5f);
  EXPECT_EQ(lost(crate), 0);
  // The same stone from the player hurts the crate, so the crate could be hurt all along.
  fire("Bullets/Stone", {5, 5}, {1, 0}, 50);
  seconds(0.5f);
  EXPECT_EQ(lost(crate), 100);
}

TEST_F(BulletTest, OneThatAbsorbsSwallowsWhatHitsIt) {
  Projectile& shield = fire("Bullets/Stone", {10, 5}, {}, 0, 0, ETeam::Enemy);
  // Both flags, the layer and a box of its own make a bullet that others can hit.
  shield.canTakeDame = shield.canAbsorbDame = true;
  shield.object().setLayer(Const::Layer_ShieldEnemies);
  shield.object().add<engine::BoxCollider>().setSize({2, 2});
  Projectile& shot = fire("Bullets/Stone", {2, 5}, {1, 0}, 30);
  seconds(0.5f);
  // The shot is put out while the shield stays in sight.
  EXPECT_FALSE(shot.sprBullet->switchedOn());
  EXPECT_TRUE(shield.sprBullet->switchedOn());
}

TEST_F(BulletTest, SomeFlyThroughTheGround) {
  // Below the ground, so the bullet has to cross it on its way down.
  BaseTank& enemy = unit(ETeam::Enemy, {10, -5});
  fire("Bullets/Sugar", {10, 5}, {0, -1}, 30);
  seconds(0.6f);
  EXPECT_EQ(lost(enemy), 100);
}

TEST_F(BulletTest, AKnockSendsTheTargetAwayAndDoesNotReachFar) {
  BaseTank& enemy = unit(ETeam::Enemy, {10, 5});
  fire("Bullets/PepperBall", {2, 5}, {1, 0}, 50);
  seconds(0.3f);
  EXPECT_GT(enemy.RbBody->velocity().x, 2);
  Projectile& lost = fire("Bullets/PepperBall", {2, 30}, {1, 0}, 80);
  lost.LifeTime = 5;
  seconds(0.3f);
  // The ball that has hit still counts beside the one in flight.
  EXPECT_EQ(bullets().size(), 2u);
  seconds(0.2f);
  EXPECT_EQ(bullets().size(), 1u);
}

TEST_F(BulletTest, AMissileTurnsToItsTarget) {
  BaseTank& enemy = unit(ETeam::Enemy, {25, 15});
  Projectile& shield = fire("Bullets/Stone", {0, 15}, {}, 0, 0, ETeam::Enemy);  // nearer, but nobody to aim at
  shield.object().setLayer(Const::Layer_ShieldEnemies);
  shield.object().add<engine::BoxCollider>().setSize({2, 2});
  Projectile& spoon = fire("Bullets/Teaspoon", {0, 5}, {1, 0}, 30);
  seconds(0.3f);
  // Steering changes the direction and must keep the speed.
  EXPECT_NEAR(spoon.rbBullet->velocity().length(), 30, 0.5f);
  seconds(1.2f);
  EXPECT_EQ(lost(enemy), 100);
  Projectile& blind = fire("Bullets/Teaspoon", {0, 5}, {1, 0}, 30);
  // With no distances to steer by, the missile has to fly straight on.
  dynamic_cast<SmartMissle2D&>(blind).m_distanceInfluence.clear();
  seconds(0.5f);
  EXPECT_NEAR(blind.rbBullet->velocity().x, 30, 0.1f);
}

TEST_F(BulletTest, AShockRunsAlongTheGroundAndBursts) {
  BaseTank& enemy = unit(ETeam::Enemy, {15, 1.1f});
  fire("Bullets/Shock", {0, 3}, {1, 0}, 35);
  // At 35 it has come about 10 far, still short of the enemy at 15, and has sunk to the ground.
  seconds(0.3f);
  ASSERT_EQ(bullets().size(), 1u);
  EXPECT_NEAR(bullets().front()->object().position().y, 0, 1);
  seconds(0.4f);
  EXPECT_GT(lost(enemy), 30);
}

TEST_F(BulletTest, GravyLeavesPuddlesThatBurn) {
  BaseTank& enemy = unit(ETeam::Enemy, {10, 1.5f});
  // Held in place, or it could be moved out of the puddles and burn for a shorter time.
  enemy.RbBody->setFrozen(engine::Freeze::all());
  fire("Bullets/Gravy", {10, 12}, {0, -1}, 30);
  seconds(0.5f);
  EXPECT_EQ(bullets().size(), 3u);
  // What the hit itself took is set apart, so that only the burning is measured below.
  const int atOnce = lost(enemy);
  seconds(2);
  EXPECT_NEAR(lost(enemy) - atOnce, 2 * 4 * 5, 10);
  seconds(2);
  EXPECT_TRUE(bullets().empty());
}

TEST_F(BulletTest, CornSticksAndPops) {
  Projectile& corn = fire("Bullets/Corn", {5, 5}, {1, 0}, 20);
  seconds(1);
  EXPECT_EQ(corn.rbBullet->kind(), engine::BodyKind::Static);
  // Put where the corn has really come to rest, and only after it has stuck, so the corn can't hit
  // it in flight.
  BaseTank& enemy = unit(ETeam::Enemy, corn.object().position() + Vec2{0, 2.5f});
  seconds(0.8f);
  // Touching does nothing; the corn waits for its time and pops within the next second.
  EXPECT_EQ(lost(enemy), 0);
  seconds(1);
  EXPECT_NEAR(lost(enemy), 50, 3);
}

TEST_F(BulletTest, AThornStingsWhoComesIntoItOnceInARow) {
  BaseTank& enemy = unit(ETeam::Enemy, {10, 1});
  fire("Bullets/Thorn", {10, 0}, {}, 0);
  seconds(0.5f);
  EXPECT_EQ(lost(enemy), 100);
  enemy.object().setPosition({20, 1});
  frames(3);
  enemy.object().setPosition({10, 1});
  frames(3);
  // It was away for three frames only, and coming back so soon must not cost it another 100.
  EXPECT_EQ(lost(enemy), 100);
}

TEST_F(BulletTest, ASawRollsOnTheGround) {
  Projectile& saw = fire("Bullets/Saw", {30, 5}, {-1, 0}, 24, 100, ETeam::Enemy);
  // Down to the ground and into the path of the saw, which at 24 gets from 30 to the player in
  // about 1.25 seconds.
  player.object().setPosition({0, 1.5f});
  seconds(1);
  EXPECT_NEAR(saw.object().position().y, 1.2f, 0.3f);
  EXPECT_LT(saw.rbBullet->velocity().x, -20);
  seconds(0.5f);
  EXPECT_EQ(lost(player), 100);
}

}
