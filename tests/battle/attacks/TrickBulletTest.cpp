/*
 * Fires single bullets of various tanks at rows of enemies and compares what each enemy has lost.
 * make() places a bullet from its template, and fire() starts it with the shooter's own targets
 * and damage. row() sets up the enemies, and losses() lists their wounds in that same order,
 * whatever the order of the hits. Losses add up over a test unless health is set back.
 */
#include <nlohmann/json.hpp>

#include "battle/bullets/ground/GroundJumpBullet.h"
#include "battle/bullets/ground/Mine.h"
#include "battle/bullets/JumpNormalBullet.h"
#include "battle/bullets/RandomBullet.h"
#include "ShootingRange.h"

namespace {

// The bullets of the tanks that do more than fly and hit.
class TrickBulletTest : public ShootingRange {
 protected:
  BaseTank& player = unit(ETeam::Friendly, {0, 3});

  template <class Bullet = Projectile>
  static Bullet& make(const std::string& name, Vec2 place) {
    return *engine::instantiate<Bullet>(engine::Template::load("Bullets/" + name), nullptr, {.position = place});
  }
  static void fire(Projectile& bullet, BaseTank& shooter, float speed, Vec2 direction = {1, 0}) {
    bullet.Init(direction, speed, shooter.layerTarget, shooter.SetProjectileInfo(false, false), nullptr);
  }
  void row(std::initializer_list<float> places, float height = 3) {
    for (const float x : places) enemies.push_back(&unit(ETeam::Enemy, {x, height}));
  }
  std::vector<int> losses() const {
    std::vector<int> all;
    for (const BaseTank* const enemy : enemies) all.push_back(lost(*enemy));
    return all;
  }

  // losses() looks into each of these, so an enemy that is destroyed has to be taken out here as
  // well.
  std::vector<BaseTank*> enemies;
};

TEST_F(TrickBulletTest, SomeGoThroughEveryoneAndHitEachOnce) {
  row({10, 16, 22});
  int each = 0;
  for (const char* const name : {"Longwick/Ray", "Gramophant/Note", "Creakgate/Grate"}) {
    fire(make(name, {3, 2}), player, 30);
    seconds(5);
    // The expected loss grows by 100 with each bullet, to 300 after the third, so a second hit by
    // the same bullet would show.
    EXPECT_EQ(losses(), std::vector(3, each += 100)) << name;
    EXPECT_TRUE(bullets().empty()) << name;
  }

  // One that hits by its trigger, and keeps its pace on a slope.
  const auto sled = engine::Template::fromJson(engine::Json::parse(R"({ "components": {
      "Body": { "gravityScale": 0 }, "BoxCollider": { "size": [2, 4], "trigger": true },
      "TriggerProjectile": { "rbBullet": ".", "LifeTime": 1.5, "isAutoMove": false } } })"),
                                               "test");
  fire(*engine::instantiate<Projectile>(sled, nullptr, {.position = Vec2{3, 2}}), player, 30);
  seconds(5);
  EXPECT_EQ(losses(), std::vector(3, each + 100));
  EXPECT_TRUE(bullets().empty());
}

TEST_F(TrickBulletTest, ASparkLeapsNearestFirstAndWeakerEachTime) {
  row({14, 10, 30, 20});
  fire(make("Tubthunder/Spark", {3, 3}), player, 60);
  seconds(3);
  // By distance the hits are 100 at 10, 75 at 14 and 50 at 20. After three the spark is spent, and
  // the enemy at 30 stays whole.
  EXPECT_EQ(losses(), (std::vector{75, 100, 0, 50}));
}

TEST_F(TrickBulletTest, AChainEndsAtWhoHasGoneMeanwhile) {
  row({10, 20, 30});
  fire(make("Tubthunder/Lightning", {3, 3}), player, 60);
  // At speed 60 the 7 units to the first enemy take less than 0.12 seconds, so it has been hit
  // when the second vanishes.
  seconds(0.15f);
  enemies[1]->object().destroy();
  enemies.erase(enemies.begin() + 1);
  seconds(1.5f);
  EXPECT_EQ(losses(), (std::vector{100, 0}));
  EXPECT_TRUE(bullets().empty());
}

TEST_F(TrickBulletTest, ABoomerangHitsGoingAndComingAndIsCaught) {
  row({15}, 2);
  int hits = 0;
  BaseCharacter::OnTakeDame().add([&hits](auto...) { ++hits; });
  fire(make("MagpieWheel/Hook", {3, 4}), player, 40);
  seconds(2.5f);
  // 100 on the way out and 60 on the way back, counted as two separate hits.
  EXPECT_EQ(losses(), std::vector{100 + 60});
  EXPECT_EQ(hits, 2);
  EXPECT_TRUE(bullets().empty());
}

