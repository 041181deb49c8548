/*
 * Drives the game through open() and a held fetch whose answer() hands over remote settings, then
 * checks what was stored, shown or reported. Stored values outlive later open() calls, so the
 * order of openings matters within a test. Time passes through sleep(), in milliseconds, and
 * queued work needs run() or frame() before its result can be checked. FIRhelper remembers turns
 * and clicks between calls, so many expectations depend on the ones above them.
 */
#include <thread>

#include "data/ConfigStats.h"
#include "engine/drawing/Pixels.h"
#include "engine/Files.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/promotion/ImageLoader.h"
#include "sdk/promotion/PromoGameOb.h"
#include "sdk/ServicesTest.h"
#include "support/FlakyServer.h"
#include "support/WatchLog.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using RemoteSettingsTest = ServicesTest;

TEST_F(RemoteSettingsTest, ALateFetchCountsAtOnceAndABadKeyCostsNoOther) {
  HeldFetch& fetch = open();
  reachHome();
  // The error is announced before answer(), because that call takes the settings in at once: the
  // checks follow it with no frame between.
  expectError("get price unit player config");
  fetch.answer(Values{{"cf_game_promo_android", R"({"ver": 3, "games": [{"name": "Half"}]})"},
                      {"cf_game_update_android", "[1"},
                      {"cf_more_game_android", R"({"id": "x"})"},
                      {"time_splash_scr", "2000000000"},
                      {"cf_time_request_event", "soon"},
                      {"cf_military_rank_pvp", "4294967296"},
                      {"cf_move_forward_rate", "-180"},
                      {"cf_price_unit", "[1"},
                      {"cf_ads_placement", "[1]"},
                      {"cf_timeout_level", ""},
                      {"cf_timeout_limit", "90"}});
  // Version 3 isn't stored for a list whose single game has nothing but a name.
  EXPECT_EQ(PrefsBase::getInt("mem_ver_gamepromo", 0), 0);
  EXPECT_EQ(PrefsBase::getInt("time_splash_scr", 0), 1);
  // A refused value leaves no key at all, so a reader's own default still applies. For example,
  // 4294967296 is 2 to the power of 32 and doesn't fit a 32-bit int.
  for (const char* key : {"cf_time_request_event", "cf_military_rank_pvp", "cf_move_forward_rate", "cf_timeout_level",
                          "cf_ads_placement"}) {
    EXPECT_FALSE(PrefsBase::HasKey(key)) << key;
  }
  EXPECT_EQ(ConfigStats::cfTimeOutLimit(), 90);
}

