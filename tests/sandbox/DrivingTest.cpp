/*
 * Drives the sandbox tank over grounds built from a few points and measures its speed, height and
 * lean frame by frame. Each test lays the ground first, because creating the tank also lets it
 * drop and settle. After that the tank only gets a direction, and the physics do the rest.
 */
#include "engine/Layers.h"
#include "engine/physics/GroundCollider.h"
#include "engine/Template.h"
#include "sandbox/SandboxDriver.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

// Height gained per unit of length on a slope of 30 degrees, the lean that the climbing tank is
// expected to show.
const float Rise = std::tan(30 * DegreesToRadians);

class DrivingTest : public EngineTest {
 protected:
  static void ground(std::vector<Vec2> points) {
    Object& ground = World::create("Ground");
    ground.setLayer(Layers::named("Ground"));
    ground.add<GroundCollider>().setPoints(std::move(points));
  }
  // Under the gravity of a battle. Facing -1 it is mirrored, as units of the other side are.
  static SandboxDriver& tank(float facing = 1) {
    const Ref<Object> tank = instantiate(Template::load("Sandbox/Tank"), nullptr, {.position = Vec2{0, 2.2f}});
    tank->setLocalScale({facing, 1});
    tank->get<Body>()->setGravityScale(5 * tank->get<Body>()->gravityScale());
    // It starts slightly above its resting height, about 2 over the ground, and gets these frames
    // to come to rest before anything is measured.
    frames(60);
    return *tank->get<SandboxDriver>();
  }
  static Vec2 velocity(const SandboxDriver& driver) { return driver.object().get<Body>()->velocity(); }
  static float lean(const SandboxDriver& driver) { return wrap180(driver.object().rotation()); }
};

TEST_F(DrivingTest, ReachesItsTopSpeedOnTheFlatAndStops) {
  ground({{-100, 0}, {200, 0}});
  SandboxDriver& driver = tank();
  EXPECT_NEAR(driver.object().position().y, 2, 0.1f);
  driver.drive(1);
  frames(30);
  EXPECT_GT(velocity(driver).x, 7);   // eager
  EXPECT_LT(velocity(driver).x, 13);  // but heavy
  frames(60);
  // Checked in every frame, so a speed that swings around 20 fails even if its average is right.
  for (int i = 0; i < 120; ++i) {
    frames(1);
    EXPECT_NEAR(velocity(driver).x, 20, 0.3f);
  }
  EXPECT_NEAR(lean(driver), 0, 2);
  driver.drive(0);
  frames(60);
  EXPECT_NEAR(velocity(driver).x, 0, 0.3f);
}

TEST_F(DrivingTest, ParksOnASteepSlopeAndClimbsIt) {
  ground({{-200, -200 * Rise}, {200, 200 * Rise}});
  SandboxDriver& driver = tank();
  const float parked = driver.object().position().x;
  frames(120);
  EXPECT_NEAR(driver.object().position().x, parked, 0.3f);
  driver.drive(1);
  frames(180);
  EXPECT_GT(velocity(driver).length(), 12);
  EXPECT_GT(driver.object().position().y, 5);
  EXPECT_NEAR(lean(driver), 30, 8);
}

TEST_F(DrivingTest, LandsFromAJumpOnItsWheels) {
  // Off a cliff, and off a ramp that throws it up first.
  for (const std::vector<Vec2>& points : {std::vector<Vec2>{{-100, 0}, {30, 0}, {31, -12}, {300, -12}},
                                          std::vector<Vec2>{{-100, 0}, {30, 0}, {45, 6}, {46, -6}, {300, -6}}}) {
    ground(points);
    SandboxDriver& driver = tank();
    driver.drive(1);
    for (int i = 0; i < 300; ++i) {
      frames(1);
      EXPECT_LT(std::abs(lean(driver)), 40);
    }
    EXPECT_NEAR(driver.object().position().y, points.back().y + 2, 0.2f);
    EXPECT_NEAR(lean(driver), 0, 5);
    EXPECT_NEAR(velocity(driver).x, 20, 0.3f);
    // Clears the ground and the tank for the next course. The loop runs over a copy because
    // destroying a root changes the list of roots.
    for (Object* root : std::vector(World::roots())) root->destroyNow();
  }
}

TEST_F(DrivingTest, DrivesTheSameWhenMirrored) {
  std::vector<Vec2> hills;
  // The cosine is the same for i and -i, so both directions meet the same hills, which the
  // comparison needs.
  for (int i = -100; i <= 100; ++i) hills.push_back({i * 2.0f, 2 - 2 * std::cos(i * 0.35f)});
  ground(hills);
  SandboxDriver& right = tank();
  right.drive(1);
  std::vector<Vec2> way;
  for (int i = 0; i < 300; ++i) {
    frames(1);
    way.push_back(right.object().position());
  }
  // Gone before the second tank appears at the same place, so that the two cannot collide.
  right.object().destroyNow();
  SandboxDriver& left = tank(-1);
  left.drive(-1);
  for (const Vec2 place : way) {
    frames(1);
    EXPECT_NEAR(left.object().position().distance({-place.x, place.y}), 0, 0.5f);
  }
  // Two tanks that never moved would match as well, so the distance is checked too.
  EXPECT_LT(left.object().position().x, -70);
}

}
}
