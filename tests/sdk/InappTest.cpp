/*
 * Buys products from a local store and checks prices, rewards, ad removal and revenue events
 * across restarts and shifted clocks. The fixture writes a catalogue, a country and a remembered
 * price before fetchInitialProducts reads them. obtain buys a product, and comeBack moves the
 * clock, restarts the game and answers its request for the server's time. Each daily reward adds
 * its day number to days, so that list tells the history of a test. Subscriptions go by the
 * device's clock, daily packs by the server's date.
 */
#include "engine/Files.h"
#include "engine/Preferences.h"
#include "framework/ScriptedCarrier.h"
#include "platform/Device.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/RecordingAnalytics.h"
#include "sdk/store/InappHelper.h"
#include "support/ShoppingTest.h"

namespace {

using testing::ElementsAre;

// Numbers may be written as numbers or as text, as period and vip show. The two removeads values
// differ in reach: 1 counts for getRemoveAdsFull only, while 4 also satisfies getRemoveAllAds.
constexpr char Catalogue[] = R"({
  "default": {"consum": [{"id": "week", "pkg": "game.week", "price": "$1", "period": "7"}]},
  "ad": {"consum": [{"id": "week", "pkg": "game.week", "price": "1 €", "period": "7"}]},
  "vn": {
    "consum": [
      {"id": "week", "pkg": "game.week", "price": "25k", "period": 7, "vip": "2", "mem_price": 1, "receiver":
        {"money": "gold:500,gem:20", "items": "a:1,b:x,c:3", "equipments": "tank_3:1#2#3", "other": 1}}],
    "non_consum": [{"id": "quiet", "pkg": "game.quiet", "price": "70k", "period": 9, "receiver": {"removeads": 1}}],
    "sub": [{"id": "month", "pkg": "game.month", "price": "99k", "period": 3, "receiver": {"removeads": 4}},
            {"id": "day", "pkg": "game.day", "price": "9k", "period": 1},
            {"id": "life", "pkg": "game.life", "price": "999k", "period": 36500}]}})";

// Plays with a downloaded catalogue, and writes down every day that is rewarded.
class InappTest : public ShoppingTest {
 protected:
  InappTest() {
    engine::Files::write("files/cf_ina_ga.txt", Catalogue);
    PrefsBase::setString("mem_countryCode", "vn");
    PrefsBase::setString("game.week", "24k");
    inapp().fetchInitialProducts();
    listen();
  }

  static InappHelper& inapp() { return *InappHelper::Instance(); }

  void listen() {
    // A restart builds the store and the callbacks anew, so both have to be set up again after
    // each one.
    store().customer = engine::LocalStore::Customer::Agrees;
    for (auto* reward : {&InappHelper::SubCallback, &InappHelper::FakeSubDailyCallback}) {
      (*reward)->add([this](const std::string&, int day) { days.push_back(day); });
    }
  }

  void obtain(const std::string& id) {
    inapp().BuyPackage(id, "test", [](const PurchaseCallback& answer) { EXPECT_EQ(answer.status, 1); });
    run(0.1f);
  }

  // The server's time, if it is asked for, is the given date.
  void comeBack(std::int64_t later, const std::string& serverDate = "") {
    sleep(later);
    Driver::restart();
    listen();
    // The carrier has to be in place before the game reaches its home screen, or the request for
    // the time would not be caught.
    const auto requests = ScriptedCarrier::install();
    shortcuts::waitForHome(*this);
    run(0.1f);
    for (auto& sent : *requests) {
      if (sent.request.url.starts_with("http://time")) sent.answered({.ok = true, .headers = {{"date", serverDate}}});
    }
    run(0.1f);
  }

  std::vector<int> days;
};

