// Ads in the whole game, each switched on by settings and asked for through the ad manager.
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "data/GameManager.h"
#include "engine/Time.h"
#include "platform/local/LocalAds.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/app/SDKManager.h"
#include "sdk/ServicesTest.h"
#include "support/GameTest.h"

namespace {

using Settings = decltype(Driver::Options::preferences);

// merge() adds only keys that are absent, so a test's own value wins over the default 15. The loop
// then overwrites whatever plainStart() had set for the same keys.
Driver::Options withAds(Settings settings = {}) {
  Driver::Options options = shortcuts::plainStart();
  settings.merge(Settings{{"cf_mask_ads_status", 15}});
  for (const auto& [key, value] : settings) options.preferences[key] = value;
  return options;
}

AdsHelper& ads() {
  return *AdsHelper::Instance();
}

// The place "win" and the 5 match what the tests give to loadFull4ThisTurn() beforehand. It takes
// no arguments, so the table below can hold it as it is.
void askForInterstitial() {
  GameManager::ShowFull("win", 5, {});
}

// One case: the settings that lead the manager to this kind of ad, and the call that must bring
// it.
struct Kind {
  AdKind kind;
  Settings settings;
  std::function<void()> ask;
};

// The first six rows ask in the very same way, so only their settings decide which kind of full ad
// comes. A kind may stand here only once, since its name becomes the name of a test.
const Kind Kinds[]{
    {AdKind::Full, {}, askForInterstitial},
    {AdKind::NativeFull, {{"cf_step_full", "cir:20"}, {"cf_fullNtIsIc", 0}}, askForInterstitial},
    {AdKind::NativeIcFull,
     {{"cf_step_full", "cir:20"}, {"cf_placement_nticfull", "full_default,-1,local/icon"}},
     askForInterstitial},
    {AdKind::FullRwInter, {{"cf_fullrw", "0,1,1,0,0,0"}}, askForInterstitial},
    {AdKind::FullRwRw, {{"cf_fullrw", "1,1,1,0,0,0"}}, askForInterstitial},
    {AdKind::OpenAd, {{"cf_full2StepShow", "cir:21"}, {"cf_full2Sessiontime", 0}}, askForInterstitial},
    {AdKind::Gift, {}, [] { GameManager::ShowGift(5, "chest", {}); }},
    {AdKind::Banner, {}, GameManager::ShowBanner},
    {AdKind::BnNt, {{"cf_step_banner", "cir:20"}}, GameManager::ShowBanner},
    {AdKind::BannerCl, {{"cf_use_native_cl", 0}}, [] { ads().showBanner("home", {.flagCollapse = 1}); }},
    {AdKind::NativeCl, {}, [] { ads().showBanner("home", {.flagCollapse = 2}); }},
    {AdKind::BannerRect, {}, [] { ads().showBannerRect("splash", {.pos = 1}); }},
    {AdKind::RectNt, {}, [] { ads().showRectNt("home", {.pos = 1}); }},
};

// The settings go to GameTest's constructor, because they must be in place before the game starts.
// GetParam() can be used that early: gtest sets the parameter before it builds the fixture.
struct AdKindsTest : testing::WithParamInterface<Kind>, GameTest {
  AdKindsTest() : GameTest(shortcuts::skipTutorial, withAds(GetParam().settings)) { run(8); }
};

TEST_P(AdKindsTest, ItComesAndLeavesTheGameAsItWas) {
  const auto& [kind, settings, ask] = GetParam();
  // This runs for every kind, though only the rows with askForInterstitial ask for "win". The
  // short run after it gives the request time to be answered.
  ads().loadFull4ThisTurn("win", false, 5, 0, false);
  run(0.1f);
  ask();
  run(0.5f);
  // A gift is recognised by its own text, while the other kinds show the name of their enum value.
  EXPECT_THAT(texts(), testing::Contains(kind == AdKind::Gift ? "Your reward comes in" : engine::nameOf(kind)));

  if (coversScreen(kind)) go({"Ad/Close"});
  if (kind == AdKind::OpenAd) go({"Ad/Close"});  // it came together with an interstitial
  // All four are called whatever the kind was, so hiding what never stood there must do no harm
  // either. Afterwards neither a text nor the manager's count may remain.
  ads().hideBanner(false);
  ads().hideBannerCollapse(false);
  ads().hideBannerRect();
  ads().hideRectNt();
  run(0.5f);
  EXPECT_FALSE(shows("A word from nobody"));
  EXPECT_EQ(ads().count4AdShowing, 0);
}
INSTANTIATE_TEST_SUITE_P(Ads, AdKindsTest, testing::ValuesIn(Kinds),
                         [](const auto& info) { return std::string(engine::nameOf(info.param.kind)); });

struct AdsInBattleTest : GameTest {
  AdsInBattleTest() : GameTest(shortcuts::skipTutorial, withAds({{"cf_full2TypeShow", 0}})) { run(8); }
};

TEST_F(AdsInBattleTest, ABannerStandsInTheBattleAndAnInterstitialBeforeItsResult) {
  go({"UiMain/Play", "UiSelectLevel/Newest", "FIGHT!"});
  run(3);
  EXPECT_TRUE(shows("AdView"));
  for (const char* control : {"MoveLeft", "MoveRight", "BarrelUp", "BarrelDown", "Shoot"}) press(control);

  // The battle is ended by hand, as won, so the test needn't fight it. The ad then has ten seconds
  // to come, and the banner must be gone by the time it stands.
  LevelManager::Instance()->currentLevel->OnEndGame(true, "test");
  ASSERT_TRUE(runUntil([this] { return shows("Ad"); }, 10));
  EXPECT_FALSE(shows("AdView"));
  run(2);
  pressKey("Return");  // it must not reach the screen behind the ad
  go({"Ad/Close"});
  go({"Ways/Continue"});
  // Whatever happened to the clock during battle, ad and result, the game must run at normal speed
  // again.
  EXPECT_EQ(engine::Time::scale(), 1);
}

TEST_F(AdsInBattleTest, AnInterstitialThatNeverEndsHoldsNobodyAtTheResult) {
  auto& plugin = static_cast<engine::LocalAds&>(engine::Ads::current());
  // A silent plugin reports nothing by itself, so the manager hears only what the test injects.
  plugin.shows = engine::LocalAds::Conduct::Silent;
  go({"UiMain/Play", "UiSelectLevel/Newest", "FIGHT!"});
  run(3);
  LevelManager::Instance()->currentLevel->OnEndGame(true, "test");
  // The count rises as soon as the manager believes that an ad is up. Injecting "onShowed" earlier
  // would report an ad that nobody had asked for.
  ASSERT_TRUE(runUntil([] { return ads().count4AdShowing > 0; }, 10));
  plugin.inject("onShowed", {4, std::string("full_default"), std::string(), std::string()});
  // No closing event ever arrives, yet the button must work, the result must leave within ten
  // seconds and time must run normally.
  go({"Ways/Continue"});
  EXPECT_TRUE(runUntil([this] { return !shows("UiWinCampain"); }, 10));
  EXPECT_EQ(engine::Time::scale(), 1);
}

using AdsAsShippedTest = ServicesTest;

TEST_F(AdsAsShippedTest, NoAdComesUnaskedUntilTheRemotePolicySaysSo) {
  // Both passes take the same steps and differ only in the remote answer. The second proves that
  // the first saw no ads because of the policy, and not because the steps were wrong.
  for (const bool isSwitchedOn : {false, true}) {
    open().answer(isSwitchedOn ? Values{{"ads_region_android", R"({"default": {"maskAdsStatus": 15}})"}} : Values{});
    run(8);
    ads().loadFull4ThisTurn("win", false, 5, 0, false);
    GameManager::ShowBanner();
    run(0.1f);
    askForInterstitial();
    run(0.5f);
    EXPECT_EQ(shows("AdView"), isSwitchedOn);
    EXPECT_EQ(shows("Ad/Close"), isSwitchedOn);
  }
}

TEST(AdsInTheGameTest, APlayerFindsARewardedAdAfterHisSplashAndSoonAfterAnother) {
  Driver driver({.scene = 0, .preferences = {{"cf_show_langage", 0}}});
  driver.run(15);
  driver.restart();
  ASSERT_TRUE(driver.runUntil([] { return SDKManager::Instance()->isCallShowSplash; }, 15));
  driver.run(2.5f);  // it fades, and he finds an offer
  int paid = 0;
  for (int ad = 0; ad < 5; ++ad) {
    driver.run(5);
    // A return value of 0 is required at once; the reward comes later through the callback. Only
    // AD_REWARD_OK adds 1, so five ads must end in exactly 5, and other states count nothing.
    ASSERT_EQ(GameManager::ShowGift(1, "test", [&paid](AD_State state) { paid += state == AD_State::AD_REWARD_OK; }),
              0);
    driver.run(5.5f);
    driver.press("Ad/Close");
  }
  EXPECT_EQ(paid, 5);
}

TEST(AdsInTheGameTest, TheChoiceOfLanguageHasANativeAdWhenARuleAsksForIt) {
  // Each pass has a driver of its own, so the language chosen in the first can't keep the choice
  // from appearing in the second.
  for (const bool isAskedFor : {false, true}) {
    Driver::Options options{.scene = 0};
    if (isAskedFor) options.preferences["cf_ads_placement"] = R"({"nt_chose_langage": {"flag": 1}})";
    Driver driver(options);
    ASSERT_TRUE(driver.runUntil([&] { return driver.shows("ChooseLanguage"); }, 10));
    driver.run(1);
    EXPECT_EQ(driver.shows("A word from nobody"), isAskedFor);
    driver.press("Vietnamese");
    driver.run(0.5f);
    // The ad must change its language as soon as one is picked, before "Continue" confirms it.
    EXPECT_EQ(driver.shows("Nhà tài trợ: không ai cả"), isAskedFor);
    driver.press("Continue");
  }
}

}
