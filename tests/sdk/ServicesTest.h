#pragma once

#include <gmock/gmock.h>

#include <fstream>

#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/Files.h"
#include "engine/Scenes.h"
#include "platform/Attribution.h"
#include "platform/Device.h"
#include "platform/local/LocalAds.h"
#include "platform/Push.h"
#include "platform/RemoteConfig.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/RecordingAnalytics.h"

// The whole app between outside services that answer when the test says so, and remember what they were told.
class ServicesTest : public testing::Test, public Driver {
 public:
  using Values = engine::RemoteConfig::Values;
  using Texts = std::vector<std::string>;

  struct HeldFetch : engine::RemoteConfig {
    void fetch(std::function<void(std::optional<Values>)> answered) override { answer = std::move(answered); }
    std::function<void(std::optional<Values>)> answer;
  };

  struct StrictPush : engine::Push {
    void listen(Listeners given) override { listeners = std::move(given); }
    bool lacksPermission() const override { return true; }
    void askPermission() override { ++asked; }
    Listeners listeners;
    int asked = 0;
  };

  struct HeldAttribution : engine::Attribution {
    void prepare(const Account&, Answers given) override { answers = std::move(given); }
    void start() override { ++starts; }
    void send(std::string_view event, const engine::NamedTexts& parameters) override {
      std::string& line = told.emplace_back(event);
      for (const auto& [name, value] : parameters) line += " " + value;
    }
    void sendRevenue(const AdRevenue& ad, const engine::NamedTexts& parameters) override {
      send(engine::format("{0:0.#########} {1} {2} {3}", ad.amount, ad.currency, ad.network, ad.mediation), parameters);
    }
    Answers answers;
    int starts = 0;
    Texts told;  // each event with the values of its parameters
  };

  ServicesTest() : Driver({.preferences = shortcuts::plainStart().preferences}) {}

  // Starts the app and returns, long before the game's scene is there, when it has asked for its settings.
  HeldFetch& open(const char* country = "DE") {
    restart();
    engine::Device::current().facts.country = country;
    HeldFetch& fetch = *install<HeldFetch>();
    push = install<StrictPush>();
    attribution = install<HeldAttribution>();
    events = RecordingAnalytics::install(true);
    pluginCalls.clear();
    install<engine::LocalAds>()->onCall = [this](std::string_view method, const engine::Ads::Values& values) {
      std::string& call = pluginCalls.emplace_back(method);
      for (const auto& value : values) {
        call += std::visit([](const auto& it) { return engine::format(" {0}", it); }, value);
      }
    };
    const auto load = engine::Scenes::load(0);
    EXPECT_TRUE(runUntil([&fetch] { return bool(fetch.answer); }, 1));
    return fetch;
  }
  void reachHome() {
    ASSERT_TRUE(runUntil([this] { return shows("UiMain"); }, 15));
  }

  // What has been logged since the last look.
  Texts newEvents() { return std::exchange(*events, {}); }
  // What the stand-in of our own log server has got since the last look.
  static Texts newLogLines() {
    const std::filesystem::path path = engine::Files::folder() / "server/events.log";
    Texts lines;
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) lines.push_back(line);
    std::filesystem::remove(path);
    return lines;
  }

  StrictPush* push = nullptr;
  HeldAttribution* attribution = nullptr;
  std::shared_ptr<Texts> events;
  Texts pluginCalls;

 protected:
  template <class Service>
  static Service* install() {
    auto made = std::make_unique<Service>();
    Service* const service = made.get();
    Service::use(std::move(made));
    return service;
  }
};
