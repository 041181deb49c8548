/*
 * Plays the start of the game and the return to it against a simulated ad plugin, and looks at
 * which ad is on the screen and whether time stands still. Each start builds a fresh Driver, sets
 * how the plugin behaves and only then loads the first scene, because the splash already asks for
 * ads. From there the tests load ads late, leave the game, buy or touch, and read the ad's kind
 * and Time::scale(), which is 0 while an ad is up.
 */
#include <gmock/gmock.h>

#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/Engine.h"
#include "engine/interface/Touches.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "platform/local/LocalAds.h"
#include "platform/Utilities.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/SDKManager.h"
#include "sdk/store/InappHelper.h"
#include "support/WatchLog.h"

namespace {

using engine::LocalAds;
using engine::Time;
using testing::ElementsAre;

// The ads that greet a player at the start of the game, and when he comes back to it.
class OpeningAdsTest : public testing::Test {
 protected:
  using Settings = decltype(Driver::Options::preferences);
  using Conduct = LocalAds::Conduct;

  // A new player each time, up to home.
  void start(Settings settings, Conduct loads = Conduct::Works, Conduct shows = Conduct::Works) {
    Driver::Options options = shortcuts::plainStart();
    // merge leaves a key alone that is already there, so a test's cf_mask_ads_status of 4 wins
    // over the 15 given here. In the same way the next line lets the values of plainStart win over
    // both.
    settings.merge(Settings{{"cf_mask_ads_status", 15}, {"cf_open_ad_showat", 1}, {"cf_fullNtIsIc", 0}});
    options.preferences.merge(settings);
    options.scene = -1;  // until the plugin knows how to behave
    // The old game must be gone before the new one is built; the assignment alone would make the
    // second while the first still lives.
    game.reset();
    game = std::make_unique<Driver>(options);
    plugin().loads = loads;
    plugin().shows = shows;
    engine::Scenes::load(0);
    ASSERT_TRUE(game->runUntil([&] { return game->shows("UiMain"); }, 5));
    game->run(1);
  }
  // The ad may still come after the splash, at whose end none was loaded.
  void startWithoutAd(int type, int seconds = 15) {
    // Every load fails during the splash, and loading works again only at the end. Whatever ad
    // appears later is therefore one that the test has loaded itself.
    start({{"cf_open_ad_show_firstopen", 2}, {"cf_open_ad_type", type}, {"cf_open_ad_wait_first", seconds}},
          Conduct::Fails);
    ASSERT_EQ(ad(), "");
    plugin().loads = Conduct::Works;
  }

  // The cast holds only while the running game uses the local plugin for its ads.
  static LocalAds& plugin() { return static_cast<LocalAds&>(engine::Ads::current()); }
  static void loadInterstitial() { AdsHelper::Instance()->loadFull4ThisTurn(PLFullSplash, true, 1, 0, false); }
  // An empty text means that no ad is on the screen.
  std::string ad() const { return game->shows("Ad/Kind") ? game->text("Ad/Kind") : ""; }
  void closeAd() {
    game->press("Ad/Close");
    game->run(0.5f);
  }
  // The frame before the return lets the game live through its absence; the half second after it
  // gives an ad time to open.
  void leaveFor(int seconds) {
    engine::Engine::setInFront(false);
    game->sleep(seconds * 1000);
    game->frame();
    engine::Engine::setInFront(true);
    game->run(0.5f);
  }

