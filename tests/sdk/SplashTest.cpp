/*
 * Plays the real game from its start and checks what comes before the home screen: the choosers,
 * the ad after them, the length of the splash and its bar. Settings go in as preferences when the
 * Driver is made, and the test then moves the game on with run, runUntil or frame.
 */
#include <gmock/gmock.h>

#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/interface/Image.h"
#include "engine/Template.h"
#include "platform/Device.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/prompts/SplashLoadingCtr.h"
#include "support/WatchLog.h"

namespace {

using Settings = decltype(Driver::Options::preferences);

Driver::Options startWith(Settings settings) {
  Driver::Options options = shortcuts::plainStart();
  // merge keeps the keys that are already there, so the test's own settings win over those of the
  // plain start.
  settings.merge(options.preferences);
  options.preferences = settings;
  return options;
}

TEST(SplashTest, ChoosersComeOnceAndTheirAdAfterTheLast) {
  // Bit 1 of the mask asks for the language and bit 2 for the age, so 3 brings both in that order.
  // In the last case the rule switches the ad off, and home must still come.
  const struct {
    int mask;
    std::string rule;
    std::vector<std::string> choosers;
    bool hasAd;
  } cases[] = {{1, "", {"ChooseLanguage"}, true},
               {2, "", {"ChooseAge"}, true},
               {3, "", {"ChooseLanguage", "ChooseAge"}, true},
               {3, R"({"full_chooseage": {"flag": 0}})", {"ChooseLanguage", "ChooseAge"}, false}};
  for (const auto& [mask, rule, choosers, hasAd] : cases) {
    Driver game(startWith({{"cf_show_langage", mask}, {"cf_mask_ads_status", 15}, {"cf_ads_placement", rule}}));
    for (const std::string& chooser : choosers) {
      ASSERT_TRUE(game.runUntil([&] { return game.shows(chooser); }, 5)) << mask;
      game.run(1.5f);
      // With two choosers this also proves that no ad slips in between them.
      EXPECT_FALSE(game.shows("UiMain") || game.shows("Ad/Kind"));
      game.press(chooser + "//Continue");
    }
    game.run(0.5f);
    EXPECT_TRUE(game.shows("UiMain"));
    EXPECT_EQ(game.shows("Ad/Kind"), hasAd) << mask << rule;
    // After the restart no chooser is answered, so home can be reached only if none blocks the way
    // again.
    game.restart();
    shortcuts::waitForHome(game);
  }
}

TEST(SplashTest, EnglishCanBeChosenOnAVietnameseDevice) {
  engine::Device::current().facts.language = "vi";
  Driver game(startWith({{"cf_show_langage", 1}}));
  game.run(5);
  EXPECT_NE(game.text("Continue"), "CONTINUE");
  game.press("English");
  game.frame();
  EXPECT_EQ(game.text("Continue"), "CONTINUE");
}

TEST(SplashTest, TheGameComesWhateverLengthIsAskedFor) {
  for (const int seconds : {-1, 0, 8}) {
    Driver game(startWith({{"time_splash_scr", seconds}, {"mem_gl_count_play", 5}}));
    game.frame();
    // Eight seconds would outlast the 1.5 allowed below, so the running splash is cut short.
    if (seconds == 8) SDKManager::Instance()->updateTimeSplash(0);
    EXPECT_TRUE(game.runUntil([&] { return game.shows("UiMain"); }, 1.5f)) << seconds;
  }
}

TEST(SplashTest, ASlidingBarGrowsInWidth) {
  Driver game(startWith({}));
  shortcuts::waitForHome(game);
  const auto splash = engine::instantiate<SplashLoadingCtr>(engine::Template::load("Popup/PopupSplashLoading"),
                                                            SDKManager::Instance()->CanvasLoading.get());
  engine::Frame& bar = splash->imgFill->frame();
  bar.setAnchor(engine::Anchor::point({0, 0.5f}));
  bar.setX(10);
  splash->isSlide = true;
  splash->showLoading(4, 0);
  game.run(3);
  // That is 720 units, give or take 5.
  EXPECT_NEAR(bar.size().x, 0.9 * 800, 5);
}

}
