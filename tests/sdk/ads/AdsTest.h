#pragma once

#include <gmock/gmock.h>

#include "driver/Driver.h"
#include "engine/Template.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/SDKManager.h"
#include "sdk/RecordingAnalytics.h"
#include "support/WatchAds.h"

// The ad manager with all that stands behind it, without the game. Every kind of ad is switched on.
class AdsTest : public testing::Test {
 protected:
  using Settings = decltype(Driver::Options::preferences);
  using Conduct = engine::LocalAds::Conduct;
  using Viewer = engine::LocalAds::Viewer;
  using Texts = std::vector<std::string>;
  using States = std::vector<AD_State>;
  using enum AD_State;

  // A new player each time. By default it ends when the networks and the first rewarded ad are ready.
  void start(Settings settings = {}, const std::function<void()>& prepare = [] {}, float seconds = 8.5f) {
    settings.merge(Settings{{"cf_mask_ads_status", 15},
                            {"cf_show_langage", 0},
                            {"cf_fullNtIsIc", 0},
                            {"cf_step_gift", "cir:0"},
                            {"cf_giftDeltatime", 0}});
    driver.reset();
    driver = std::make_unique<Driver>(Driver::Options{.preferences = settings});
    events = RecordingAnalytics::install();
    plugin = &watchAds();
    plugin->onCall = [this](std::string_view method, const engine::Ads::Values& values) { record(method, values); };
    engine::Object& services = engine::World::create("Services");
    services.add<SDKManager>().IndexSceneLoading = 0;
    services.add<FIRhelper>();
    engine::instantiate(engine::Template::load("Managers/Ads"), &services);
    prepare();
    run(seconds);
    heard.clear();
    calls.clear();
  }

  static AdsHelper& ads() { return *AdsHelper::Instance(); }
  void run(float seconds) { driver->run(seconds); }
  AdCallBack hear() {
    return [this](AD_State state) { heard.push_back(state); };
  }
  // What the plugin was asked since the last look, such as "loadFull full_default local/full".
  Texts asked(std::string_view verb) {
    Texts found = std::exchange(calls, {});
    std::erase_if(found, [verb](const std::string& call) { return !call.starts_with(verb); });
    return found;
  }
  bool logged(std::string_view event) const { return std::ranges::count(*events, event) > 0; }

  std::unique_ptr<Driver> driver;
  engine::LocalAds* plugin = nullptr;
  States heard;
  std::shared_ptr<Texts> events;

 private:
  void record(std::string_view method, const engine::Ads::Values& values) {
    std::string& call = calls.emplace_back(method);
    for (const auto& value : values)
      call += std::visit([](const auto& it) { return engine::format(" {0}", it); }, value);
  }

  Texts calls;
};
