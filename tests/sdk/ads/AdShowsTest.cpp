/*
 * Shows interstitials and rewarded ads against a scripted plugin and checks what the caller hears,
 * which requests are refused and what is left behind. The plugin's loads, shows and viewer members
 * set how it behaves, and time moves only as the tests advance it. The usual path is start() with
 * settings, a load, a frame or more for its answer, a show, and more time for the end. Some tests
 * go through GameManager, where the game hears just the outcome; others call ads() and hear every
 * state.
 */
#include <random>

#include "data/GameManager.h"
#include "engine/Engine.h"
#include "engine/Time.h"
#include "framework/ScriptedCarrier.h"
#include "sdk/ads/AdsTest.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"

namespace {

using namespace testing;

class AdShowsTest : public AdsTest {
 protected:
  // Returns showGift()'s own answer: 0 when the request is accepted, a negative number when it is
  // refused.
  int gift() { return ads().showGift("test", 1, {.isAllowShow2 = true}, hear()); }
  // What the game hears, after what it is told at once.
  int askAsTheGame() {
    // Lets the remains of an earlier ad pass before heard is emptied, so that they aren't taken
    // for the new request's answer.
    run(0.3f);
    heard.clear();
    return GameManager::ShowGift(3, "test", hear());
  }
  // The plugin's method that showed it, or "-".
  std::string full(const FullOptions& options, const std::string& placement = "win", int level = 5) {
    driver->frame();
    // Discards the plugin calls made so far; otherwise an earlier show would be counted as this
    // one's.
    asked("");
    // Loads for both values of typeImg, so that the policy decides what is shown, not which ad
    // happens to be there.
    for (const int typeImg : {0, 3}) ads().loadFull4ThisTurn(placement, true, level, typeImg, false);
    run(0.1f);
    const bool isShown = ads().showFull(placement, level, options, hear());
    run(0.4f);
    const Texts shows = asked("show");
    // The returned value must agree with what the plugin was really asked to do.
    EXPECT_EQ(isShown, !shows.empty());
    // Only the first show counts, even if a second ad followed it; the name ends at the first
    // space.
    return shows.empty() ? "-" : shows[0].substr(0, shows[0].find(' '));
  }
};

TEST_F(AdShowsTest, ARewardIsForThoseWhoWait) {
  start();
  for (const auto& [viewer, answer] : {std::pair{Viewer::Patient, AD_REWARD_OK}, {Viewer::Hasty, AD_REWARD_FAIL}}) {
    plugin->viewer = viewer;
    EXPECT_EQ(askAsTheGame(), 0);
    EXPECT_THAT(heard, IsEmpty());
    // The outcome reaches the game a frame after the request, not within the call.
    driver->frame();
    EXPECT_THAT(heard, ElementsAre(answer));
  }

  // With this viewer an ad stays open until the test closes it: after one second that earns
  // nothing, after forty it earns the reward.
  plugin->viewer = Viewer::Player;
  EXPECT_EQ(askAsTheGame(), 0);
  run(1);
  // A request while an ad is open is refused with -3 and leaves the first caller's answer
  // untouched.
  EXPECT_EQ(GameManager::ShowGift(3, "another at once", {}), -3);
  driver->press("Ad/Close");
  EXPECT_THAT(heard, ElementsAre(AD_REWARD_FAIL));
  run(2);
  EXPECT_EQ(askAsTheGame(), 0);
  run(40);
  EXPECT_THAT(heard, IsEmpty());
  driver->press("Ad/Close");
  EXPECT_THAT(heard, ElementsAre(AD_REWARD_OK));
  EXPECT_FALSE(driver->shows("Ad"));

  run(2);
  plugin->hasRewarded = false;
  EXPECT_EQ(askAsTheGame(), -2);
  AdsHelper::setRemoveAds(2);
  // With ads removed the reward is granted within the call, although the plugin still has no ad to
  // offer.
  EXPECT_EQ(askAsTheGame(), 0);
  EXPECT_THAT(heard, ElementsAre(AD_REWARD_OK));
}

TEST_F(AdShowsTest, WhatFollowsAnInterstitialWaitsForItsEnd) {
  start({{"cf_full2TypeShow", 0}}, [] { ads().isFullLoadStart = false; });
  bool isOver = false;
  EXPECT_FALSE(GameManager::ShowFull("test", 5, [&isOver] { isOver = true; })) << "none is loaded yet";
  // The callback also runs when no ad is shown, or a game waiting for it would never go on. The
  // flag is reset for the second request.
  EXPECT_TRUE(std::exchange(isOver, false));
  driver->frame();
  EXPECT_TRUE(GameManager::ShowFull("test", 5, [&isOver] { isOver = true; }));
  EXPECT_FALSE(isOver);
  driver->frame();
  EXPECT_TRUE(isOver);
}

TEST_F(AdShowsTest, RewardedAdsHaveTheirGates) {
  // With 5000 ms between rewarded ads, the request after 3 seconds gets -1 and the one after 6
  // passes. With two a day, the third gets -1. With ads removed the answer is still 0.
  const struct {
    Settings settings;
    std::vector<int> answers;  // to a request every three seconds
  } cases[]{{{}, {0, 0, 0}},
            {{{"cf_giftDeltatime", 5000}}, {0, -1, 0}},
            {{{"cf_giftTotalOfday", 2}}, {0, 0, -1}},
            {{{"cf_mask_ads_status", 11}}, {-4}},
            {{{"key_mem_rm_ads", 1}}, {0}},
            {{{"cf_step_gift", "cir:8,9#re:"}}, {0, 0, 0}}};
  for (const auto& [settings, answers] : cases) {
    start(settings);
    for (const int answer : answers) {
      heard.clear();
      EXPECT_EQ(gift(), answer) << PrintToString(settings);
      run(3);
      // For a refused request the number is the whole answer; no state follows. Accepted ones
      // report the full sequence, even where ads are removed and none is shown.
      EXPECT_EQ(heard, (answer == 0 ? States{AD_SHOW, AD_REWARD_OK, AD_CLOSE} : States{})) << PrintToString(settings);
    }
  }
}

TEST_F(AdShowsTest, ARewardedAdIsLoadedAtAQuietMoment) {
  start({}, [] {}, 8);
  plugin->viewer = Viewer::Player;
  EXPECT_FALSE(ads().isGift4Show("test", true));
  run(0.5f);
  EXPECT_EQ(gift(), 0);
  run(1);
  driver->press("Ad/Close");
  run(1.7f);
  // At 1.7 seconds after the close no new ad is ready yet; at 2.2 one is.
  EXPECT_FALSE(ads().isGift4Show("test", true));
  run(0.5f);
  EXPECT_TRUE(ads().isGift4Show("test", true));
}

TEST_F(AdShowsTest, InterstitialsHaveTheirGates) {
  // The options switch on one gate each, the count of requests or the time between ads. A request
  // with neither passes both, which lets the other limits be tried a second apart.
  const FullOptions counted{.ischecknumover = true}, timed{.isCheckDeltaTime = true};
  const std::string Full = "showFull", Native = "showNativeFull";
  // In the second case requests come 35 seconds apart. At 70 the 60 seconds for an image are over,
  // so a native ad is shown; at 105 that one is too recent. At 140 the interstitial returns, its
  // 120 seconds counted from the first one and not from the native ad. "1,5,3" lets every third
  // request through on levels 1 to 5. With a cf_full_deltalose of 3, four losses are refused and
  // six pass.
  const struct {
    Settings settings;
    FullOptions options;
    int secondsBetween;
    Texts shown;
    std::string placement = "win";
  } cases[]{
      {{}, timed, 20, {Full, "-", Full}},
      {{{"cf_fullDeltatime", 120000}, {"cf_fullImgDeltatime", 60000}}, timed, 35, {Full, "-", Native, "-", Full}},
      {{{"cf_fulldefaultnumover", 2}}, counted, 1, {Full, "-", Full}},
      {{{"cf_fullNumover", "1,5,3"}}, counted, 1, {Full, "-", "-", Full}},
      {{{"cf_full_dayactive", "1,1,0,1000000"}}, counted, 1, {"-"}},
      {{{"cf_full_dayactive", "1,1,100000,0"}}, timed, 1, {"-"}},
      {{{"cf_fullTotalOfday", 1}}, {}, 1, {Full, "-"}},
      {{{"cf_fullLevelStart", 6}}, {}, 1, {"-"}},
      {{{"cf_fullSessionStart", 2}}, {}, 1, {"-"}},
      {{{"cf_fullSessionStart", 2}}, timed, 3, {Full, "-", Full}, "resume"},
      {{{"cf_fullTimeStart", 60}}, {}, 1, {"-"}},
      {{{"cf_full_deltalose", 3}}, {.countLose = 4}, 1, {"-"}},
      {{{"cf_full_deltalose", 3}}, {.countLose = 6}, 1, {Full}},
      {{}, {.typeShowOnPlaying = 1}, 1, {"-"}},
      {{{"cf_fullShowPlaying", 1}}, {.typeShowOnPlaying = 2, .isCheckDeltaTime = true}, 1, {Full, Full}},
      {{{"cf_ads_placement", R"({"full_win": {"flag": 0}})"}}, {}, 1, {"-"}},
      {{{"cf_ads_placement", R"({"full_win": {}})"}}, {}, 1, {Native}},
      {{{"cf_step_full", "cir:0,20"}}, {}, 1, {Full, Native, Full}},
      {{{"cf_fullsteplevel", "5;9;cir:20"}}, {}, 1, {Native}},
      {{{"cf_fullrw", "2,1,5,0,0,0"}}, {}, 1, {"showFullRwInter", Full}},
      {{{"cf_mask_ads_status", 13}}, {}, 1, {"-"}},
      {{{"key_mem_rm_ads", 1}}, {}, 1, {"-"}},
  };
  for (const auto& [settings, options, secondsBetween, expected, placement] : cases) {
    start(settings);
    Texts shown;
    while (shown.size() < expected.size()) {
      shown.push_back(full(options, placement));
      driver->sleep(secondsBetween * 1000);
    }
    EXPECT_EQ(shown, expected) << PrintToString(settings);
  }
}

TEST_F(AdShowsTest, TheCallerHearsOnlyTheEndOfTheLastAd) {
  // Where a second ad follows, the caller hears AD_CLOSE2 in place of AD_CLOSE, since the first
  // close is not yet the end. Types 1 and 6 add one after an interstitial and types 3 and 5 after
  // a rewarded ad; with 2 and 4 the tested show ends alone.
  const struct {
    int type;
    bool isGift;
    States states;
  } cases[]{{1, false, {AD_SHOW, AD_SHOW2, AD_CLOSE2}},
            {6, false, {AD_SHOW, AD_SHOW2, AD_CLOSE2}},
            {2, false, {AD_SHOW, AD_CLOSE}},
            {3, true, {AD_SHOW, AD_REWARD_OK, AD_SHOW2, AD_CLOSE2}},
            {5, true, {AD_SHOW, AD_REWARD_OK, AD_SHOW2, AD_CLOSE2}},
            {4, true, {AD_SHOW, AD_REWARD_OK, AD_CLOSE}}};
  for (const auto& [type, isGift, states] : cases) {
    start({{"cf_full2TypeShow", type}, {"cf_full2Sessiontime", 0}});
    ads().levelCurr4Full = 5;
    // The second ad has to be loaded before the first is shown, and the frame below lets its
    // answer arrive.
    ads().loadFull2("win", 5);
    driver->frame();
    // The casts give both branches one type, as gift() returns a number and full() a string.
    isGift ? void(gift()) : void(full({.isAllowShow2 = true}));
    run(2);
    EXPECT_EQ(heard, states) << type;
    // An uneven count, a leftover waiting screen or a blocked app open ad would hold up whatever
    // comes next.
    EXPECT_EQ(ads().count4AdShowing, 0);
    EXPECT_FALSE(driver->shows("WaitAd"));
    EXPECT_TRUE(GameHelper::Instance().isAlowShowAppOpenAd);
  }
}

TEST_F(AdShowsTest, ATurnTriesEveryIdOfEveryNetworkAndAnswersOnce) {
  // The order in which a turn asks when nothing loads: first the network numbered 8, then each id
  // of the placement. The configured foreign/id is not among them, and numbers 3 and 10 lead to no
  // request.
  const Texts all{"loadFull target/full", "loadFull full_default local/a", "loadFull full_default local/full",
                  "loadFull full_default local/full-low"};
  // In the second case two ids fail and each failure is reported twice. The turn must still move
  // on by one id per failure, so it makes three tries and skips none.
  const struct {
    Conduct conduct;
    std::set<std::string> failing;
    std::ptrdiff_t tries;
    AD_State answer;
  } cases[]{{Conduct::Works, {}, 1, AD_LOAD_OK},
            {Conduct::AnswersTwice, {"target/full", "local/a"}, 3, AD_LOAD_OK},
            {Conduct::Fails, {}, 4, AD_LOAD_FAIL},
            {Conduct::Silent, {}, 4, AD_LOAD_FAIL}};
  for (const auto& [conduct, failing, tries, answer] : cases) {
    start({{"cf_step_full", "cir:8,3,0#re:10"}, {"cf_placement_full", "full_default,0,foreign/id;local/a"}});
    plugin->loads = conduct;
    plugin->failingIds = failing;
    ads().loadFull4ThisTurn("win", false, 5, 0, false, hear());
    // A silent id is given up only after a wait, and four of them in a row have to fit into the
    // 260 seconds.
    run(conduct == Conduct::Silent ? 260 : 15);
    EXPECT_EQ(asked("loadFull "), Texts(all.begin(), all.begin() + tries));
    EXPECT_THAT(heard, ElementsAre(answer));
  }
}

TEST_F(AdShowsTest, ATurnKeepsToTheOrderOfItsLevel) {
  // Level 5 lies in the range 5 to 9, whose ring of 8 and 0 replaces the general one. After both
  // have failed the turn ends, without going on to the general order.
  start({{"cf_step_full", "cir:8"}, {"cf_fullsteplevel", "5;9;cir:8,0"}});
  plugin->loads = Conduct::Fails;
  ads().loadFull4ThisTurn("win", false, 5, 0, false);
  run(5);
  EXPECT_THAT(asked("loadFull "), ElementsAre("loadFull target/full", StartsWith("loadFull full_default")));
}

TEST_F(AdShowsTest, NoConductOfThePluginPaysTwiceOrBlocksTheNextAd) {
  const std::pair<Conduct, States> cases[]{{Conduct::AnswersTwice, {AD_SHOW, AD_REWARD_OK, AD_CLOSE}},
                                           {Conduct::Fails, {AD_SHOW_FAIL}},
                                           {Conduct::Silent, {AD_SHOW_MISS_CB, AD_SHOW_FAIL}}};
  // Every conduct is accepted with 0 at first; failure or silence shows only in the states.
  // Silence is reported as AD_SHOW_MISS_CB before the show is given up, which 31 seconds cover.
  for (const auto& [conduct, states] : cases) {
    start();
    plugin->shows = conduct;
    EXPECT_EQ(gift(), 0);
    run(31);
    EXPECT_EQ(std::exchange(heard, {}), states);

    // A reward reported after its ad has ended must not be credited to the next one, whose hasty
    // viewer has to hear AD_REWARD_FAIL.
    plugin->inject("onRewarded", {5, std::string("gift_default"), std::string("local/gift"), std::string("late")});
    driver->frame();
    plugin->shows = Conduct::Works;
    plugin->viewer = Viewer::Hasty;
    heard.clear();
    EXPECT_EQ(gift(), 0);
    run(1);
    EXPECT_THAT(heard, ElementsAre(AD_SHOW, AD_REWARD_FAIL, AD_CLOSE));
  }
}

TEST_F(AdShowsTest, ReportsInAnyOrderPayOnceAndOnlyWhatWasEarned) {
  const Texts reports{"onLoaded", "onLoadFail", "onShowed", "onRewarded", "onDismissed", "onShowFail", "onClick"};
  const auto report = [this](const std::string& callback) {
    engine::Ads::Values values{5, std::string("gift_default"), std::string("local/gift"), std::string("network")};
    // A failed show is reported with one value more than the other callbacks.
    if (callback == "onShowFail") values.emplace_back(std::string("error"));
    plugin->inject(callback, values);
  };
  start();
  plugin->shows = Conduct::Silent;
  // The fixed seed, and the remainder instead of a library distribution, give the same sequence on
  // every platform, so a failing round can be repeated.
  std::mt19937 luck(1);
  for (int round = 0; round < 100; ++round) {
    // An assertion that ends the test, because later rounds mean nothing once a request has been
    // refused.
    ASSERT_EQ(askAsTheGame(), 0);
    Texts made;
    for (int count = 0; count < 5; ++count) made.push_back(reports[luck() % reports.size()]);
    // Ensures that each round has an end, which also means the search below finds something to
    // dereference.
    made.push_back("onDismissed");
    for (const std::string& callback : made) {
      report(callback);
      // Lets some reports arrive half a second apart and others together, with no frame between
      // them.
      if (luck() % 2) run(0.5f);
    }
    run(3);
    // The first end decides, and only rewards before it count. onRewarded, onDismissed, onShowFail
    // earns the reward; onRewarded, onShowFail, onDismissed does not.
    const auto end = std::ranges::find_first_of(made, Texts{"onDismissed", "onShowFail"});
    const bool isEarned = *end == "onDismissed" && std::count(made.begin(), end, "onRewarded") > 0;
    EXPECT_THAT(heard, ElementsAre(isEarned ? AD_REWARD_OK : AD_REWARD_FAIL)) << PrintToString(made);
    EXPECT_EQ(ads().count4AdShowing, 0);
  }
}

TEST_F(AdShowsTest, ARewardOutlastsWhatBecomesOfTheSecondAd) {
  for (const Conduct conduct : {Conduct::Works, Conduct::Fails, Conduct::Silent}) {
    start({{"cf_full2TypeShow", 2}, {"cf_full2Sessiontime", 0}});
    plugin->viewer = Viewer::Player;
    EXPECT_EQ(askAsTheGame(), 0);
    // Applies only to a show that begins in the next two seconds. The first ad is already open,
    // and the plugin works again before the long wait.
    plugin->shows = conduct;
    run(2);
    plugin->shows = Conduct::Works;
    run(50);
    driver->press("Ad/Close");
    // Only a second ad that really appeared has a close button of its own to press.
    if (conduct == Conduct::Works) driver->press("Ad/Close");
    run(45);
    EXPECT_THAT(heard, ElementsAre(AD_REWARD_OK));
    EXPECT_EQ(ads().count4AdShowing, 0);
    EXPECT_FALSE(driver->shows("Ad") || driver->shows("WaitAd"));
  }
}

TEST_F(AdShowsTest, TheLateEndOfAnAdReachesItsOwnCaller) {
  start({{"cf_step_gift", "cir:8,0"}});
  plugin->viewer = Viewer::Player;
  EXPECT_EQ(askAsTheGame(), 0);
  // After this long another request is accepted although the first ad is still open; one second
  // in, it would be refused.
  run(31);
  States next;
  EXPECT_EQ(GameManager::ShowGift(3, "next", [&next](AD_State state) { next.push_back(state); }), 0);
  run(2.1f);  // so long the player is held for an ad that doesn't come
  driver->press("Ad/Close");
  driver->press("Ad/Close");
  // The first ad was open for more than half a minute and the second for about two seconds, so
  // mixing up the callers would swap the two answers.
  EXPECT_THAT(heard, ElementsAre(AD_REWARD_OK));
  EXPECT_THAT(next, ElementsAre(AD_REWARD_FAIL));
}

TEST_F(AdShowsTest, ALateFailureOfOneIdDoesNotCountForTheNext) {
  start({{"cf_placement_fullrwrw", "full_default,-1,local/a"}, {"cf_deltime_load_admob2id", 0}});
  plugin->loads = Conduct::Silent;
  ads().adsAdmobMy->loadFullRwRw("x");
  // Only the first report concerns the id being loaded. The other three name local/a again while
  // local/rewarded-1 is being waited for, and must not push the loading past it.
  for (int report = 0; report < 4; ++report) {
    plugin->inject("onLoadFail", {12, std::string("full_default"), std::string("local/a"), std::string("no fill")});
    run(1.1f);
  }
  EXPECT_THAT(asked("loadFullRwRw").back(), EndsWith("local/rewarded-1"));
}

TEST_F(AdShowsTest, AdMobsBestRewardedAdComesFirstAndHoldsTheNextInterstitialBack) {
  start({{"cf_step_gift", "cir:8"}, {"cf_placement_gift", "gift_test,0,local/high"}, {"cf_full_deltatfugift", 60000}});
  ads().statusLogicIron() = 1;
  ads().loadGift4ThisTurn("test", 1);
  driver->frame();
  gift();
  run(1);
  EXPECT_TRUE(logged("show_ads_reward_0_high"));
  // The hold lasts 60 seconds. With the second already run, the looks come at about 56 seconds,
  // when only an image is allowed, and at about 61, when an interstitial is.
  for (const auto [seconds, verdict] : {std::pair{55, AdsHelper::Verdict::ShowImage}, {5, AdsHelper::Verdict::Show}}) {
    driver->sleep(seconds * 1000);
    driver->frame();
    EXPECT_EQ(ads().checkShowFull("full_win", false, 5, true), verdict);
  }
}

TEST_F(AdShowsTest, ADeviceWithTestAdsHasItsOwnOrderAndNoSecondAd) {
  // A session time of 0 would permit a second ad, so its absence below is due to isQcThu.
  start({{"cf_full2Sessiontime", 0}});
  ads().isQcThu = true;
  EXPECT_EQ(full({.isAllowShow2 = true}), "showNativeFull");
  EXPECT_THAT(heard, ElementsAre(AD_SHOW, AD_CLOSE));
}

TEST_F(AdShowsTest, TheForecastOfAnInterstitialCountsNoRequest) {
  start({{"cf_fulldefaultnumover", 2}, {"cf_fullDeltatime", 0}});
  const FullOptions counted{.ischecknumover = true};
  full(counted);
  run(3);
  // Every second request is shown and the next one is refused. If looking counted as a request,
  // one of the two looks would say true; only the real request below moves the count on.
  for (int look = 0; look < 2; ++look) EXPECT_FALSE(ads().checkFullWillShow("win", false, 5, false, true));
  EXPECT_EQ(full(counted), "-");
  EXPECT_TRUE(ads().checkFullWillShow("win", false, 5, false, true));
}

TEST_F(AdShowsTest, AShowThatWasAnnouncedEndsAlsoWhenItCannotBegin) {
  start();
  plugin->hasRewarded = false;
  // Stops game time, so the waiting has to be measured by a clock that ignores the scale, or it
  // would never end.
  engine::Time::setScale(0);
  // The request is accepted before it is known that there is no ad. From then on the caller is
  // owed an end, and the waiting screen must go.
  EXPECT_EQ(ads().showGift("test", 1, {.isShowWait = true}, hear()), 0);
  EXPECT_TRUE(driver->shows("WaitAd"));
  run(1.2f);
  EXPECT_THAT(heard, ElementsAre(AD_SHOW_FAIL));
  EXPECT_FALSE(driver->shows("WaitAd"));
}

TEST_F(AdShowsTest, AnInterstitialThatPausedTheAppAndSaysNothingIsClosedForIt) {
  start();
  plugin->shows = Conduct::Silent;
  full({});
  // The plugin reports neither show nor close. That the app was paused and has its focus back is
  // the only sign that an ad came and went.
  engine::World::tellPaused(true);
  engine::World::tellFocus(true);
  run(2.1f);
  EXPECT_THAT(heard, ElementsAre(AD_CLOSE));
}

TEST_F(AdShowsTest, TheAppIsPausedUntilItsLastAdHasGone) {
  const auto standsStill = [this] {
    const double before = engine::Time::now();
    run(25);
    // The exact comparison is intended: in a paused app nothing at all is added to the time during
    // 25 seconds.
    return engine::Time::now() == before;
  };
  start({{"cf_full2Sessiontime", 0}, {"cf_open_ad_showat", 1}, {"cf_open_ad_show_firstopen", 0}});
  plugin->viewer = Viewer::Player;
  full({.isAllowShow2 = true});
  // Leaves the app and comes back while the ad is open, which the settings above would otherwise
  // make an occasion for an app open ad.
  for (const bool inFront : {false, true}) engine::Engine::setInFront(inFront);
  for (int ad = 0; ad < 2; ++ad) {
    EXPECT_TRUE(standsStill());
    // The mark belongs to the first ad alone, yet the app has to stand still under the second one
    // too.
    EXPECT_EQ(ads().statuschekAdsFullCloseErr == AdsHelper::PausedByAd, ad == 0) << "the interstitial's own mark";
    driver->press("Ad/Close");
  }
  EXPECT_FALSE(standsStill());
  EXPECT_THAT(heard, ElementsAre(AD_SHOW, AD_SHOW2, AD_CLOSE2));
  EXPECT_FALSE(driver->shows("Ad")) << "coming back from an ad is no reason for another";
}

TEST_F(AdShowsTest, ShowsAndPaymentsAreCounted) {
  // The stored 9 becomes 10 with this show, which is the number in show_ads_total_010.
  start({{"count_gift_4_point", 5}, {"mem_count_to_show", 9}});
  gift();
  const std::string none;
  // The amount exceeds 32 bits, hence the explicit 64-bit type.
  plugin->inject("onPaidEvent", {5, std::string("gift_default"), none, none, 1, none, std::int64_t{5'000'000'000}});
  run(1);
  for (const char* event :
       {"show_ads_reward_0", "show_ads_total_010", "SR_015", "ad_impression", "show_ads_reward_imp"}) {
    EXPECT_TRUE(logged(event)) << event;
  }
  EXPECT_EQ(PrefsBase::getInt("mem_ads_count_showGift", 0), 199);
}

TEST_F(AdShowsTest, RemovalsEndWhenTheirTimeIsOver) {
  constexpr std::int64_t Hour = 3'600'000;
  start();
  ads().showBanner("game_play", {});
  run(0.1f);
  AdsHelper::setRemoveAds(1, 24);
  EXPECT_FALSE(driver->shows("AdView"));
  EXPECT_EQ(PrefsBase::getInt("key_mem_rm_ads", 0), 8);
  for (const auto& [hours, isRemoved] : {std::pair{23, true}, {1, false}}) {
    driver->sleep(hours * Hour);
    // Gives the running app a few seconds to notice that the time is over; sleeping alone only
    // moves the clock.
    run(6);
    EXPECT_EQ(AdsHelper::isRemoveAds(0), isRemoved);
  }

  AdsHelper::setStartTimeNoAds();
  EXPECT_EQ(full({}), "-");
  driver->sleep(5 * Hour);
  EXPECT_EQ(full({}), "showFull");

  // Must be installed before the removal below sends its request, which the test then answers
  // itself.
  const auto sent = ScriptedCarrier::install();
  ads().removeAdsWithTimeInterval(1);
  // The one-hour removal relies on the date in this answer, taken in during the next frame. Half
  // an hour later ads are still refused; after an hour and a half they are shown.
  sent->back().answered({.ok = true, .headers = {{"Date", "Wed, 21 Oct 2015 07:28:00 GMT"}}});
  driver->frame();
  driver->sleep(Hour / 2);
  EXPECT_EQ(full({}), "-");
  driver->sleep(Hour);
  EXPECT_EQ(full({}), "showFull");
}

}
