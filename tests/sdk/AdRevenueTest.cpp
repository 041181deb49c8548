/*
 * Feeds paid ad impressions of several networks into FIRhelper and checks what analytics and the
 * attribution service receive. openIn starts a run in a country, answers the remote configuration,
 * settles the country's group and drains the events, so that a later newEvents returns only what
 * the test itself caused. The sums are kept in stored preferences, which is why some tests open
 * the game again halfway. AdMob's values count billionths of a dollar, those of the other networks
 * whole dollars.
 */
#include "sdk/ServicesTest.h"

namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;
using testing::SizeIs;

class AdRevenueTest : public ServicesTest {
 protected:
  void openIn(const char* country, const Values& remote = {}) {
    open(country).answer(remote);
    FIRhelper::checkGroupTier(country);
    newEvents();
  }
  // What an ad of AdMob that pays so many billionths of a dollar logs behind its impression.
  Texts admob(std::int64_t value) {
    // The impression comes first and is cut off below, so this call has to log at least one event.
    FIRhelper::logEventAdsPaidAdmob("win", "rewarded", "gam", "unit", value, value, "EUR");
    const Texts logged = newEvents();
    return {logged.begin() + 1, logged.end()};
  }
};

// With a share of 70, AdMob's 0.001234567 is logged as 0.000864 and each 0.01 as 0.007. The
// infinite revenue reaches neither service, and the AppLovin impression is told to attribution
// twice, under 3 and under 1.
TEST_F(AdRevenueTest, EachNetworkPostsItsShareToBothServices) {
  openIn("US", {{"cf_per_post_adva", "70"}, {"ads_region_android", R"({"default": {"is_log_admob_va2af_me": 1}})"}});
  FIRhelper::logEventAdsPaidAdmob("win", "rewarded", "gam", "a", 1'234'567, 0, "EUR");
  FIRhelper::logEventAdsPaidFb("win", "NATIVE", "b", 0.01);
  FIRhelper::logEventAdsPaidMax("win", "INTER", "google", "c", 0.01, "id", "US");
  FIRhelper::logEventAdsPaidIron("win", "Banner", "AdMob", "d", 0.01, "");
  FIRhelper::logEventAdsPaidIron("win", "Banner", "owls", "e", std::numeric_limits<double>::infinity(), "");
  EXPECT_THAT(newEvents(), ElementsAre("ad_impression admob rewarded gam a 0.000864 EUR",
                                       "ad_impression facebook native facebook b 0.007 USD",
                                       "ad_impression AppLovin inter google c 0.007 USD",
                                       "ad_impression ironSource Banner AdMob d 0.007 USD"));
  EXPECT_THAT(attribution->told, ElementsAre("0.000864196 EUR gam 1 win rewarded a",
                                             "0.007 USD facebook 13 win native b", "0.007 USD google 3 win inter c US",
                                             "0.007 USD google 1 win inter c US", "0.007 USD AdMob 2 win Banner d"));

  openIn("US", {{"ads_region_android", R"({"default": {"is_log_admob_va2af": 0, "ad_va_divide": 0}})"}});
  EXPECT_THAT(admob(1000), IsEmpty());
  EXPECT_THAT(attribution->told, IsEmpty());
}

TEST_F(AdRevenueTest, TheDailySumOfAllNetworksOutlivesARunAndBeginsAgainAtItsThreshold) {
  openIn("IT");
  EXPECT_THAT(admob(1'500'000), IsEmpty());
  FIRhelper::logEventAdsPaidFb("win", "native", "b", 0.0015);
  openIn("IT");
  // Three payments of 0.0015 make 0.0045, and two of them were made in the run before.
  EXPECT_THAT(admob(1'500'000), ElementsAre("Daily_Ads_Revenue 0.0045 USD", "Daily_Ads_Revenue_2 0.0045 USD"));
  // Nothing is logged for 0.0039, so the 0.0045 that was just reported no longer counts.
  EXPECT_THAT(admob(3'900'000), IsEmpty());

  PrefsBase::setFloat("mem_paid_admob_ltv", 2'500'000);  // in AdMob's own units
  EXPECT_THAT(admob(2'000'000), ElementsAre("Daily_Ads_Revenue 0.0045 USD", "Daily_Ads_Revenue_2 0.0045 USD"));
}

