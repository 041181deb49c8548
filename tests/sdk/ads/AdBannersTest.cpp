/*
 * Checks when a banner may appear, of which kind and from which network, and when it is replaced.
 * Each test starts the game with settings, tells the local plugin whether its loads work, fail or
 * stay silent, and asks AdsHelper for a banner. The outcome is read from the kinds on the screen,
 * the calls the plugin received and the logged events. Many rules depend on time, so the lengths
 * of the runs are part of the tests.
 */
#include "sdk/ads/admob/AdsAdmobMyBridge.h"
#include "sdk/ads/AdsTest.h"
#include "sdk/app/AutoPerformanceOptimizer.h"

namespace {

using namespace testing;

class AdBannersTest : public AdsTest {
 protected:
  // The kinds of the views on the screen.
  Texts seen() {
    run(0.2f);
    Texts kinds = driver->texts();
    std::erase_if(kinds, [](const std::string& text) { return !engine::fromName<AdKind>(text); });
    return kinds;
  }
};

TEST_F(AdBannersTest, ABannerHasItsGates) {
  // The request below names cl_x, yet the rules that stop it are stored under bn_x. The mask 14 is
  // 15 without its lowest bit, the one that lets banners through.
  const std::pair<Settings, Texts> cases[]{{{}, {"Banner"}},
                                           {{{"cf_step_banner", "cir:20"}}, {"BnNt"}},
                                           {{{"cf_step_banner", "cir:9#re:"}}, {"Banner"}},
                                           {{{"cf_mask_ads_status", 14}}, {}},
                                           {{{"cf_bn_sesion_show", 2}}, {}},
                                           {{{"android_build_ver_show_bn", 99}}, {}},
                                           {{{"cf_ads_placement", R"({"bn_x": {"flag": 0}})"}}, {}},
                                           {{{"cf_ads_placement", R"({"bn_x": {"lv": 2}})"}}, {}}};
  for (const auto& [settings, kinds] : cases) {
    start(settings);
    ads().showBanner("cl_x", {});
    EXPECT_EQ(seen(), kinds) << PrintToString(settings);
    ads().hideBanner(false);
    EXPECT_THAT(seen(), IsEmpty());
  }
}

TEST_F(AdBannersTest, AWeakDeviceGetsNoBanner) {
  start();
  engine::World::create("Optimizer").add<AutoPerformanceOptimizer>();
  driver->frame();
  // Set by hand, so that the test depends on how showBanner treats the flag and not on how a
  // device is judged.
  AutoPerformanceOptimizer::Instance()->devicesIsLowEnd = true;
  ads().showBanner("x", {});
  EXPECT_THAT(seen(), IsEmpty());
}

TEST_F(AdBannersTest, ABannerThatNeverCameIsAskedForAgain) {
  start();
  plugin->loads = Conduct::Fails;
  ads().showBanner("x", {});
  run(10);
  plugin->loads = Conduct::Works;
  // No second showBanner is made: the first request has to be repeated by itself within these 31
  // seconds.
  run(31);
  EXPECT_THAT(seen(), ElementsAre("Banner"));
}

TEST_F(AdBannersTest, ARequestWaitsForTheNetworksAndForItsTime) {
  for (const int seconds : {0, 12}) {
    // The request is made during the start. With 0 it shows as soon as it can. With 12 it is kept
    // and comes within the next 15 seconds without being asked for again.
    start({{"cf_bn_tstart_show", seconds}}, [] { ads().showBanner("x", {}); });
    EXPECT_EQ(seen().size(), seconds == 0 ? 1u : 0u);
    run(15);
    EXPECT_THAT(seen(), ElementsAre("Banner"));
  }
}

TEST_F(AdBannersTest, NetworksTakeTurnsAndStandInForEachOther) {
  start({{"cf_step_banner", "cir:8,9#re:0"}});
  plugin->loads = Conduct::Fails;
  ads().showBanner("x", {.width = 320});
  run(5);
  EXPECT_TRUE(logged("ErrShowBanner"));
  plugin->loads = Conduct::Works;
  // The failed round before doesn't shift the turns: they begin with 8, go on to 9 and return to
  // 8.
  for (const int network : {8, 9, 8}) {
    ads().showBanner("x", {});
    EXPECT_EQ(seen().size(), 1u);
    EXPECT_EQ(ads().bnCurrShow, network);
  }
}

TEST_F(AdBannersTest, ABannerIsLoadedAnewAfterItsTimeOnTheScreen) {
  start({{"cf_time_autoreload_banner", 30}});
  ads().showBanner("x", {.width = 320});
  // One second short of the 30, only the first show has reached the plugin. Two seconds later the
  // reload has too.
  run(29);
  EXPECT_THAT(asked("showBanner"), ElementsAre("showBanner bn_default 1 320 0 1 False 0"));
  run(2);
  EXPECT_THAT(asked("load"), ElementsAre("loadBanner bn_default local/banner False"));
  ads().hideBanner(false);
  run(40);
  EXPECT_THAT(asked("load"), IsEmpty());

  ads().showBanner("x", {});
  run(20);
  ads().hideBanner(false);
  ads().showBanner("x", {});
  run(20);
  // The two spans make 40 seconds, more than the 30 of a reload, but each alone is shorter.
  EXPECT_THAT(asked("load"), IsEmpty()) << "its time begins again when it comes back";
}

TEST_F(AdBannersTest, APlainBannerFollowsWhatCollapses) {
  start();
  // Loaded ahead, so that the collapsing view is there at once and no plain banner has to fill in.
  ads().loadNativeCl4NextShow("x");
  run(0.1f);
  ads().showBanner("x", {.flagCollapse = 2});
  EXPECT_THAT(seen(), ElementsAre("NativeCl"));
  driver->press("AdView//Close");
  EXPECT_THAT(seen(), ElementsAre("Banner"));
  EXPECT_EQ(ads().ntclCountShowing, 0);
  // A silent load neither works nor fails, so nothing new arrives to take the former view's place.
  plugin->loads = Conduct::Silent;
  ads().showBanner("x", {.flagCollapse = 2});
  EXPECT_THAT(seen(), Contains("NativeCl")) << "the former one stands in while the next is loaded";
  ads().hideBanner(false);
  EXPECT_EQ(ads().ntclCountShowing, 0);
  ads().showBanner("x", {.flagCollapse = 2});
  // Posted by hand in the plugin's place, to report a view that was loaded but couldn't be shown.
  AdsAdmobMyBridge::events.post("onNtClFailedToShow", {"cl_default"});
  EXPECT_THAT(seen(), Contains("Banner")) << "it does not wait behind one that couldn't be shown";

  start({{"cf_use_native_cl", 0}, {"cf_time_change_banner", 10}});
  ads().showBanner("x", {.flagCollapse = 1, .dfFlagShow = 2});
  EXPECT_THAT(seen(), ElementsAre("BannerCl"));
  run(10);
  EXPECT_THAT(seen(), ElementsAre("Banner"));

  start({{"cf_use_native_cl", 0}});
  // Just the collapsible banner's id fails, so the plain banner can still load and take over.
  plugin->failingIds = {"local/collapsible"};
  ads().showBanner("x", {.flagCollapse = 1});
  run(2);
  EXPECT_THAT(seen(), ElementsAre("Banner"));
}

TEST_F(AdBannersTest, ACollapsibleBannerFollowsItsRule) {
  // Each sign is one answer. With del_time 5 the requests at 0 and 6 seconds pass, while those at
  // 3 and 9 come only 3 seconds after a success. Level 5 is below the required 6 and is refused.
  const std::pair<std::string, std::string> cases[]{// to a request every three seconds
                                                    {R"({"num": 1, "del_time": 0})", "++--"},
                                                    {R"({"del_time": 5})", "+-+-"},
                                                    {R"({"del_time": 0, "apply_interval": 1})", "+--+"},
                                                    {R"({"lv": 6})", "-"},
                                                    {R"({"flag": 0})", "-"}};
  for (const auto& [rule, expected] : cases) {
    start({{"cf_ads_placement", R"({"cl_x": )" + rule + "}"}, {"cf_clNumover", "1,10,3"}});
    std::string answers;
    while (answers.size() < expected.size()) {
      answers += ads().showBannerCollapse("bn_x", {.lvShow = 5}) ? "+" : "-";
      run(3);
    }
    EXPECT_EQ(answers, expected) << rule;
  }
}

}