TEST_F(RemoteSettingsTest, AnOptionalUpdateIsOfferedEveryThirtyHoursAndAForcedOneAlways) {
  // The rows build on each other, because the clock and the stored settings carry over. With
  // "day": 1, version 22 is offered after 24 * 60 = 1440 minutes. Without it the wait is 1800
  // minutes, so 1799 is too early and 3 more make 1802. Status 2 needs no further wait, and the
  // last row shows that the forced offer outlives the answer that brought it.
  const struct {
    int minutesLater;
    const char* update;
    bool isOffered;
  } starts[] = {{0, R"({"status": 1, "version": 20})", false},
                {0, R"({"status": 2, "version": 21})", false},  // the player's own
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
    games += engine::format(R"({0}{{"name": "{1}", "pkg": "game.{1}", "appid": "1", "icon": "https://icons.invalid/{1}",
                                   "des": "a \"good\" one", "link": "ftp://never.opened", "ad_h": "wide.png"}})",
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
  // Each call goes on where the last one stopped: A and B, then C and round again to A. The braces
  // evaluate the two calls from left to right, which the expected order relies on.
  EXPECT_THAT((std::vector{list(2), list(2)}), ElementsAre("AB", "CA"));
  // The games carry a picture under ad_h alone, so nothing fits the vertical orientation. Asking
  // in vain doesn't use up a turn, as A still comes first below.
  EXPECT_FALSE(FIRhelper::getGame4Native(MyAdNativeOrient::Vertical));
  for (const char* next : {"A", "B"}) EXPECT_EQ(FIRhelper::nextPromo4Native()->name, next);

  // A is current here, so only B and C take turns afterwards. This click doesn't count for native
  // ads, where A is still offered in the loop below.
  FIRhelper::onClickPromoGame(*FIRhelper::getGamePromo());
  for (const char* next : {"C", "B"}) EXPECT_EQ(FIRhelper::nextGamePromo()->name, next);
  for (const char* clicked : {"B", "C", "A"}) {
    const auto game = FIRhelper::getGame4Native(MyAdNativeOrient::Horizontal);
    EXPECT_EQ(game->name, clicked);
    FIRhelper::onclickNativePromo(*game);
  }
  EXPECT_EQ(PrefsBase::getString("mem_game_ntpromo_click", "?"), "");  // once all are clicked, all begin again
  EXPECT_THAT(*events, testing::IsSupersetOf({"click_promo", "click_promont"}));
  // One click on the current game and three native ones make four.
  EXPECT_THAT(attribution->told,
              Contains("af_cross_promotion_click 1 cross_promo_campaign invalid.kettlebrigade").Times(4));

  EXPECT_FALSE(FIRhelper::getGameHasIcon());
  for (const std::string name : {"A", "C"}) {  // a clicked game only when no other has an icon
    // The file name has to be derived from the same address as in the settings, or the icon isn't
    // found. In the first round only A has one and is returned although it was clicked; in the
    // second C has one too and goes first.
    const std::string icon = ImageLoader::url2nameData("https://icons.invalid/" + name, 1);
    engine::Files::write(DownLoadUtil::pathCache() / icon, engine::Pixels(4, 4).toPng());
    EXPECT_EQ(FIRhelper::getGameHasIcon()->name, name);
  }

  // With the turn back at zero, the order shows the click alone: A falls behind B and C. After
  // 86,400,001 ms, one more than a day, A leads again.
  PrefsBase::setInt("mem_idx_promo_ed", 0);
  open();
  EXPECT_EQ(list(3), "BCA");
  sleep(86'400'001);
  open();
  EXPECT_EQ(list(3), "ABC");
}

TEST_F(RemoteSettingsTest, TheCatalogueIsDownloadedOnceForEachAddress) {
  open();
  const std::string address = "https://shop.invalid/catalogue";
  FlakyServer web;
  web.lie(address, "first");
  PrefsBase::setString("mem_link_inapp", "101" + address);
  // The server's content changes after the first round, so a second download would replace "first"
  // in the file.
  for (int i = 0; i < 2; ++i) {
    FIRhelper::getListSkuApp();
    run(0.1f);
    EXPECT_EQ(engine::Files::read("files/cf_ina_ga.txt"), "first");
    web.lie(address, "second");
  }
}

TEST_F(RemoteSettingsTest, PushTokensComeThroughTheQueueAndThePermissionIsAskedEverMoreRarely) {
  open();
  EXPECT_TRUE(push->follows("/topics/all"));
  // join() makes sure that both tokens were delivered before the check. The id is still empty
  // then, because only frame() passes them on, and the empty token that came last doesn't replace
  // "abc".
  std::thread([this] { push->listeners.token("abc"), push->listeners.token(""); }).join();
  EXPECT_EQ(FIRhelper::gcm_id(), "");
  frame();
  EXPECT_EQ(FIRhelper::gcm_id(), "abc");
  std::thread([this] { push->listeners.message("us", {{"gift", "tea"}}); }).join();
  frame();
  EXPECT_THAT(writtenLines(), Contains(EndsWith("fir OnMessageReceived gift: tea")));
  FIRhelper::SetActivePushNotificationsForUser(false);

  std::vector<int> daysAsked;
  // Day 0 is the opening at the top of the test; each step then sleeps a day and opens again. The
  // gaps between requests are 1, 2, 2 and 5 days.
  for (int day = 0; day <= 10; ++day, sleep(86'400'000), open()) {
    if (push->asked) daysAsked.push_back(day);
  }
  EXPECT_THAT(daysAsked, ElementsAre(0, 1, 3, 5, 10));
  EXPECT_FALSE(push->follows("/topics/all"));
}

}
