/*
 * Checks what GameHelper and its relatives ask of the native plugin and what they do with its
 * answers. RecordingUtilities stands in for the plugin: it writes each call down as one line of
 * text, returns prepared answers, or throws when fails is set. Answers that come later arrive
 * through Utilities::send, possibly from another thread, and take effect in a following frame. The
 * country and the consent end up in stored preferences, and a new country also rebuilds the ad
 * policy.
 */
#include "sdk/app/GameHelper.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/Template.h"
#include "engine/Text.h"
#include "platform/Utilities.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/GameAdsHelperBridge.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelperAndroid.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"
#include "support/EngineTest.h"
#include "support/WatchLog.h"

namespace {

using engine::Utilities;
using testing::ElementsAre;

struct RecordingUtilities : Utilities {
  Value call(std::string_view method, const Values& arguments) override {
    // The failure comes before the call is recorded, so a failed call leaves no line in calls.
    if (fails) throw std::runtime_error("the plugin is missing");
    std::string& call = calls.emplace_back(method);
    for (const Value& value : arguments) {
      if (const auto* text = std::get_if<std::string>(&value)) call += " " + *text;
      if (const auto* number = std::get_if<int>(&value)) call += " " + std::to_string(*number);
      if (const auto* flag = std::get_if<bool>(&value)) call += *flag ? " yes" : " no";
    }
    // A method without a prepared answer gets a default Value, which this lookup also adds to the
    // map.
    return answers[std::string(method)];
  }
  // Reading the calls also clears them, so each check sees only what happened since the last one.
  std::vector<std::string> asked() { return std::exchange(calls, {}); }

  std::map<std::string, Value> answers;
  std::vector<std::string> calls;
  bool fails = false;
};

class GameHelperTest : public engine::EngineTest {
 protected:
  GameHelperTest() {
    Utilities::use(std::unique_ptr<Utilities>(plugin));
    GameHelper::Instance();
    // Creating GameHelper may already call the plugin; those calls are dropped here, so that the
    // tests count only their own.
    plugin->asked();
  }
  static AdsHelper& addAds() {
    engine::instantiate(engine::Template::load("Managers/Ads"));
    return *AdsHelper::Instance();
  }

