/*
 * Plays the answers of the attribution service, installs and deep links, and checks what the game
 * stores, logs and derives from them. An answer names a media source and a campaign; together with
 * the country they choose which entry of the remote ad policy applies. The remote configuration
 * and the install can arrive in either order, so a policy may have to wait for its campaign. Many
 * tests call open a second time to show that the result comes from storage and not from the
 * answer.
 */
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/ServicesTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Link = engine::Attribution::Link;

class AttributionTest : public ServicesTest {
 protected:
  static SDKManager& sdk() { return *SDKManager::Instance(); }
  static ObjectAdsCf& policy() { return AdsHelper::Instance()->currConfig; }
  Texts installed(const engine::NamedTexts& data) {
    // Events logged before the answer are thrown away, so the result holds only those that the
    // answer caused.
    newEvents();
    attribution->answers.installed(data);
    return newEvents();
  }
  Texts linked(const char* value, Link::Status status = Link::Status::Found) {
    newEvents();
    attribution->answers.linked({.status = status, .values = {{"deep_link_value", value}}});
    return newEvents();
  }

  // One entry for everybody, one for two countries, and two for campaigns.
  const Values regions{{"ads_region_android", R"({
    "default": {"fullLevelStart": 2, "fullTotalOfday": 20, "cf_day_active": {"1,9": {"dCall": 3}}},
    "at,de": {"fullLevelStart": 3, "step_show_full": 5, "ad_va_divide": 7},
    "winter_any,summer_x_apl": {"fullLevelStart": 4},
    "spring": {"fullLevelStart": 5}})"}};
};

TEST_F(AttributionTest, TheInstallIsKeptAndLoggedWhenItIsNew) {
  open();
  run(1.1f);
  AppsFlyerHelperScript::Instance()->checkStartAF();
  EXPECT_EQ(attribution->starts, 1);
  std::vector<bool> outcomes;
  AppsFlyerHelperScript::OnConversionDataDone->add(&sdk(), [&](bool ok, std::string_view) { outcomes.push_back(ok); });
  // A failed answer is passed on as false and does not stop the later ones from being handled.
  attribution->answers.installUnknown("no network");
  newLogLines();

  EXPECT_THAT(installed({{"af_status", "\"Organic\""}}), ElementsAre("af_source_unknow", "af_cam_unknow"));
  // The names are put in lower case, the source gets underscores for its spaces, and the campaign
  // of 30 characters is cut to 25, which makes 32 with its prefix.
  EXPECT_THAT(
      installed({{"media_source", "Facebook Ads"}, {"campaign", "A campaign of thirty letters.."}, {"af_ad", "Tea"}}),
      ElementsAre("af_source_facebook_ads", "af_cam_a campaign of thirty lett"));
  EXPECT_THAT(newLogLines(), ElementsAre(R"(AdsMaxConversionData {"af_status ":"\"Organic\""})"));  // the first only
  EXPECT_THAT(outcomes, ElementsAre(false, true, true));

  open();
  // An unknown source after a restart neither logs anything nor replaces the stored one.
  EXPECT_THAT(installed({{"media_source", "Unknown_source"}}), IsEmpty());
  EXPECT_EQ(sdk().mediaSource + ", " + sdk().afAd, "facebook ads, tea");
}

TEST_F(AttributionTest, ALinkIsItsCampaignAndNamesItsSource) {
  open();
  // A link needs three parts and the status Found; this one has two, and the next comes with an
  // error.
  EXPECT_THAT(linked("a_b"), IsEmpty());
  EXPECT_THAT(linked("Summer_x_APL", Link::Status::Error), IsEmpty());
  EXPECT_FALSE(AppsFlyerHelperScript::Instance()->isGetData);
  EXPECT_THAT(linked("Summer_x_APL"), ElementsAre("af_depl_Summer_x_APL"));
  open();
  EXPECT_THAT(linked("Summer_x_APL"), IsEmpty());
  // The third part of the link names the source, and the comparison ignores case.
  EXPECT_TRUE(AppsFlyerHelperScript::Instance()->checkSameSource("apl"));
}