  std::unique_ptr<Driver> game;
};

TEST_F(OpeningAdsTest, ThePolicyDecidesWhatComesAtTheEndOfTheSplash) {
  // Each row changes one or two settings against those of start(), and an empty name stands for no
  // ad at all.
  const struct {
    Settings settings;
    std::string ad;
  } cases[] = {{{}, "NativeFull"},
               {{{"cf_open_newlogic", 1}, {"cf_open_ad_type", 1}}, "Full"},  // of the low floor
               {{{"cf_open_newlogic", 0}}, "OpenAd"},
               {{{"cf_mask_ads_status", 4}}, "OpenAd"},
               {{{"cf_open_newlogic", -1}}, ""},
               {{{"cf_open_ad_showat", 0}}, ""},
               {{{"cf_show_first_open", 2}}, ""},
               {{{"key_mem_rm_ads", 1}}, ""}};
  for (const auto& [settings, expected] : cases) {
    SCOPED_TRACE(testing::PrintToString(settings));
    start(settings);
    EXPECT_EQ(ad(), expected);
    EXPECT_EQ(Time::scale(), expected.empty() ? 1 : 0);
    if (!expected.empty()) closeAd();
    EXPECT_EQ(Time::scale(), 1);
    // A closed ad must not be followed by another, and where none was expected none may come late.
    EXPECT_FALSE(game->runUntil([&] { return !ad().empty(); }, 2));
  }
}

TEST_F(OpeningAdsTest, ALateInterstitialIsAnnouncedForASecondAndLeavesAPausedGamePaused) {
  startWithoutAd(1);
  std::vector<bool> pauses;
  SDKManager::Instance()->CBPauseGame.add([&](bool paused) { pauses.push_back(paused); });
  // The game is already paused before the ad comes, so afterwards the scale has to go back to 0
  // and not to 1.
  Time::setScale(0);
  loadInterstitial();
  ASSERT_TRUE(game->runUntil([&] { return game->shows("An ad is coming"); }, 1));
  // After 0.9 seconds there is only the announcement; after 1.2 in all, the ad has taken its
  // place.
  game->run(0.9f);
  EXPECT_EQ(ad(), "");
  game->run(0.3f);
  EXPECT_EQ(ad(), "NativeFull");
  EXPECT_FALSE(game->shows("PleaseWait"));
  closeAd();
  EXPECT_THAT(pauses, ElementsAre(true, false));
  EXPECT_EQ(Time::scale(), 0);
}

TEST_F(OpeningAdsTest, AnAppOpenAdIsWaitedForTwelveSecondsAndNothingComesWhenTheTimeIsUp) {
  startWithoutAd(2);
  // With type 2 a loaded interstitial is held back in favour of an app open ad: nothing for 8
  // seconds, then it comes within the next 2.5. With type 0 below, a loaded app open ad comes
  // within a second.
  loadInterstitial();
  EXPECT_FALSE(game->runUntil([&] { return !ad().empty(); }, 8));
  EXPECT_TRUE(game->runUntil([&] { return ad() == "NativeFull"; }, 2.5f));

  startWithoutAd(0);
  GameHelper::loadAppOpenAd();
  EXPECT_TRUE(game->runUntil([&] { return ad() == "OpenAd"; }, 1));

  // The wait is cut from 15 seconds to 4 here, and the ad that is loaded late stays away.
  startWithoutAd(0, 4);
  game->run(2);
  GameHelper::loadAppOpenAd();
  EXPECT_FALSE(game->runUntil([&] { return !ad().empty(); }, 2));
}

TEST_F(OpeningAdsTest, APurchaseThatRemovesAdsEndsTheAnnouncementAndTheFreeze) {
  startWithoutAd(1);
  loadInterstitial();
  ASSERT_TRUE(game->runUntil([&] { return game->shows("PleaseWait"); }, 1));
  EXPECT_EQ(Time::scale(), 0);
  const auto& products = InappHelper::Instance()->listCurr.listWithSku;
  // The product is found by what it grants and not by its name, so the list must hold one whose
  // removeads is 2.
  const auto removal = std::ranges::find_if(products, [](const auto& it) { return it.second->rcv.removeads == 2; });
  InappHelper::Instance()->handlePurchaseSuc({.sku = removal->first});
  EXPECT_FALSE(game->shows("PleaseWait"));
  // Longer than the second of the announcement, so an ad that was merely delayed would be seen.
  game->run(1.2f);
  EXPECT_EQ(ad(), "");
  EXPECT_EQ(Time::scale(), 1);
}

TEST_F(OpeningAdsTest, ATouchFreesAGameWhoseAdNeverEnds) {
  // The ad opens and then never reports anything, so nothing but the player can end the freeze.
  start({{"cf_open_newlogic", 0}}, Conduct::Works, Conduct::Silent);
  const auto touch = [&] {
    engine::Touches::press(0, {640, 700});
    game->frame();
    engine::Touches::release(0);
    game->frame();
  };
  // A touch this early changes nothing. Four seconds later time still stands, and the same touch
  // sets it going again.
  touch();
  game->run(4);
  EXPECT_EQ(Time::scale(), 0);
  touch();
  EXPECT_EQ(Time::scale(), 1);
}

TEST_F(OpeningAdsTest, TheManagerHearsOfTheWholeLifeOfTheDevicesOwnAd) {
  start({{"cf_open_ad_type", 0}, {"cf_open_newlogic", -1}});
  leaveFor(100);
  // The click and the payment are reported by hand in the plugin's name; loading, showing and
  // closing come from the ad itself.
  engine::Utilities::heard("onOpenAdClick", "");
  engine::Utilities::heard("onOpenAdPaid", "admob;local/open;5000;USD");
  closeAd();
  for (const std::string hook : {"Load", "LoadResult", "ShowStart", "ClickAd", "Impresstion", "ShowEnd"}) {
    EXPECT_THAT(writtenLines(), testing::Contains(testing::ContainsRegex("onAd" + hook + " pl=.*id=local/open")));
  }
}

TEST_F(OpeningAdsTest, ComingBackBringsOneOnlyAfterARealAbsence) {
  for (const auto& [type, expected] : {std::pair(0, "OpenAd"), std::pair(3, "Full")}) {
    start({{"cf_open_ad_type", type}, {"cf_open_newlogic", -1}, {"cf_open_ad_deltime", 100}});
    // Nineteen seconds are too short an absence for an ad.
    leaveFor(19);
    EXPECT_EQ(ad(), "");
    // The click is noted before he leaves, so even the sixty seconds that follow do not count as
    // an absence.
    SDKManager::Instance()->onClickAd();
    leaveFor(60);
    EXPECT_EQ(ad(), "") << "he only followed an ad's link";

    // Two absences, 21 and 100 seconds, lie between the ads of the two rounds. Together they
    // exceed the cf_open_ad_deltime of 100, while the 21 alone do not.
    for (int round = 0; round < 2; ++round) {
      leaveFor(100);
      EXPECT_EQ(ad(), expected);
      EXPECT_EQ(Time::scale(), 0);
      closeAd();
      EXPECT_EQ(Time::scale(), 1);
      leaveFor(21);
      EXPECT_EQ(ad(), "") << "the last one was too recent";
    }
  }
}

}