  RecordingUtilities* const plugin = new RecordingUtilities;
};

TEST_F(GameHelperTest, ThePluginGetsWhatItExpects) {
  GameHelper::pushNotify(3600, "Tea", "It boils");
  GameHelper::Vibrate(Type_vibreate::Vib_Error);
  GameHelper::Vibrate(static_cast<Type_vibreate>(9));
  GameHelper::ChangeSettingVibrate(false);
  GameHelper::Vibrate(Type_vibreate::Vib_Max);
  GameHelperAndroid::Share("Look", "Tanks", "", "text/plain", true, "With");
  // A value of the enum that has no case of its own, here 9, still vibrates with 60 and 35. After
  // the setting is switched off no call follows, and the empty third argument of Share leaves no
  // extra behind.
  EXPECT_THAT(plugin->asked(), ElementsAre("pushNoti Tea It boils 3600", "vibrate -1 70", "vibrate 60 35",
                                           "ACTION_SEND text/plain EXTRA_SUBJECT Tanks EXTRA_TEXT Look chooser With"));

  GameHelper::configAppOpenAd(30);
  addAds().isApplyLogicSkip = 1;
  GameHelper::configAppOpenAd(30);
  AdsHelper::Instance()->isApplyLogicSkip = 3;
  GameHelper::configAppOpenAd(30);
  engine::World::create("Analytics").add<FIRhelper>().isAdSkip = 97;
  GameHelper::configAppOpenAd(30);
  // The second number is 0 while there is no AdsHelper, 97 with isApplyLogicSkip at 1, and 0 again
  // at 3. In the last call isApplyLogicSkip is still 3, and the 97 comes from isAdSkip of
  // FIRhelper.
  EXPECT_THAT(plugin->asked(), ElementsAre("configAppOpenAd 30 0", "configAppOpenAd 30 97", "configAppOpenAd 30 0",
                                           "configAppOpenAd 30 97"));
}

TEST_F(GameHelperTest, OnlyWhatTheGameCanDoWithoutForgivesAFailure) {
  plugin->fails = true;
  GameHelper::Vibrate(Type_vibreate::Vib_Max);
  EXPECT_FALSE(GameHelper::appReview());
  EXPECT_EQ(SdkUtil::getAndroidBuildVersion(), 0);
  // Here the error reaches the caller, unlike in the calls above, which do nothing or return false
  // or 0.
  EXPECT_THROW(GameHelper::getFreeMem(), std::runtime_error);
}

TEST_F(GameHelperTest, WhoWasInVietnamOnceIsNeverAskedAgain) {
  const struct {
    std::string country;
    bool asks;
    int flag;
  } runs[] = {{"DE", true, 0}, {"VN", false, 1}, {"DE", false, 1}};
  // The plugin denies it throughout, so a flag of 1 can only come from the country code VN.
  plugin->answers["isVn"] = 0;
  for (const auto& [country, asks, flag] : runs) {
    plugin->answers["getDetectedCountryCode"] = country;
    GameHelper::Instance().getCountryCode();
    // The bool counts as 1 or 0 calls. In the third run the stored flag answers, and the plugin is
    // not asked although the country is DE again.
    EXPECT_EQ(std::ranges::count(plugin->asked(), "isVn"), asks);
    EXPECT_EQ(GameHelper::getFlagVn(), flag);
  }
  EXPECT_FALSE(PrefsBase::HasKey("mem_countryCode"));
}

TEST_F(GameHelperTest, ACountryFromAnotherThreadIsKeptAndOnlyAnotherOneRebuildsThePolicy) {
  addAds();
  const auto rebuilds = [] {
    // The lines add up over the whole test: FR gives the first rebuild, fr is the same country in
    // lower case and adds none, and US gives the second.
    return std::ranges::count_if(writtenLines(),
                                 [](const auto& line) { return line.find("helper cf ads=") != line.npos; });
  };
  GameHelper::Instance().Start();
  for (const auto& [country, expected] : {std::pair("FR", 1), std::pair("fr", 1), std::pair("US", 2)}) {
    std::thread([country] { Utilities::send("HandleGetCountryCode", country); }).join();
    // What another thread sends is handled in the next frame.
    frames(1);
    EXPECT_EQ(PrefsBase::getString("mem_countryCode", ""), engine::lowerCase(country));
    EXPECT_EQ(rebuilds(), expected);
  }
  EXPECT_GT(AdsHelper::Instance()->FbntFullECPMdefault, 0.8f);
  GameHelper::Instance().HandleGetCountryCode("is");
  // A direct call on this thread needs no frame. The figure falls back to exactly 0.8, so nothing
  // of the US value survives the rebuild.
  EXPECT_EQ(AdsHelper::Instance()->FbntFullECPMdefault, 0.8f);
}

TEST_F(GameHelperTest, ConsentIsAskedForOnceARunUntilItIsAnswered) {
  addAds();
  std::vector<std::string> heard;
  GameAdsHelperBridge::CBRequestGDPR->add([&](int, const std::string& answer) { heard.push_back(answer); });
  EXPECT_TRUE(GameHelper::showCMP());
  EXPECT_FALSE(GameHelper::showCMP());
  EXPECT_THAT(plugin->asked(), ElementsAre("ShowconsentCMP no"));
  Utilities::send("onCloseCMP", "yes");
  frames(1);
  // The listeners hear "0" for the request itself and then the answer of the player.
  EXPECT_THAT(heard, ElementsAre("0", "yes"));
  EXPECT_EQ(PrefsBase::getInt("mem_show_CMP", 0), 1);
}

}
