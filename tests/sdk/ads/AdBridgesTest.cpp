/*
 * Checks the path between the ad plugins and AdsHelper in both directions: callbacks become
 * events, settings become plugin calls, and paid amounts reach the log. Some tests put BarePlugins
 * in place of the plugins and call the listener of whichever was asked last; others use the local
 * plugin or report to a bridge directly. Reports may come from another thread and are handed over
 * on the main thread when a frame runs, so a test needs a frame before it looks. The bridges'
 * events are static and outlive a test, so handlers must be removed.
 */
#include <thread>

#include "engine/Engine.h"
#include "sdk/ads/admob/AdsAdmobMyAndroid.h"
#include "sdk/ads/admob/AdsAdmobMyBridge.h"
#include "sdk/ads/AdsEditorCtr.h"
#include "sdk/ads/AdsTest.h"
#include "sdk/ads/networks/NetworkProxies.h"
#include "sdk/ads/networks/OtherNetworks.h"
#include "support/WatchLog.h"

namespace {

using namespace testing;
using namespace std::string_literals;
using namespace mygame::plugin::Android;
using engine::Ads;

// A device that has every plugin, or none. A test calls back in the place of the one that was asked last.
struct BarePlugins : Ads {
  bool areThere = true;
  // Shared ownership keeps the plugin, and with it the listener, usable after the call has
  // returned.
  std::shared_ptr<const Plugin> last;

  static BarePlugins& install() {
    use(std::make_unique<BarePlugins>());
    // The cast holds because the line above has just put this type in place. The reference lasts
    // until another service is installed.
    return static_cast<BarePlugins&>(current());
  }
  bool hasClass(std::string_view) const override { return areThere; }
  bool call(const std::shared_ptr<const Plugin>& plugin, std::string_view, const Values&) override {
    last = plugin;
    return true;
  }
};

class AdBridgesTest : public AdsTest {
 protected:
  // The handlers capture this fixture, so leaving them on the static events would let a later
  // report reach a destroyed object.
  ~AdBridgesTest() override {
    for (AdEvents* events : bridges) events->removeAll(this);
  }
  // Writes down every event of a bridge, with its id and network.
  void listen(AdEvents& events) {
    bridges.push_back(&events);
    for (const AdKind kind : engine::allOf<AdKind>()) {
      for (const AdRoute& route : routesOf(kind)) {
        const std::string event(route.event);
        // The thread that subscribes is remembered as the main one, and each handler checks that
        // it runs there although the callback came from elsewhere.
        events.add(event, this, [this, event, main = std::this_thread::get_id()](const AdReport& report) {
          EXPECT_EQ(std::this_thread::get_id(), main);
          raised.push_back(event + " " + report.adsId + report.adnet);
        });
      }
    }
  }

