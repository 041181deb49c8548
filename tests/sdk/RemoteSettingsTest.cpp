#include <gmock/gmock.h>

#include <thread>

#include "data/ConfigStats.h"
#include "driver/Driver.h"
#include "driver/Shortcuts.h"
#include "engine/Scenes.h"
#include "platform/Push.h"
#include "platform/RemoteConfig.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/SDKManager.h"
#include "sdk/promotion/PromoGameOb.h"

namespace {

using Values = engine::RemoteConfig::Values;
using testing::ElementsAre;

// Answers when the test says so.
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

class RemoteSettingsTest : public testing::Test, public Driver {
 protected:
  RemoteSettingsTest() : Driver({.preferences = shortcuts::plainStart().preferences}) {}

  // Starts the app and returns, long before the game's scene is there, when it has asked for its settings.
  HeldFetch& open() {
    restart();
    auto held = std::make_unique<HeldFetch>();
    HeldFetch& fetch = *held;
    engine::RemoteConfig::use(std::move(held));
    auto strict = std::make_unique<StrictPush>();
    push = strict.get();
    engine::Push::use(std::move(strict));
    const auto load = engine::Scenes::load(0);
    EXPECT_TRUE(runUntil([&fetch] { return bool(fetch.answer); }, 1));
    return fetch;
  }
  void reachHome() {
    ASSERT_TRUE(runUntil([this] { return shows("UiMain"); }, 15));
  }

