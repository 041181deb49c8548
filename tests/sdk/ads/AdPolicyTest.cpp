/*
 * Feeds policy texts, JSON and settings to the ad configuration and checks what it makes of them,
 * including broken, short and oversized input. Some tests parse straight into an ObjectAdsCf of
 * their own; others pass settings through start() and look at what ads() has put in force. A
 * recurring rule is that a bad entry is dropped or replaced by a default while its sound
 * neighbours stay. Later tests follow the values further, through saving, campaign and session
 * conditions, and the building of placements.
 */
#include <nlohmann/json.hpp>

#include "sdk/ads/admob/AdsAdmobMy.h"
#include "sdk/ads/AdsTest.h"
#include "sdk/ads/MyOpenAdsOb.h"
#include "sdk/ads/networks/InGameAds.h"
#include "sdk/app/PrefsBase.h"
#include "support/WatchLog.h"

namespace {

using namespace testing;
using Ids = std::vector<int>;
using AdPolicyTest = AdsTest;

engine::Json json(std::string_view text) {
  return engine::parseJson(text, "test");
}

TEST_F(AdPolicyTest, AnOrderIsARingAndATail) {
  // "cir:" gives the ring and "re:" the tail, and a part that is absent or empty keeps its former
  // value. In "cir:3,x,4#re:0" the x is dropped, leaving 3 and 4. A later "cir:" replaces an
  // earlier one, so the third text ends with 9. For "ru" an 8 in the ring becomes 3:
  // "cir:8,3#re:0" gives the ring 3, 3 and moves the 8 to the tail, making it 0, 8.
  const struct {
    std::string country, text;
    Ids ring, tail;
  } cases[]{{"vn", "cir:3,x,4#re:0", {3, 4}, {0}},     {"vn", "re:5", {1}, {5}},
            {"vn", "cir:7#CIR:8#cir:,9,##", {9}, {2}}, {"vn", "", {1}, {2}},
            {"vn", "cir:8,3#re:0", {8, 3}, {0}},       {"ru", "cir:8,3#re:0", {3, 3}, {0, 8}},
            {"ru", "cir:8#re:0,18", {3}, {0, 18}}};
  for (const auto& [country, text, ring, tail] : cases) {
    ObjectAdsCf policy(country);
    policy.statusLogicIron = 1;
    // Sets a known order first, so that the cases can show which half the second text left alone.
    policy.parSerStepGift("cir:1#re:2");
    policy.parSerStepGift(text);
    EXPECT_EQ(policy.giftStepShowCircle, ring) << text;
    EXPECT_EQ(policy.giftStepShowRe, tail) << text;
  }
}

TEST_F(AdPolicyTest, ListsKeepTheirSoundEntries) {
  start();
  ObjectAdsCf policy;
  // Of the six pieces two survive: dropped are the empty one, the range running backwards from 10
  // to 5, the negative count and the unreadable x. A count of 0 is accepted.
  policy.parserIntervalnumoverShow("1,10,2;;10,5,3;20,30,-1;40,50,x;60,70,0", true);
  EXPECT_EQ(policy.listIntervaltoString(policy.fullListIntervalShow), "1,10,2;60,70,0");

  // The range 1 to 5 includes level 5. The rule for 6 to 9 carries no order and is therefore not
  // kept.
  policy.parserFullStepLevelShow("1;5;cir:3#re:0&6;9;&x");
  EXPECT_THAT(policy.GetStepLevelShowfull(5)->fullStepShowCircle, ElementsAre(3));
  EXPECT_FALSE(policy.GetStepLevelShowfull(6));

  // The third field of the second text is unreadable and comes out as 5, not as the 3 of the
  // shorter text before it.
  for (const char* text : {"1,2,3", "4,7,x,1,1,1"}) policy.parserFullRw(text);
  EXPECT_EQ(std::tuple(policy.fullRwType, policy.fullRwNumSession, policy.fullRwNumTotal), std::tuple(4, 7, 5));

  // The type is spelled out because parserDayActive() also takes parsed JSON, as it does below.
  policy.parserDayActive(std::string("1,7,60,3;8,30,0,0"));
  // The text gives seconds and the rule holds milliseconds: 60 becomes 60000, and is written back
  // as 60.
  EXPECT_EQ(policy.getDayImpact()->deltaTime, 60000);
  EXPECT_EQ(policy.dayActiveToString(), "1,7,60,3;8,30,0,0");
  // One value serves each range in the key. The backward range 5,2 and the range 0,0 are dropped,
  // the missing fourth number becomes 0, and the result replaces the rules read before.
  policy.parserDayActive(json(R"({"2,3;5,9;5,2;0,0": {"dtShow": 40}})"));
  policy.parserDayActive(json("{}"));  // which has nothing to say
  EXPECT_EQ(policy.dayActiveToString(), "2,3,40,0;5,9,40,0");
  EXPECT_FALSE(policy.getDayImpact()) << "none of the new rules is for the first day";
  EXPECT_THROW(policy.parserDayActive(json(R"({"1,2": null})")), engine::JsonError);

  // A missing or unusable number becomes 0, and a null entry still takes a place in the list. The
  // quote inside "gift" has to be escaped again when specialData is written, since
  // parSerSpecialStep() reads that text back.
  policy.parSerSpecial(
      json(R"({"type": "1", "data": [{"end": 5, "gift": "cir:\"1"}, null, {"start": 2, "end": []}]})"));
  EXPECT_EQ(policy.specialData, R"([{"start":0,"end":5,"delta":0,"gift":"cir:\"1"},{"start":0,"end":0,"delta":0},)"
                                R"({"start":2,"end":0,"delta":0}])");
  policy.parSerSpecialStep();
  EXPECT_EQ(policy.listSpecialShow.at(0).stepGift, "cir:\"1");
}