TEST_F(AttributionTest, ThePolicyIsThatOfTheCountryAndOfTheCampaignWhicheverAnswerComesFirst) {
  const struct {
    const char *country, *source, *campaign;
    int level;
  } cases[]{{"FR", "applovin_int", "autumn_1", 2},   {"", "applovin_int", "autumn_1", 2},
            {"DE", "applovin_int", "autumn_1", 3},   {"DE", "tapjoy_int", "winter_7", 4},
            {"FR", "applovin_int", "summer_x_1", 4}, {"FR", "tapjoy_int", "summer_x_1", 2},
            {"FR", "applovin_int", "summer_y_1", 2}, {"FR", "tapjoy_int", "spring_1", 5}};
  for (const auto& [country, source, campaign, level] : cases) {
    for (const bool isFetchFirst : {true, false}) {
      SCOPED_TRACE(engine::format("{0} {1} {2} {3}", country, source, campaign, isFetchFirst));
      // The stored campaign and country of the last case would otherwise decide this one. The
      // level is set to 1, which no case expects, so a policy that is not applied shows up.
      for (const char* key : {"mem_af_media_campain", "mem_countryCode"}) PrefsBase::setString(key, "");
      PrefsBase::setInt("cf_fullLevelStart", 1);
      HeldFetch& fetch = open(country);
      if (isFetchFirst) fetch.answer(regions);
      installed({{"media_source", source}, {"campaign", campaign}});
      if (!isFetchFirst) fetch.answer(regions);
      EXPECT_EQ(policy().fullLevelStart, level);
      EXPECT_THAT(AdsHelper::Instance()->dicRegionWait4Campain, IsEmpty());

      // No fetch is answered in this run, so the policy has to come from what the last one stored.
      open(country);
      EXPECT_EQ(policy().fullLevelStart, level);
      EXPECT_EQ(policy().fullTotalOfday, 20);
      EXPECT_FALSE(PrefsBase::HasKey("ad_va_divide"));  // which only the entry for everybody may set
    }
  }
}

TEST_F(AttributionTest, APolicyThatWaitsAsItselfKeepsItsRulesForDays) {
  open().answer(Values{{"ads_region_android", R"({"cany": {"cf_day_active": {"1,9": {"dCall": 3}}}})"}});
  // The entry is held back until an install names a campaign.
  ASSERT_EQ(AdsHelper::Instance()->dicRegionWait4Campain.size(), 1u);
  installed({{"campaign", "summer_1"}});
  open();
  ASSERT_TRUE(policy().getDayImpact());
  EXPECT_EQ(policy().getDayImpact()->deltaCall, 3);
}

TEST_F(AttributionTest, OnlyAPlayerFromIronSourceKeepsItsLogic) {
  PrefsBase::setString("mem_af_media_source", "ironsource_int");
  open().answer(Values{{"ads_region_android", R"({"default": {"cf_logic_iron": 1}})"}});
  // An install without a media source leaves the stored ironsource_int in place, so the logic
  // stays on until the next answer names another source.
  installed({{"af_ad", "tea"}});
  EXPECT_EQ(AdsHelper::Instance()->statusLogicIron(), 1);
  installed({{"media_source", "tapjoy_int"}});
  EXPECT_EQ(AdsHelper::Instance()->statusLogicIron(), 0);
}

TEST_F(AttributionTest, LevelsThatTheRulesNameGetAnEventOfTheirOwn) {
  open();
  // A range with a step names its two ends and the multiples of the step between them: 1-10:3
  // gives 1, 3, 6, 9 and 10, not 4 or 7. A step of 0 leaves only the ends, 14 and 16; the open
  // range 20-:5 gives 20 and 25. The bare 12 names no level.
  for (int level = 0; level <= 26; ++level) AppsFlyerHelperScript::logLevelAchieve(level, "12,1-10:3,14-16:0,20-:5");
  // Each of the 27 levels also sends the general event; these are counted and removed, so that
  // only the named ones remain below.
  EXPECT_EQ(std::erase_if(attribution->told, [](const auto& told) { return told.starts_with("af_level_achieved"); }),
            27u);
  EXPECT_THAT(attribution->told,
              ElementsAre("Level_success_0001 1", "Level_success_0003 3", "Level_success_0006 6",
                          "Level_success_0009 9", "Level_success_0010 10", "Level_success_0014 14",
                          "Level_success_0016 16", "Level_success_0020 20", "Level_success_0025 25"));
}

}
