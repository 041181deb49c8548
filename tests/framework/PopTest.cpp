/*
 * Compares one pixel of the screen before and after to show that windows fade while presses act at
 * once, and that a screen which is made but not opened stays unseen.
 */
#include "engine/drawing/Display.h"
#include "framework/ui/UIManager.h"
#include "support/GameTest.h"

namespace {

using PopTest = GameTest;

std::array<std::uint8_t, 3> belowTheMiddle() {
  const engine::Pixels shot = engine::Display::shot();
  const std::uint8_t* const pixel = shot.at(shot.width / 2, shot.height * 3 / 4);
  // The pointer leads into shot, so the colours are copied out before it goes.
  return {pixel[0], pixel[1], pixel[2]};
}

TEST_F(PopTest, AWindowIsSeenComingAndGoingButAPressActsAtOnce) {
  const auto home = belowTheMiddle();
  press("Settings");
  press("Close");
  EXPECT_FALSE(shows("UiSettingMain"));
  // The window counts as closed, yet its fading picture still colours the pixel.
  EXPECT_NE(belowTheMiddle(), home);
  press("Mail");
  press("Close");
  EXPECT_FALSE(shows("UiMail"));
  run(0.2f);
  EXPECT_FALSE(shows("Closing"));
}

// The victory screen is made at the last hit, a while before it opens.
TEST_F(PopTest, AScreenThatIsOnlyMadeIsNotSeen) {
  const auto home = belowTheMiddle();
  UIManager::Instance()->GetUI(UIName::WinCampain);
  EXPECT_FALSE(find("Closing"));
  EXPECT_EQ(belowTheMiddle(), home);
}

}
