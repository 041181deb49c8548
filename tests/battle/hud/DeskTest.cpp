/*
 * Checks what a player at a desk gets: key names on the pads, a battle that stands still while
 * another window is in front, and a picture area held within a range of shapes.
 */
#include "battle/hud/DisplayTest.h"
#include "engine/drawing/Display.h"
#include "engine/Engine.h"
#include "engine/interface/Touches.h"

namespace {

using DeskTest = DisplayTest;

TEST_F(DeskTest, EachPadShowsItsKey) {
  for (const auto& [pad, key] : {std::pair("MoveRight", "D"), {"BarrelUp", "W"}, {"Shoot", "Space"}, {"Pause", "Esc"}})
    EXPECT_EQ(driver.text(pad), key);
}

TEST_F(DeskTest, BehindAnotherWindowTheBattleWaits) {
  engine::Touches::pressKey("D");
  driver.run(1);
  engine::Engine::setInFront(false);
  const float before = x();
  for (int frame = 0; frame < 120; ++frame) driver.frame();
  EXPECT_EQ(x(), before);
  engine::Engine::setInFront(true);
  driver.run(1);
  EXPECT_GT(x(), before + 15);
}

TEST(DeskWindow, HasBarsBeyondTheShapesThatScreensAreMadeFor) {
  struct Case {
    engine::Vec2 window, corner, size;
  };
  for (const auto& [window, corner, size] : {Case{{1280, 720}, {0, 0}, {1280, 720}},
                                             {{3440, 1440}, {0, 0}, {3440, 1440}},
                                             {{600, 900}, {0, 225}, {600, 450}},
                                             {{2000, 500}, {400, 0}, {1200, 500}}}) {
    // At 600x900 the width is kept and the height becomes 450, with (900 - 450) / 2 = 225 left at
    // each end; at 2000x500 the width becomes 1200, with 400 left at each side.
    EXPECT_EQ(engine::Display::areaIn(window).min, corner);
    EXPECT_EQ(engine::Display::areaIn(window).size(), size);
  }
}

}