TEST_F(AdRevenueTest, TheCountryChoosesTheThresholdUnlessRemoteConfigurationDoes) {
  // A list holds one threshold for each group, in ten-thousandths of a dollar: of 20,30,40 Italy
  // in group 2 takes 30, which makes 3 thousandths. Vietnam in group 3 finds no third number in
  // 20,30 and gets 10 instead.
  const struct {
    const char* country;
    Values remote;
    std::int64_t threshold;  // in thousandths of a dollar
    int group;
  } cases[]{{"us", {}, 100, 1},
            {"", {}, 100, 1},
            {"VN", {}, 1, 3},
            {"VN", {{"cf_threshold_troasgr", "20,30"}}, 10, 3},  // stored, and unreadable at the next start too
            {"us", {{"cf_threshold_troasgr", "20,x,40"}}, 2, 1},
            {"IT", {{"cf_threshold_troasgr", "20,30,40"}}, 3, 2},
            {"IT", {{"cf_threshold_troas", "50"}}, 5, 2}};
  // Without this the first case, which pays 0.099, would pass the milestone at 0.047 and log more
  // than the events expected here.
  PrefsBase::setFloat("mem_tcpa_ltv_top", 1);  // beyond the milestones
  for (const auto& [country, remote, threshold, group] : cases) {
    openIn(country, remote);
    // This start gets no remote values, so the threshold has to come from what the first one
    // stored.
    openIn(country);
    // The payments reach 99% and then 101% of the threshold: for 3 they are 2'970'000 and 60'000.
    // Crossing it also clears the sum for the next case.
    EXPECT_THAT(admob(threshold * 990'000), IsEmpty()) << threshold;
    EXPECT_THAT(admob(threshold * 20'000),
                ElementsAre(testing::_, testing::StartsWith(engine::format("Daily_Ads_Revenue_{0} ", group))));
  }
}

TEST_F(AdRevenueTest, EachMilestoneOfTheTotalIsPassedOnce) {
  // On the scale of the table above this is ten dollars, far beyond the 0.601 paid here, so no
  // daily event mixes with the milestones.
  openIn("US", {{"cf_threshold_troas", "100000"}});
  EXPECT_THAT(admob(40'000'000), IsEmpty());
  openIn("US");
  EXPECT_THAT(admob(60'000'000),
              ElementsAre("AdLTV_OnDay_Top50Peercent 0.047 USD", "AdLTV_OnDay_Top40Peercent 0.066 USD",
                          "AdLTV_OnDay_Top30Peercent 0.092 USD"));
  EXPECT_THAT(attribution->told, testing::Contains("AdLTV_OnDay_Top40Peercent"));
  EXPECT_THAT(admob(1'000'000), IsEmpty());
  EXPECT_THAT(admob(500'000'000), SizeIs(2));
}

TEST(AdNamesTest, FormatsAndSourcesHaveOneNameEach) {
  const struct {
    const char *source, *ofAdmob, *ofMediators;
  } cases[]{{"", "adsource_null", "adsource_null"},  {"Liftoff Monetize", "liftoff monetize", "vungle"},
            {"Google Ad Manager", "gam", "gam"},     {"Unity via AdMob", "unity", "unity"},
            {"DT Exchange", "dt exchange", "fyber"}, {"Bıgo Ads", "bıgo ads", "bigo"}};
  for (const auto& [source, ofAdmob, ofMediators] : cases) {
    EXPECT_EQ(FIRhelper::getAdsourceAdmob(source), ofAdmob);
    EXPECT_EQ(FIRhelper::getAdsourceMax(source), ofMediators);
  }
  for (const auto& [type, name] : {std::pair(9, "native_full"), {12, "native_custome"}, {13, "unknow_13"}}) {
    EXPECT_EQ(FIRhelper::getAdformatAdmob(type), name);
  }
}

}