TEST_F(InappTest, TheCatalogueOfThePlayersCountryIsRead) {
  // The remembered 24k wins over the 25k of the catalogue, because this entry sets mem_price. The
  // default entry lacks it, so further down $1 is returned although 24k is still stored.
  EXPECT_EQ(inapp().getPrice("week"), "24k");
  EXPECT_EQ(inapp().getPointVip("week"), 2);
  // The catalogue gives it a period of 9, but a product that is bought for good has no daily
  // reward.
  EXPECT_EQ(inapp().getDayReward("quiet"), 0);
  EXPECT_EQ(inapp().getMoneyRcv("week", "gold"), 500);
  EXPECT_EQ(inapp().getItemRcv("week", "a"), 1);
  EXPECT_EQ(inapp().getItemRcv("week", "c"), 0);  // it stands behind a pair that can't be read
  EXPECT_THAT(inapp().getEquipmentRcv("week", "tank_3")->listValue, ElementsAre(1, 2, 3));
  EXPECT_EQ(inapp().getReceiver("week").countAllItemRcv(), 5);
  EXPECT_TRUE(inapp().getRemoveAdsFull("quiet") && !inapp().getRemoveAllAds("quiet") &&
              inapp().getRemoveAllAds("month"));
  EXPECT_EQ(inapp().getPrice("unknown"), "");

  for (const char* const elsewhere : {"de", "ca"}) {  // Canada, though Catalan is spoken in Andorra
    PrefsBase::setString("mem_countryCode", elsewhere);
    inapp().fetchInitialProducts();
    EXPECT_EQ(inapp().getPrice("week"), "$1");
  }
}

TEST_F(InappTest, ABrokenCatalogueIsRefused) {
  // In order: a list instead of an object, a product without a price, a vip that is no number, and
  // two products with the same pkg.
  for (const char* broken :
       {"[]", R"({"a": {"sub": [{"id": "x", "pkg": "y"}]}})",
        R"({"a": {"sub": [{"id": "x", "pkg": "y", "price": "", "vip": "many"}]}})",
        R"({"a": {"sub": [{"id": "x", "pkg": "y", "price": ""}, {"id": "z", "pkg": "y", "price": ""}]}})"}) {
    std::map<std::string, InappCountryOb> countries;
    EXPECT_ANY_THROW(InappUtil::parserDataSkus(broken, countries)) << broken;
  }
  engine::Files::write("files/cf_ina_ga.txt", std::string_view(Catalogue).substr(0, 100));
  expectError("the catalogue of products");
  inapp().fetchInitialProducts();
  EXPECT_NE(inapp().getPrice("gems_6"), "");  // the game's own is read
}

TEST_F(InappTest, ASubscriptionPaysOnceADayAndTakesItsAdRemovalAlongWhenItEnds) {
  obtain("month");
  // An hour later it is still the first day, and two days back lies before the purchase; neither
  // pays again.
  comeBack(Hour);
  comeBack(-2 * Day);
  EXPECT_THAT(days, ElementsAre(1));
  EXPECT_TRUE(AdsHelper::isRemoveAds(1));

  // The moves add up to two days and an hour after the purchase, which is day 3, the last of the
  // period. One more day ends the subscription and with it the removal of ads.
  comeBack(4 * Day);  // the second day is missed
  comeBack(Day);
  EXPECT_THAT(days, ElementsAre(1, 3));
  EXPECT_EQ(inapp().GetPurchaseDate("month"), 0);
  EXPECT_FALSE(AdsHelper::isRemoveAds(0));

  obtain("month");
  EXPECT_THAT(days, ElementsAre(1, 3, 1));
}

TEST_F(InappTest, ASubscriptionThatIsRenewedBeforeItsEndBeginsAnewAfterIt) {
  obtain("month");
  comeBack(2 * Day);
  // The first period still runs, so this purchase pays nothing yet. Its day 1 comes three days
  // after the first purchase, when the old period is over.
  obtain("month");
  comeBack(0);
  EXPECT_THAT(days, ElementsAre(1, 3));
  comeBack(Day);
  EXPECT_THAT(days, ElementsAre(1, 3, 1));
}

// The 36500 days of "life" are 3,153,600,000 seconds, more than a signed 32-bit number holds; an
// end that had wrapped round would lie in the past.
TEST_F(InappTest, TheShortestAndTheLongestSubscriptionRunUntilTheyExpire) {
  for (const char* id : {"day", "life"}) {
    obtain(id);
    EXPECT_GT(inapp().GetPurchaseDate(id), 0) << id;
  }
  comeBack(Day);
  EXPECT_EQ(inapp().GetPurchaseDate("day"), 0);
  EXPECT_THAT(days, ElementsAre(1, 1, 2));
}