TEST_F(AdPolicyTest, NoTextEndsTheStart) {
  // Nothing is asserted: the test passes if no text throws or crashes. Among them are a number too
  // large for 32 bits, the largest 32-bit value, which overflows when scaled or added to, and
  // bytes that are no valid UTF-8.
  for (const char* text : {"#", ",,;;&&", "cir:99999999999#re:-1,100,20", "a,b,cdefghij#full_x,,abcdefg", "[1,[]]",
                           "1,2147483647,2147483647,2147483647,0,0", "\xff\xfe{0}{"}) {
    Settings settings;
    for (const char* key :
         {"cf_step_banner", "cf_step_full", "cf_step_gift", "cf_full2StepShow", "cf_fullNumover", "cf_fullsteplevel",
          "cf_fullrw", "cf_full_dayactive", "cf_special_data", "cf_placement_full", "cf_placement_banner",
          "cf_placement_gift", "mytarget_full_floor_ecpm", "mem_cf_ntfull_lic"}) {
      settings[key] = text;
    }
    start(settings);
    // Showing ads and configuring again makes the code work with the texts after the start has
    // read them.
    ads().showBanner("any", {});
    ads().showFull("any", 1, {.isAllowShow2 = true}, {});
    ads().configWithRegion(true);
    run(3);
  }
}

TEST_F(AdPolicyTest, ItOutlivesSavingAndCopying) {
  start({{"cf_full_dayactive", "1,7,60,3"}, {"cf_step_full", "x"}, {"cf_full2Flag4VN", 3}, {"cf_bn_tstart_show", 9}},
        [] { PrefsBase::setInt("mem_dt_iam", 1); });
  ObjectAdsCf copy, loaded;
  copy.coppyFromOther(&ads().currConfig);
  // Copying a policy onto itself must leave it whole; an assignment that cleared its lists first
  // would lose them here.
  copy.coppyFromOther(&copy);
  // Differs from the running policy, so finding 7 after the load proves that the copy was what got
  // stored.
  copy.giftTotalOfday = 7;
  copy.saveAllConfig();
  loaded.loadFromStore();
  EXPECT_EQ(loaded.dayActiveToString(), "1,7,60,3");
  EXPECT_EQ(std::pair(loaded.giftTotalOfday, loaded.bnTimeStartShow), std::pair(7, 9));
  EXPECT_THAT(loaded.fullStepShowRe, ElementsAre(0, 10, 20)) << "the built-in order";
  EXPECT_EQ(std::pair(loaded.full2TypeShow, loaded.full2Sessiontime), std::pair(0, 1800));
}

