/*
 * Runs native ad views against a scripted plugin and checks which states the caller hears and what
 * stands on the screen. Each test calls start() first, puts a view from the template on a screen,
 * requests an ad for it and lets simulated time run. The states gather in heard, which ask() hands
 * over and empties, so successive requests can be checked apart.
 */
#include "engine/interface/Canvas.h"
#include "engine/interface/Frame.h"
#include "sdk/ads/AdsTest.h"
#include "sdk/ads/natives/AdsNativeObject.h"
#include "sdk/ads/natives/AdsNativeWrapper.h"

namespace {

using namespace testing;

class AdNativesTest : public AdsTest {
 protected:
  // The view stays switched on and requests an ad by itself, which the promotion test below relies
  // on.
  static engine::Ref<AdsNativeObject> viewOnAScreen() {
    engine::Object& screen = engine::World::create("Screen");
    screen.add<engine::Frame>();
    screen.add<engine::Canvas>();
    return engine::instantiate<AdsNativeObject>(engine::Template::load("UI/Ads/Native"), &screen);
  }
  // A view that doesn't ask for an ad by itself.
  static engine::Ref<AdsNativeObject> newView() {
    const auto view = viewOnAScreen();
    view->switchOn(false);
    // Comes after the switch, so that a view found inactive later was made so by the request.
    view->object().show();
    return view;
  }
  States ask(const engine::Ref<AdsNativeObject>& view, float seconds = 0.1f) {
    ads().showNative("x", view.get(), true, false, hear(), 1);
    run(seconds);
    // Takes everything heard up to now, also answers to requests made before this call.
    return std::exchange(heard, {});
  }
};

TEST_F(AdNativesTest, ARequestIsAnsweredOnce) {
  const std::pair<Conduct, AD_State> cases[]{{Conduct::Works, AD_LOAD_OK},
                                             {Conduct::AnswersTwice, AD_LOAD_OK},
                                             {Conduct::Fails, AD_LOAD_FAIL},
                                             {Conduct::Silent, AD_LOAD_FAIL}};
  for (const auto& [conduct, answer] : cases) {
    start();
    plugin->loads = conduct;
    // Even a plugin that says nothing leads to one AD_LOAD_FAIL, which 62 seconds are enough to
    // see.
    EXPECT_THAT(ask(newView(), 62), ElementsAre(answer));
    EXPECT_EQ(driver->shows("A word from nobody"), answer == AD_LOAD_OK);
  }
}

TEST_F(AdNativesTest, AnAdThatWasGivenBackServesWhileTheNextIsLoaded) {
  start();
  const auto first = newView(), second = newView();
  // No time runs after this request, so ask(second) collects the answers for both views.
  ads().showNative("x", first.get(), true, false, hear(), 1);
  EXPECT_THAT(ask(second), ElementsAre(AD_LOAD_OK, AD_LOAD_OK));
  EXPECT_NE(first->ad(), second->ad());

  const auto former = first->ad();
  ads().freeNative(first.get());
  EXPECT_THAT(ask(first), ElementsAre(AD_LOAD_FROM_EXIST));
  EXPECT_EQ(first->ad(), former);
  // The former ad was only a stopgap: the next request gets another one, loaded in the meantime.
  EXPECT_THAT(ask(first), ElementsAre(AD_LOAD_OK));
  EXPECT_NE(first->ad(), former);

  ads().loadNative4NextShow("default", false);
  run(0.1f);
  EXPECT_THAT(ask(second), ElementsAre(AD_LOAD_OK));
  second->ad()->onPaid(1'000'000, "USD");
  EXPECT_TRUE(logged("ad_impression"));

  ads().adsAdmobMy->freeAllNative();
  EXPECT_FALSE(first->ad() || second->ad() || driver->shows("A word from nobody"));
}

TEST_F(AdNativesTest, AViewIsSwitchedOffWhereNoAdMayShow) {
  // Ads are removed in the first case; in the second a rule forbids placement "x", which is looked
  // up as "nt_x". The caller hears no state either way.
  for (const Settings& settings :
       {Settings{{"key_mem_rm_ads", 1}}, {{"cf_ads_placement", R"({"nt_x": {"flag": 0}})"}}}) {
    start(settings);
    const auto view = newView();
    EXPECT_THAT(ask(view), IsEmpty());
    EXPECT_FALSE(view->object().activeInTree());
  }
}

TEST_F(AdNativesTest, AnotherGameOfOursFillsTheViewUntilAnAdComes) {
  start({{"cf_ads_placement", R"({"nt_": {}})"},
         {"cf_game_promo", R"({"games": [{"name": "Teapot Racers", "pkg": "invalid.teapot", "appid": "1", "icon": "",
                                          "link": "", "des": "<b>Fast</b>", "ad_h": "https://pictures.invalid/wide"}]})"}});
  plugin->loads = Conduct::Fails;
  viewOnAScreen();
  run(2);
  EXPECT_TRUE(driver->shows("<b>Fast</b>")) << "an advertiser's words are never markup";
  driver->press("Teapot Racers");
  EXPECT_THAT(*events, Contains(StartsWith("click_promont")));

  plugin->loads = Conduct::Works;
  // Without this the old view would still show "Teapot Racers" and spoil the last check.
  driver->find("NativeAd")->destroyNow();
  viewOnAScreen();
  run(0.1f);
  EXPECT_TRUE(driver->shows("A word from nobody") && !driver->shows("Teapot Racers"));
}

}
