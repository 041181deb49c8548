/*
 * Checks the battle's camera: following a target, shaking, showing a boss, telling what is off the
 * screen and moving under fingers. The controller sits on an outer object with the Camera as its
 * child, so following shows in place() and shaking in the child's local position.
 * SetTargetFollow() starts a follow, IntroBoss() takes the view over and calls back when done, and
 * ResetDefault() cuts that short.
 */
#include <gmock/gmock.h>

#include <nlohmann/json.hpp>

#include "battle/camera/CameraController.h"
#include "data/GameManager.h"
#include "driver/Driver.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Touches.h"
#include "engine/Template.h"

namespace {

using engine::Vec2;

class CameraTest : public testing::Test {
 protected:
  CameraTest() {
    engine::World::create("Game").add<GameManager>();
    game().gameState = GameState::PLAYING;
    view = engine::instantiate<CameraController>(engine::Template::fromJson(engine::Json::parse(R"({
        "name": "View", "components": { "CameraController": { "cameraMain": "Camera", "offsetDefault": [18, 8] } },
        "children": [{ "name": "Camera", "components": { "Camera": { "size": 20 } } }] })"),
                                                                            "view"));
    driver.frame();
    tank = &engine::World::create("Tank");
    tank->setPosition({100, 2});
  }
  static GameManager& game() { return *GameManager::Instance(); }
  Vec2 place() const { return view->object().position(); }
  float size() const { return view->cameraMain->size; }

  Driver driver;
  engine::Ref<CameraController> view;
  engine::Ref<engine::Object> tank;
};

TEST_F(CameraTest, FollowsAndShakesAboutItsPlace) {
  view->SetTargetFollow(tank, 25, {4, 0});
  driver.run(2);
  EXPECT_NEAR(place().x, 104, 0.01f);
  EXPECT_EQ(size(), 25);
  // A size of -1 and an empty offset stand for the defaults: 100 + 18 = 118, 2 + 8 = 10 and a size
  // of 20.
  view->SetTargetFollow(tank, -1, {});
  driver.run(2);
  EXPECT_NEAR(place().x, 118, 0.01f);
  EXPECT_NEAR(place().y, 10, 0.01f);
  EXPECT_EQ(size(), 20);

  view->ShakeCamera(0.5f, 1, 10, 90, true, true);
  driver.run(0.3f);
  const engine::Object& camera = view->cameraMain->object();
  EXPECT_NE(camera.localPosition(), Vec2());
  // Starts while the first shake still runs. After 0.65 seconds its own 0.5 are over, and the
  // camera must be back at exactly zero, with nothing kept from the first.
  view->ShakeCamera(0.5f, 1, 10, 90, true, true);
  driver.run(0.65f);
  EXPECT_EQ(camera.localPosition(), Vec2());

  tank->destroy();
  driver.run(1);
  // With its target gone the view stays where it was.
  EXPECT_NEAR(place().x, 118, 0.01f);
}

TEST_F(CameraTest, ShowsABossAndComesBack) {
  view->SetTargetFollow(tank, -1, {});
  driver.run(1);
  const engine::Ref<engine::Object> boss = &engine::World::create("Boss");
  boss->setPosition({200, 5});
  bool isBack = false;
  view->IntroBoss(boss, 15, 2, 3, [&] {
    isBack = true;
    view->SetTargetFollow(tank, -1, {});
  });
  driver.run(4);
  EXPECT_NEAR(place().x, 200, 0.5f);
  EXPECT_NEAR(size(), 15, 0.01f);
  EXPECT_EQ(game().subState, SubState::INTROBOSS);
  // The three stages make 8.25 seconds, so the callback is still to come at 8.1 and has run by
  // 8.4.
  driver.run(4.1f);  // 2.5 on the way, 3.75 there, 2 back
  EXPECT_FALSE(isBack);
  driver.run(0.3f);
  EXPECT_TRUE(isBack);
  EXPECT_EQ(game().subState, SubState::NONE);
  EXPECT_NEAR(place().x, 118, 0.5f);
  EXPECT_NEAR(size(), 20, 0.01f);

  // The battle is left meanwhile.
  isBack = false;
  view->IntroBoss(boss, 15, 2, 3, [&isBack] { isBack = true; });
  driver.run(7);
  // Cut off on the way back, which begins at 6.25 seconds. The callback must not run afterwards,
  // as the battle has been left.
  view->ResetDefault();
  driver.run(5);
  EXPECT_FALSE(isBack);
  EXPECT_EQ(size(), 20);
  EXPECT_FALSE(view->IsIntro());
}

TEST_F(CameraTest, KnowsWhatIsOnTheScreen) {
  // Half the width of the view: a half height of 20 in a 1280 by 720 shape gives about 35.6. With
  // a margin of 1, 0.9 beyond that is still in and 1.1 is out.
  const float right = 20 * 1280.0f / 720;
  EXPECT_FALSE(CameraController::IsOutOfScreen(right + 0.9f, -1, 1));
  EXPECT_TRUE(CameraController::IsOutOfScreen(right + 1.1f, -1, 1));
  EXPECT_TRUE(CameraController::IsOutOfScreen(-right - 1.1f, -1, 1));
  EXPECT_TRUE(CameraController::IsOutOfScreenLeft(-right - 1.1f, -1));
  EXPECT_FALSE(CameraController::IsOutOfScreenLeft(right + 50, -1));
  // A whole width of 35.6 is a half width of 17.8, which takes a size of 10.
  EXPECT_NEAR(view->ConvertOrthoSize(right), 10, 0.01f);
  game().gameMode = GameMode::Commander;
  EXPECT_FALSE(CameraController::IsOutOfScreen(1000, -1, 1));
}

TEST_F(CameraTest, FingersPushAndPinchTheTournament) {
  view->SetCustomCameraMover();
  engine::Touches::press(1, {900, 300});
  driver.frame();
  engine::Touches::move(1, {100, 300});
  driver.run(2);
  EXPECT_NEAR(place().x, 60, 0.1f);  // 800 pixels would take it to 120

  engine::Touches::press(2, {1200, 300});
  driver.frame();
  // The first finger rests at 100, so the two close from 1100 pixels apart to 100. That would
  // widen the view many times over, but it stops at 40.
  engine::Touches::move(1, {600, 300});
  engine::Touches::move(2, {700, 300});
  driver.frame();
  EXPECT_EQ(size(), 40);
  // Spread to 1170 pixels apart, the fingers bring the view back in to about 20.
  engine::Touches::move(1, {100, 300});
  engine::Touches::move(2, {1270, 300});
  driver.frame();
  EXPECT_NEAR(size(), 20, 2);
}

}
