/*
 * Starts the game at scene 0 and follows what a player meets before the home screen: splash,
 * language, age. The fixture keeps one data folder, and start() builds a fresh driver on it, so a
 * second start finds what the first one saved. Tests with two starts end the first driver by
 * closing its block before they create the next. Reaching home means that the main screen is there
 * and the splash is gone.
 */
#include <gmock/gmock.h>

#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/Scenes.h"
#include "platform/Reminders.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "support/WatchLog.h"

namespace {

// From the splash on, with a data folder that stays between two starts.
class FirstStartTest : public testing::Test {
 protected:
  std::unique_ptr<Driver> start() const {
    return std::make_unique<Driver>(Driver::Options{.scene = 0, .data = folder.path()});
  }
  // Home is where PLAY is.
  static bool comesHome(Driver& driver, float seconds) {
    // The main screen can already be there underneath the splash, so seeing UiMain alone isn't
    // enough to press something.
    return driver.runUntil([&] { return driver.shows("UiMain") && !driver.shows("Splash"); }, seconds);
  }

  const TemporaryFolder folder;
};

TEST_F(FirstStartTest, ANewPlayerIsAskedOnce) {
  {
    const auto driver = start();
    ASSERT_TRUE(driver->runUntil([&] { return driver->shows("YOUR LANGUAGE"); }, 5));
    driver->pressKey("Return");  // under the splash, which still fades away
    ASSERT_TRUE(driver->runUntil([&] { return !driver->shows("Splash"); }, 5));
    driver->press("Tiếng Việt");
    EXPECT_TRUE(driver->shows("NGÔN NGỮ CỦA BẠN"));
    driver->press("English");
    driver->press("CONTINUE");
    // No age is chosen at first; a single press of Older is enough to reach 19.
    EXPECT_TRUE(driver->shows("---"));
    driver->press("Older");
    EXPECT_TRUE(driver->shows("19"));
    driver->press("CONTINUE");
    EXPECT_TRUE(comesHome(*driver, 1));
  }
  const auto again = start();
  // Nothing is pressed in this second start, so a question asked again would keep him from home
  // until the ten seconds run out.
  EXPECT_TRUE(comesHome(*again, 10));
}

TEST_F(FirstStartTest, HomeCanBePressedOnlyOnceTheSplashIsGone) {
  Driver driver(shortcuts::plainStart());
  shortcuts::waitForPlayer(driver);
  shortcuts::skipTutorial();
  ASSERT_TRUE(driver.runUntil([&] { return driver.shows("UiMain"); }, 5));
  EXPECT_FALSE(driver.tryPress("Tabs/Shop", 0));  // at the lower edge
  EXPECT_TRUE(comesHome(driver, 1));
  EXPECT_TRUE(driver.tryPress("Tabs/Shop"));
}

TEST_F(FirstStartTest, TheRemindersSpeakTheLanguageThatHeChoosesAndArePlannedOnce) {
  struct Plans : engine::Reminders {
    explicit Plans(std::vector<std::string>& lists) : lists(lists) {}
    bool plan(const std::string& list) override { return lists.push_back(list), true; }
    std::vector<std::string>& lists;
  };
  // It stands outside the block because the Plans of both starts hold a reference to it and add to
  // the same list.
  std::vector<std::string> lists;
  {
    const auto driver = start();
    engine::Reminders::use(std::make_unique<Plans>(lists));
    driver->run(15);
    // Fifteen seconds without an answer plan nothing, since the language of the texts isn't
    // settled yet.
    EXPECT_TRUE(lists.empty());
    driver->press("Tiếng Việt");
    driver->press("Continue");
    driver->run(1);
    EXPECT_THAT(lists, testing::ElementsAre(testing::HasSubstr("Giờ uống trà")));
  }
  const auto again = start();
  engine::Reminders::use(std::make_unique<Plans>(lists));
  again->run(15);
  // A second plan would have made the size 2.
  EXPECT_EQ(lists.size(), 1u);
}

TEST_F(FirstStartTest, OneWhoLeftAtTheFirstQuestionIsAskedTheSecond) {
  {
    const auto driver = start();
    // He leaves without pressing anything; that the question was shown is enough for it to count
    // as asked.
    ASSERT_TRUE(driver->runUntil([&] { return driver->shows("YOUR LANGUAGE"); }, 5));
  }
  const auto again = start();
  EXPECT_TRUE(again->runUntil([&] { return again->shows("YOUR AGE"); }, 10));
}

TEST_F(FirstStartTest, TheGameLoadsHoweverShortTheSplashIs) {
  // What a pass writes is meant for the start after it: the second pass begins with 0 seconds of
  // splash, and short1 begins with 1.
  for (const int seconds : {0, 1}) {
    const auto driver = start();
    PrefsBase::setInt("cf_show_langage", 0);
    PrefsBase::setInt("time_splash_scr", seconds);
    PrefsBase::setFloat("mem_tenter_game", 100);  // no longer new
  }
  const auto short1 = start();
  EXPECT_TRUE(comesHome(*short1, 3));
}

TEST_F(FirstStartTest, TheFirstSceneCanBeLoadedAgain) {
  const auto driver = start();
  PrefsBase::setInt("cf_show_langage", 0);
  ASSERT_TRUE(comesHome(*driver, 5));
  // Taken before the scene is loaded again, to prove below that the services live on and aren't
  // built a second time.
  const auto services = SDKManager::Instance();
  engine::Scenes::load(0);
  driver->frame();
  EXPECT_TRUE(driver->shows("Splash"));
  EXPECT_TRUE(comesHome(*driver, 10));
  EXPECT_EQ(SDKManager::Instance(), services);
}

}