TEST_F(AdPolicyTest, ARuleGoesToTheFirstNameAndIsCopiedForNewOnes) {
  start();
  // Has to be announced before the call: the list given as "lv" of "bad" is reported as an error.
  expectError("parserConfigAdsPlacement");
  // In the list of names the empty ones are skipped. The first, bn_a, gets the rule itself, with
  // "1" read as 1, 2.6 rounded to 3 and true taken as 1. The new name cl_a gets a copy whose
  // typeAd is 0, while old already has a rule and keeps its 7. The entry behind the broken one
  // ends up without a rule.
  ads().parserConfigAdsPlacement(R"({"old": {"flag": 7}, ",bn_a,,cl_a,old": {"flag": "1", "lv": 2.6, "type_ad": true},
                                     "bad": {"lv": []}, "never": {}})");
  // Dereferences the result, so it may be used only for names that have a rule; "never" is looked
  // up directly for that reason.
  const auto rule = [](const char* name) { return *ads().getCfAdsPlacement(name, -1); };
  EXPECT_EQ(std::tuple(rule("bn_a").flagShow, rule("bn_a").lvStart, rule("bn_a").typeAd), std::tuple(1, 3, 1));
  EXPECT_EQ(std::tuple(rule("cl_a").flagShow, rule("cl_a").lvStart, rule("cl_a").typeAd), std::tuple(1, 3, 0));
  EXPECT_EQ(rule("old").flagShow, 7);
  EXPECT_FALSE(ads().getCfAdsPlacement("never", -1));
}

TEST_F(AdPolicyTest, ACampaignsPolicyWaitsUntilTheCampaignIsKnown) {
  // Checked against "Abc_def_fb_123" without regard to case. Commas separate alternatives, and
  // "any" stands for whatever lies between two pieces: "ABC_any_fb" fits, while "abc_any_xx" fails
  // for want of its second piece.
  const std::pair<const char*, bool> cases[]{
      {"abc_any_xx", false}, {"abc_def", true}, {"x,ABC_any_fb", true}, {"ab", false}, {"cany", true}};
  for (const auto& [pattern, fits] : cases) {
    start();
    // The variable shares the object with the map entry, so the assignments below change the
    // waiting policy.
    const auto policy = ads().dicRegionWait4Campain[pattern] = std::make_shared<ObjectAdsCf>();
    policy->giftTotalOfday = 7;
    policy->fullDeltatime = 60'000;
    SDKManager::Instance()->mediaCampain = "Abc_def_fb_123";
    ads().checkCampain(true);
    // 200 is merely the fallback for a value that was not stored.
    EXPECT_EQ(PrefsBase::getInt("cf_giftTotalOfday", 200), fits ? 7 : 200) << pattern;
    EXPECT_EQ(ads().fullDeltalTimeCurr, fits ? 60'000 : 30'000) << pattern;
    // Waiting policies are discarded once the campaign is known, whether they fitted or not.
    EXPECT_TRUE(ads().dicRegionWait4Campain.empty());
  }
}