  StrictPush* push = nullptr;
};

template <class T>
auto reads(const Setting<T>& setting) {
  return [&setting] { return static_cast<int>(setting()); };
}
auto stored(const char* key) {
  return [key] { return PrefsBase::getInt(key, -1); };
}

TEST_F(RemoteSettingsTest, EveryKeyArrivesWhereItActsAndStays) {
  const struct {
    const char *key, *text;
    std::function<int()> read;
    int expected;
  } keys[] = {
      {"cf_use_time_online", "0", reads(ConfigStats::cfUseTimeOnline), 0},
      {"limit_back", "1", reads(ConfigStats::limitBack), 1},
      {"cf_state_request_local_event", "0", stored("cf_state_request_local_event"), 0},
      {"cf_time_request_event", "61", reads(ConfigStats::cfTimeRequestEvent), 61},
      {"sound_enable", "2", stored("cf_sound_enable"), 0},
      {"cf_rate_drop_ticket_dungeon", "62", reads(ConfigStats::RateDropTicketDungeon), 62},
      {"cf_rate_drop_ticket_secret_treasure", "63", stored("cf_rate_drop_ticket_secrettreasure"), 63},
      {"cf_increase_rate_drop_red_crystal", "64", stored("cf_increase_rate_drop_redcystal"), 64},
      {"cf_db_level", "7", reads(ConfigStats::cfDB_Level), 7},
      {"cf_data_promo", "[]", [] { return ConfigStats::promoData() == "[]"; }, true},
      {"cf_noti_gamemode", "0", reads(ConfigStats::NotiGameMode), 0},
      {"cf_state_request_pvp", "0", reads(ConfigStats::StateRequestPVP), 0},
      {"cf_military_rank_guild", "3", reads(ConfigStats::cfRpMilitaryRankUnlockGuild), 3},
      {"cf_military_rank_pvp", "5", reads(ConfigStats::cfRpMilitaryRankUnlockPVP), 5},
      {"cf_enable_chat", "0", stored("cf_enable_chat"), 0},
      {"cf_chat_amount", "65", stored("cf_chat_amount"), 65},
      {"cf_move_forward_rate", "200", [] { return ConfigStats::GetConfig().MoveForwardRate == 2; }, true},
      {"cf_move_backward_rate", "300", [] { return ConfigStats::GetConfig().MoveBackwardRate == 3; }, true},
      {"cf_tutorial", "2", reads(ConfigStats::cfTutorial), 2},
      {"cf_rate_hp_atk", "66", reads(ConfigStats::cfRateHpNAtk), 66},
      {"cf_show_banner", "0", [] { return ConfigStats::GetConfig().CfShowBanner; }, false},
      {"cf_level_show_ads_full", "67", [] { return ConfigStats::GetConfig().CfLevelShowAdsFull; }, 67},
      {"cf_tank_card_per_gacha", "[1]", [] { return ConfigStats::cfTankCardPerGacha() == "[1]"; }, true},
      {"cf_enable_tank3d", "1", reads(ConfigStats::cfEnableTank3D), 1},
      {"cf_timeout_level", "68", reads(ConfigStats::cfTimeOutLevel), 68},
      {"cf_timeout_limit", "69", reads(ConfigStats::cfTimeOutLimit), 69},
      {"LvShowRate", "7,9", [] { return SDKManager::Instance()->isShowRate(9); }, true},
      {"time_splash_scr", "0", stored("time_splash_scr"), 0},
      {"cf_ntcl_closeclick", "1", stored("cf_ntcl_clos_w_click"), 1},
      {"cf_post_ad_ntsplash", "250", [] { return PrefsBase::getFloat("cf_post_ad_ntsplash", 0) == 2.5f; }, true},
      {"cf_post_ad_ntfull2", "250", [] { return PrefsBase::getFloat("cf_post_ad_ntfull2", 0) == 1; }, true},
  };
  Values values;
  for (const auto& row : keys) values[row.key] = row.text;

  for (const std::optional<Values>& answer : {std::optional(values), std::optional<Values>()}) {
    HeldFetch& fetch = open();
    ASSERT_FALSE(ConfigStats::Instance());
    fetch.answer(answer);
    reachHome();
    for (const auto& row : keys) EXPECT_EQ(row.read(), row.expected) << row.key;
    EXPECT_EQ(FIRhelper::FirConfigGet("cf_chat_amount", std::int64_t{9}), answer ? 65 : 9);
  }
}

TEST_F(RemoteSettingsTest, ALateFetchCountsAtOnceAndABadKeyCostsNoOther) {
  HeldFetch& fetch = open();
  reachHome();
  fetch.answer(Values{{"cf_game_promo_android", R"({"ver": 3, "games": [{"name": "Half"}]})"},
                      {"cf_game_update_android", "[1"},
                      {"cf_more_game_android", R"({"id": "x"})"},
                      {"time_splash_scr", "2000000000"},
                      {"cf_time_request_event", "soon"},
                      {"cf_military_rank_guild", "-4"},
                      {"cf_military_rank_pvp", "4294967296"},
                      {"cf_move_forward_rate", "-180"},
                      {"cf_timeout_level", ""},
                      {"cf_timeout_limit", "90"}});
  EXPECT_EQ(PrefsBase::getInt("mem_ver_gamepromo", 0), 0);
  EXPECT_EQ(PrefsBase::getInt("time_splash_scr", 0), 1);
  for (const char* key : {"cf_time_request_event", "cf_military_rank_guild", "cf_military_rank_pvp",
                          "cf_move_forward_rate", "cf_timeout_level"}) {
    EXPECT_FALSE(PrefsBase::HasKey(key)) << key;
  }
  EXPECT_EQ(ConfigStats::cfTimeOutLimit(), 90);
}

TEST_F(RemoteSettingsTest, AnOptionalUpdateIsOfferedEveryThirtyHoursAndAForcedOneAlways) {
  const struct {
    int minutesLater;
    const char* update;
    bool isOffered;
  } starts[] = {{0, R"({"status": 1, "version": 20})", false},
                {0, R"({"status": 1, "version": 22, "day": 1})", false},
                {24 * 60, R"({"status": 1, "version": 22, "day": 1})", true},
                {1799, R"({"status": 1, "version": 22})", false},
                {3, R"({"status": 1, "version": 22})", true},
                {0, R"({"status": 2, "version": 22})", true},
                {0, "", true}};
  for (const auto& [minutesLater, update, isOffered] : starts) {
    sleep(minutesLater * 60'000LL);
    open().answer(Values{{"cf_game_update_android", update}});
    run(0.2f);
    EXPECT_EQ(shows("PopupUpdate"), isOffered) << update << " after " << minutesLater;
  }
}

TEST_F(RemoteSettingsTest, OtherGamesTakeTurnsAndAClickedOneStandsBackForADay) {
  std::string games;
  for (const char* name : {"A", "B", "C"}) {
    games += engine::format(R"({0}{{"name": "{1}", "pkg": "game.{1}", "appid": "1", "icon": "", "des": "a \"good\" one",
                                   "link": "ftp://never.opened", "ad_h": "wide.png"}})",
                            games.empty() ? "" : ",", name);
  }
  const auto list = [](int num) {
    std::string names;
    for (const auto& game : FIRhelper::getListGamePromo(num)) names += game->name;
    return names;
  };
  open().answer(Values{{"cf_game_promo_android", R"({"ver": "1", "games": [)" + games + "]}"}});
  EXPECT_EQ(FIRhelper::getGamePromo()->des, "a \"good\" one");
  for (const char* next : {"B", "C", "A"}) EXPECT_EQ(FIRhelper::nextGamePromo()->name, next);
  EXPECT_THAT((std::vector{list(2), list(2)}), ElementsAre("AB", "CA"));
  EXPECT_FALSE(FIRhelper::getGame4Native(MyAdNativeOrient::Vertical));
  for (const char* next : {"A", "B"}) EXPECT_EQ(FIRhelper::nextPromo4Native()->name, next);

  FIRhelper::onClickPromoGame(*FIRhelper::getGamePromo());
  for (const char* next : {"C", "B"}) EXPECT_EQ(FIRhelper::nextGamePromo()->name, next);
  PrefsBase::setInt("mem_idx_promo_ed", 0);
  open();
  EXPECT_EQ(list(3), "BCA");
  sleep(86'400'001);
  open();
  EXPECT_EQ(list(3), "ABC");
}

TEST_F(RemoteSettingsTest, PushTokensComeThroughTheQueueAndThePermissionIsAskedEverMoreRarely) {
  open();
  EXPECT_TRUE(push->follows("/topics/all"));
  std::thread([this] { push->listeners.token("abc"), push->listeners.token(""); }).join();
  EXPECT_EQ(FIRhelper::gcm_id(), "");
  frame();
  EXPECT_EQ(FIRhelper::gcm_id(), "abc");
  FIRhelper::SetActivePushNotificationsForUser(false);

  std::vector<int> daysAsked;
  for (int day = 0; day <= 10; ++day, sleep(86'400'000), open()) {
    if (push->asked) daysAsked.push_back(day);
  }
  EXPECT_THAT(daysAsked, ElementsAre(0, 1, 3, 5, 10));
  EXPECT_FALSE(push->follows("/topics/all"));
}

}