TEST_F(InappTest, TheStoreNamesASubscriptionToADeviceThatDoesNotKnowIt) {
  obtain("month");
  run(0.1f);
  // Without its date and its record of paid days the device has forgotten the subscription. The
  // store reports it at the next start, and it begins again with day 1.
  for (const char* key : {"month_date", "iap_month_paid_out"}) engine::Preferences::shared().remove(key);
  comeBack(Day);
  EXPECT_GT(inapp().GetPurchaseDate("month"), 0);
  EXPECT_THAT(days, ElementsAre(1, 1));
}

TEST_F(InappTest, AClockThatWasOnceAheadCostsASubscriptionAtMostTheDayOnWhichItIsPutRight) {
  obtain("month");
  comeBack(30 * Day);
  EXPECT_EQ(inapp().GetPurchaseDate("month"), 0);
  EXPECT_FALSE(AdsHelper::isRemoveAds(1));
  // An expired subscription is not erased for good: once the clock is back inside its period, its
  // date and the removal of ads return.
  comeBack(-30 * Day);
  EXPECT_GT(inapp().GetPurchaseDate("month"), 0);
  EXPECT_TRUE(AdsHelper::isRemoveAds(1));

  obtain("life");
  comeBack(100 * Day);
  comeBack(-100 * Day);
  // "life" pays day 101 while the clock is ahead and nothing when it is put back.
  EXPECT_THAT(days, ElementsAre(1, 1, 101));
  comeBack(Day);
  // A day later both subscriptions pay their day 2, so the 101 paid before does not block the
  // lower numbers.
  EXPECT_THAT(days, ElementsAre(1, 1, 101, 2, 2));
}

TEST_F(InappTest, ADailyPackBeginsOnTheDayOfThePlayersWall) {
  engine::Device::current().setClock(now(), -10 * Hour);  // where it is still the first of January
  inapp().handlePurchaseSuc({.sku = "game.week", .date = now(), .isTest = true});
  // A day is numbered as the year times 365 plus the day of the year, so the first of January 2024
  // is 738761.
  EXPECT_EQ(inapp().listCurr.listWithId.at("week")->dayPurchased, 2024 * 365 + 1);
}

TEST_F(InappTest, ADailyPackGoesByTheServersDate) {
  obtain("week");
  // The device has moved on three days, but the server still names the day of the purchase, so
  // nothing is paid.
  comeBack(3 * Day, "Tue, 02 Jan 2024 12:00:00 GMT");
  comeBack(0, "Mon, 08 Jan 2024 12:00:00 GMT");
  comeBack(0, "Mon, 08 Jan 2024 13:00:00 GMT");
  comeBack(0, "Tue, 09 Jan 2024 12:00:00 GMT");
  // From the 2nd to the 8th is day 7, the last of the pack, and it is paid once although the game
  // starts twice that day. The 9th would be day 8, so the pack ends and its date is cleared.
  EXPECT_THAT(days, ElementsAre(1, 7));
  EXPECT_EQ(inapp().listCurr.listWithId.at("week")->dayPurchased, 0);
}

TEST_F(InappTest, WhatIsKeptForEverIsRestoredAtTheStart) {
  obtain("quiet");
  // Clearing the stored flag means that the removal of ads can only come back from the purchase
  // itself.
  PrefsBase::setInt("key_mem_rm_ads", 0);
  comeBack(0);
  EXPECT_TRUE(AdsHelper::isRemoveAds(0));
  EXPECT_FALSE(AdsHelper::isRemoveAds(1));
}

TEST_F(InappTest, OnlyRealPurchasesAreReportedAsRevenue) {
  PrefsBase::setString("key_ads_identify", "0a1b2c");  // without one it would be a test device
  const auto events = RecordingAnalytics::install();
  obtain("quiet");
  EXPECT_THAT(*events, testing::Not(testing::Contains("IAP_suc_purchase")));

  store().customer = engine::LocalStore::Customer::Hesitates;
  obtain("week");
  // This purchase is reported by hand, with a price and a currency and without isTest, and so
  // counts as revenue. The dot of the sku becomes an underscore in the name of the event.
  inapp().handlePurchaseSuc({.sku = "game.week", .currency = "USD", .price = 2, .date = now()});
  EXPECT_THAT(*events, testing::IsSupersetOf({"IAP_suc_purchase", "IAP_suc_game_week"}));
}

}