TEST_F(TrickBulletTest, ASwarmBeeFindsWhomItWasNotAimedAt) {
  row({25}, 14);
  // Fired level at height 5 while the enemy stands at 14, so it has to turn to hit.
  fire(make("Hivewagon/Gnat", {3, 5}), player, 30);
  seconds(2);
  EXPECT_EQ(losses(), std::vector{100});
}

TEST_F(TrickBulletTest, AWaitingBeeTakesAimBeforeItDives) {
  fire(make("Hivewagon/Niece", {0, 8}), player, 30);
  // The bee has to outlast 5 seconds without an enemy. Once one appears, 1.9 seconds still bring
  // no hit, because it aims first.
  seconds(5);
  row({20});
  seconds(1.9f);
  EXPECT_EQ(losses(), std::vector{0});
  seconds(3);
  EXPECT_EQ(losses(), std::vector{100});
  EXPECT_TRUE(bullets().empty());
}

TEST_F(TrickBulletTest, AHoppingBombIsStrongestAtItsMiddle) {
  row({20, 44, 68.9f}, 0);  // the blast reaches the last one, but not its middle
  for (BaseTank* const enemy : enemies) enemy->InitFreezeUnit();
  auto& frog = make<GroundJumpBullet>("Frogmortar/FrogBomb", {0, 0});
  frog.JumpDistance = 20;
  frog.JumpP = {3, 2, 1};
  fire(frog, player, 40);
  seconds(2);
  // Counted in hops of 20 the bomb lands at 20, 40 and 60, so the enemies stand 0, 4 and 8.9 from
  // a blast and lose 90, 50 and nothing.
  EXPECT_EQ(losses(), (std::vector{90, 50, 0}));
  EXPECT_TRUE(bullets().empty());
}

TEST_F(TrickBulletTest, ABudLaysOneMineThatWaitsForAnEnemy) {
  // Two grounds in the same place let the bud touch both at once, which must still give one mine.
  for (int i = 0; i < 2; ++i) {
    engine::Object& joint = engine::World::create("Ground");
    joint.tag = "Ground";
    joint.setLayer(Const::Layer_Ground);
    joint.add<engine::GroundCollider>().setPoints({{-50, 0}, {50, 0}});
  }
  fire(make("Frogmortar/Bud", {10, 3}), player, 1);
  seconds(5);
  EXPECT_EQ(bullets().size(), 1u);
  row({14}, 2);
  seconds(1);
  EXPECT_GT(losses()[0], 50);
}

TEST_F(TrickBulletTest, AMineThatNobodyThrewWaitsForAnEnemyToo) {
  // Without fire() the mine never gets a shooter or targets through Init().
  const Mine& mine = make<Mine>("Frogmortar/LilyPad", {0, 2});
  seconds(1);
  EXPECT_FALSE(mine.IsTriggered());
  row({2});
  seconds(0.1f);
  EXPECT_TRUE(mine.IsTriggered());
}

TEST_F(TrickBulletTest, AWallSwallowsTheOtherSidesBulletsOnEitherSide) {
  row({30});
  // Each side builds once. The wall stops the shooter's bullet and lets the builder's through, so
  // the shooter alone loses 100.
  for (const auto& [builder, shooter] : {std::pair{&player, enemies[0]}, {enemies[0], &player}}) {
    const auto side = static_cast<float>(shooter->DicMove);
    fire(make("Creakgate/Wall", {15, 0}), *builder, 0);
    seconds(1);
    fire(make("Hushwolf/SilverSpoon", shooter->object().position()), *shooter, 60, {side, 0});
    fire(make("Hushwolf/SilverSpoon", builder->object().position()), *builder, 60, {-side, 0});
    seconds(7);
    EXPECT_EQ(lost(*builder), 0);
    EXPECT_EQ(lost(*shooter), 100);
    // The shooter is the builder of the next round, where a loss of 0 is expected.
    shooter->SetHealth(1000);
  }
}

TEST_F(TrickBulletTest, ACrateOpensIntoWhatItsChancesSay) {
  std::map<std::string, int> inside;
  for (int i = 0; i < 200; ++i) {
    // High up, so that what comes out is still in the air to be counted after half a second.
    auto& crate = make<RandomBullet>("Tumblecart/Crate", {0, 100});
    crate.dropPercent = {0.2f, 0, 0.5f};
    fire(crate, player, 1);
  }
  seconds(0.5f);
  for (const Projectile* const bullet : bullets()) ++inside[bullet->object().name];
  // Of 200 crates, 0.2 gives 40 and 0.5 gives 100 on average. The margins are a little over three
  // standard deviations, which are about 5.7 and 7.1, so a failure by chance is rare.
  EXPECT_NEAR(inside["Hogshead"], 40, 18);
  EXPECT_EQ(inside["Bomb"], 0);
  EXPECT_NEAR(inside["Fireworks"], 100, 22);
}

}