  std::vector<AdEvents*> bridges;
  Texts raised;
};

TEST_F(AdBridgesTest, ACallbackRaisesTheEventOfItsKind) {
  start();
  BarePlugins& plugins = BarePlugins::install();
  for (AdEvents* events : {&AdsAdmobMyBridge::events, &AdsAdmobMyLowBridge::events, &AdsFbMyBridge::events,
                           &AdsMaxMyBridge::events, &AdsMyYandexBridge::events}) {
    listen(*events);
  }
  AdsAdmobMyAndroid admob;
  AdsAdmobMyLowAndroid low;
  AdsFbMyAndroid meta;
  AdsMaxMyAndroid max;
  AdsMyYandexAndroid yandex;
  // The order is code, placement, id, network. Since id and network are written without a space,
  // "A" and "N" must arrive as "AN". The max callbacks below pass the network before the id and
  // must still give "AN".
  const auto of = [](int code) { return Ads::Values{code, "p"s, "A"s, "N"s}; };
  // An empty list means that the callback raises nothing. That goes for codes without such an
  // event, such as 6 for onShowFail, for the low bridge's code 5, and for arguments of the wrong
  // type, as in {4, 4, 4, 4}.
  const struct {
    AdRequests& proxy;
    std::string callback;
    Ads::Values arguments;
    Texts raised;
  } cases[]{{admob, "onShowed", of(10), {"onBNNativeOpen AN"}},
            {admob, "onDismissed", of(1), {"onBNClClose AN"}},
            {admob, "onImpresstion", of(13), {"onRectNativeImpression AN"}},
            {admob, "onImpresstion", of(30), {"onNativeIcFullImpresstion AN"}},
            {admob, "onRewarded", of(11), {"onInterRwInterReward AN"}},
            {admob, "onLoadFail", of(7), {"onOpenAdLoadFail A"}},
            {admob, "onShowFail", {4, "p"s, "A"s, "N"s, "e"s}, {"onInterstitialFailedToShow AN"}},
            {admob, "onShowFail", {6, "p"s, "A"s, "N"s, "e"s}, {}},
            {admob, "onShowed", of(13), {}},
            {admob, "onRewarded", of(4), {}},
            {admob, "onLoaded", of(8), {}},
            {admob, "onLoaded", {4, 4, 4, 4}, {}},
            {admob, "onDesTroyAd", {}, {}},
            {low, "onLoaded", of(4), {"onInterstitialLoaded AN"}},
            {low, "onLoaded", of(5), {}},
            {meta, "onClick", {30, "p"s, "A"s}, {"onNativeIcFullClick A"}},
            {meta, "onClick", {4, "p"s, "A"s}, {}},
            {max, "onShowed", {7, "p"s, "N"s, "A"s}, {"onOpenAdShowed AN"}},
            {max, "onShowed", of(30), {}},
            {yandex, "onFullFailedToShow", {"e"s}, {"onInterstitialFailedToShow "}},
            {yandex, "onGiftReward", {}, {"onRewardReward "}},
            {yandex, "onBannerPaidEvent", {1, "USD"s, std::int64_t{7}}, {"onBNPaid "}}};
  for (const auto& [proxy, callback, arguments, expected] : cases) {
    // Any request will do: it makes this proxy's plugin the last one asked, so that the next line
    // calls the right listener.
    proxy.request("Initialize");
    // Joined at once, so the report is already waiting when the frame below hands it over.
    std::thread([&] { plugins.last->listener(callback, arguments); }).join();
    driver->frame();
    // exchange also empties the list, so an event can't leak into the next case.
    EXPECT_EQ(std::exchange(raised, {}), expected) << callback;
  }
  EXPECT_FALSE(low.showFullRwInter("p", 0));
}

TEST_F(AdBridgesTest, SettingsReachThePluginInItsOwnWords) {
  start({{"mem_cf_ntfull_lic", "x,1,2,3,4"}, {"cf_ntcl_fb_excluse", "x;7;area;y"}, {"mem_cf_ntcl_flic", "1,2"}});
  ads().currConfig.adCfPlacementNtIcFull = "full_default,0,local/new";
  ads().currConfig.adCfPlacementCollapse = ads().currConfig.adCfPlacementNattiveCl = "cl_default,0,local/new";
  ads().configWithRegion(true);
  // The leading x of a text doesn't reach the plugin: "x,1,2,3,4" arrives as 1 2 3 4, and of
  // "x;7;area;y" only 7 and area do.
  EXPECT_THAT(asked("set"), ElementsAre("setCfAreaExcluseFlicAscl 6 7 area 2", "setCfNtFull 30 1 2 3 4 True",
                                        "setCfAreaExcluseFlicAsFull 8 8 7"));
}

TEST_F(AdBridgesTest, WithoutPluginsOrAdaptersNothingShowsAndNothingBreaks) {
  for (const bool hasAdapters : {true, false}) {
    // The old game must be gone before the next one starts; a plain assignment would build the new
    // one first.
    driver.reset();
    driver = std::make_unique<Driver>(
        Driver::Options{.preferences = {{"cf_mask_ads_status", 15}, {"cf_step_banner", "cir:20,0"}}});
    BarePlugins::install().areThere = false;
    // First the full template with its adapters, then a bare AdsHelper without any. The casts to
    // void give both branches the same type.
    hasAdapters ? void(engine::instantiate(engine::Template::load("Managers/Ads")))
                : void(engine::World::create("Ads").add<AdsHelper>());
    run(8);
    ads().showBanner("x", {.flagCollapse = 1});
    ads().configWithRegion(true);
    EXPECT_FALSE(ads().showFull("x", 1, {}, hear()));
    // A gift that is shown answers 0, as the last test has it.
    EXPECT_EQ(ads().showGift("x", 1, {}, hear()), -2);
  }
}

// Here the plugin's thread runs free, as it does in the game.
TEST(AdThreadsTest, ReportsComeInOrderAndMayOutliveTheGame) {
  const TemporaryFolder folder;
  engine::Engine::start({.data = folder.path(), .window = false, .sound = false, .seed = 1});
  auto& plugin = static_cast<engine::LocalAds&>(Ads::current());
  const auto services = engine::instantiate(engine::Template::load("Managers/Ads"));
  engine::Engine::frame();
  AdsHelper::Instance()->adsAdmobMy->loadGift("x");
  std::vector<std::int64_t> paid;
  AdsAdmobMyBridge::events.add("onRewardPaid", &paid, [&](const AdReport& it) { paid.push_back(it.valueMicros); });
  const auto pay = [&plugin] {
    // The value doubles as a serial number from 0 to 199, so sorted values prove that the order
    // was kept. Code 5 makes these reports onRewardPaid events.
    for (std::int64_t value = 0; value < 200; ++value) plugin.inject("onPaidEvent", {5, "p"s, ""s, ""s, 0, ""s, value});
  };
  pay();
  while (paid.size() < 200) engine::Engine::frame(0);
  EXPECT_TRUE(std::ranges::is_sorted(paid));
  // No frame follows this second batch, so its reports may still be waiting when the services and
  // the engine go. Ending must cope with that.
  pay();
  AdsHelper::Instance()->loadNative("x", true);
  services->destroyNow();
  engine::Engine::end();
  // The address of the list served as the owner's key. The handler writes into that local list and
  // has to go before it does.
  AdsAdmobMyBridge::events.removeAll(&paid);
}

TEST_F(AdBridgesTest, TheEditorsPanelShowsOneFullScreenViewAtATime) {
  start();
  const auto panel = engine::instantiate<AdsEditorCtr>(engine::Template::load("UI/Ads/Editor"));
  // The gift takes the place of this full-screen view, while the rectangle may stay beside it.
  panel->showFullEditor();
  panel->showGiftEditor();
  panel->showRect(AD_BANNER_POS::TOP, 0, 0);
  driver->frame();
  EXPECT_TRUE(driver->shows("Views/Gift") && driver->shows("Views/Rect") && !driver->shows("Views/Full"));
}

TEST_F(AdBridgesTest, MetasImpressionIsWorthWhatAdMobsLastNativeAdPaid) {
  start();
  // The value is in millionths and is logged unchanged as originva=2000000. With the 4'000'000 set
  // further down, the average is (2 + 4) / 2 = 3 whole units.
  ads().setEcpmNtFull4Fb(2'000'000);
  AdsFbMyBridge::events.post("onNtFullImpresstion", {"full_default"});
  driver->frame();
  EXPECT_TRUE(logged("ad_impression"));
  EXPECT_THAT(writtenLines(), Contains(ContainsRegex("onAdImpresstion pl=full_default.*originva=2000000")));
  ads().setEcpmNtFull4Fb(4'000'000);
  EXPECT_EQ(ads().getFbNtFullEcpmAverage(), 3);
}

TEST_F(AdBridgesTest, IronSourceSaysWhenItIsReadyAndWhatItsAdsPaid) {
  // The banner is asked for during the start, before the network has reported ready. It has to
  // wait and then appear without a second request.
  start({{"mem_df3_full_id", "iron/full"}}, [] { ads().showBanner("x", {}); }, 1);
  AdsIron& iron = *ads().adsIron.as<AdsIron>();
  EXPECT_TRUE(iron.getPlFull("full_win")->adECPM.isContain("iron/full"));
  EXPECT_FALSE(driver->shows("AdView"));
  iron.onSdkInitialized();
  // An amount of 0.01 becomes 0.01 * 1'000'000 = 10000 in the log line.
  iron.onImpressionData({"full_win", "interstitial", "admob", "iron/full", "US", 0.01});
  run(0.1f);
  EXPECT_TRUE(driver->shows("AdView"));
  EXPECT_TRUE(logged("ad_impression"));
  EXPECT_THAT(writtenLines(), Contains(ContainsRegex("onAdImpresstion pl=full_win.*originva=10000")));
}

TEST_F(AdBridgesTest, ALoadOfAKindThatANetworkLacksFailsOrStaysUnanswered) {
  start();
  const States failed{AD_LOAD_FAIL}, none;
  const auto lowFloor = ads().adsAdmobMyLower, meta = ads().adsFb;
  // Looked at right after the call, with no frame between, so a failure has to be reported from
  // within load. For two kinds the low-floor network gives no answer at all, so a caller can't
  // count on one there.
  for (const auto& [network, kind, expected] : {std::tuple{lowFloor, AdKind::OpenAd, failed},
                                                {lowFloor, AdKind::Banner, failed},
                                                {lowFloor, AdKind::BannerCl, none},
                                                {lowFloor, AdKind::NativeFull, none},
                                                {meta, AdKind::NativeFull, failed}}) {
    network->load(kind, "x", hear());
    EXPECT_EQ(std::exchange(heard, {}), expected) << network->getname() << " " << engine::nameOf(kind);
  }
}

TEST_F(AdBridgesTest, AnErrorOfOneNetworkLeavesTheOthersWorking) {
  expectError("starting an ad network");
  // The network's object is destroyed during the start, so starting that network raises the
  // expected error. The gift is set to come from network 9 and must still be shown.
  start({{"cf_step_gift", "cir:9"}}, [] { AdsMyTargetBridge::Instance()->object().destroyNow(); });
  EXPECT_EQ(ads().showGift("x", 1, {}, hear()), 0);
}

}