TEST_F(AdPolicyTest, ASpecialConditionEndsAfterALongLevel) {
  // The 77 is left out of the ring. Unlike the seconds in the day rules, "delta" is taken over
  // unscaled, as 60.
  start({{"cf_special_data", R"([{"start":0,"end":5,"delta":60,"full":"cir:9,77#re:8"}])"}});
  EXPECT_THAT(ads().currConfig.fullStepShowCircle, ElementsAre(9));
  EXPECT_EQ(ads().fullDeltalTimeCurr, 60);
  // The end is exclusive: at session 5 the condition is over, and the usual order and interval
  // return.
  SDKManager::Instance()->counSessionGame = 5;
  SDKManager::CBLongLevel();
  EXPECT_THAT(ads().currConfig.fullStepShowCircle, ElementsAre(0)) << "3 is not enabled";
  EXPECT_EQ(ads().fullDeltalTimeCurr, 30000);
}

TEST_F(AdPolicyTest, AdsWithoutANetworkKeepTheirSettings) {
  start({{"mem_list_ids_low", "a;b##c"}, {"cf_adcanvas_click", 1}, {"cf_count_show_aodiomob", 4}});
  engine::instantiate(engine::Template::load("Managers/InGameAds"));
  EXPECT_THAT(GoogleHelper::Instance()->listIds, ElementsAre(Texts{"a", "b"}, Texts{"c"}));
  EXPECT_TRUE(AdCanvasHelper::Instance()->isClickable);
  EXPECT_EQ(AdAudioHelper::Instance()->CfCountShowAudioMob, 4);

  MyOpenAdsOb own;
  // Each piece is split at its first colon, so the addresses keep theirs. The x has none and is
  // dropped, and the text is written back in a fixed order.
  own.fromString("gid:http://a.invalid,x,id:7,link:http://b.invalid");
  EXPECT_EQ(own.ToString(), "id:7,link:http://b.invalid,gid:http://a.invalid");
}

TEST_F(AdPolicyTest, ABannersTypeSaysWhichPlacementStandsInForIt) {
  start();
  AdsBase& admob = *ads().adsAdmobMy;
  EXPECT_EQ(admob.getPlBanner("x", 0)->placement, "bn_default");
  EXPECT_EQ(admob.getPlBanner("x", 1)->placement, "cl_default");
  EXPECT_EQ(admob.getPlBanner("x", 2), nullptr) << "rectangles have no built-in default";
  EXPECT_NE(admob.getPlBanner("rect_splash", 2), nullptr);
}

TEST_F(AdPolicyTest, PlacementsAreBuiltAndRenewed) {
  // Hash signs separate entries, semicolons the names and ids. The name "a" and the id "abc" are
  // dropped, as is the second local/a, and an entry with four fields is skipped whole. In the
  // other setting the unreadable x leaves full_bad without ids and also ends the reading, so
  // full_later never appears.
  start({{"cf_placement_banner", "a;bn_default;bn_own,0,local/a;abc;local/b;local/a#bn_four,0,local/a,x"},
         {"cf_placement_fullrwrw", "full_bad,x,local/a#full_later,0,local/a"}});
  AdsAdmobMy& admob = *ads().adsAdmobMy.as<AdsAdmobMy>();
  // Writes each placement as its name, idxHighPriority and ids, without the six characters of
  // "local/". An id shorter than that would make substr() throw.
  const auto described = [&](AdKind kind) {
    std::string text;
    for (const auto& [name, adpl] : admob.dicPL(kind)) {
      text += engine::format("{0} {1}", name, adpl->adECPM.idxHighPriority);
      for (const AdECPMItem& item : adpl->adECPM.list) text += " " + item.adsId.substr(6);
      text += ";";
    }
    return text;
  };
  // The built-in id is added behind the configured ones for bn_default, whose index stays -1, but
  // not for bn_own.
  EXPECT_EQ(described(AdKind::Banner), "bn_default -1 a b banner;bn_own 0 a b;");
  EXPECT_EQ(described(AdKind::FullRwRw), "full_bad -1;");
  EXPECT_EQ(described(AdKind::Native), "nt_default -1 native;nt_default_more -1 native;");
  EXPECT_EQ(described(AdKind::NativeFull), "full_default -1 full-native;full_2_default -1 full-native;");
  EXPECT_EQ(described(AdKind::NativeIcFull), "");
  EXPECT_EQ(admob.getPl(AdKind::NativeFull, "2_win")->placement, "full_2_default");
  EXPECT_EQ(admob.getPl(AdKind::OpenAd, "full_splash")->placement, "openad_default");
  // The failure is heard within the call, as no time runs before the check.
  admob.loadFullRwRw("full_bad", hear());
  EXPECT_THAT(heard, ElementsAre(AD_LOAD_FAIL)) << "it has no ids";

  ads().currConfig.adCfPlacementGift = "gift_default,0,local/new";
  ads().currConfig.adCfPlacementOpen = "openad_new,0,local/new#openad_default,0,local/open";
  ads().configWithRegion(true);
  EXPECT_EQ(described(AdKind::Gift), "gift_default -1 new gift;");
  EXPECT_EQ(admob.getGiftLoaded("gift_any"), 1);
  EXPECT_FALSE(admob.isRenewed(AdKind::OpenAd)) << "the last name decides";
}

}
