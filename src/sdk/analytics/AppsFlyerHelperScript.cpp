/*
 * Asks the attribution service where the player came from, and reports to it what he brings in.
 * onStarted hands over the answers it wants and prepares the service, and checkStartAF starts it a
 * second later. Conversion data and deep links end alike: source and campaign go to the SDK
 * manager and into the preferences, and the ad manager, if there is one, is told whether they
 * changed. The short codes for sources are filled in onCreated, so they are there before an answer
 * can come. Purchases, ad revenue and levels go the other way and touch none of that state.
 */
#include "sdk/analytics/AppsFlyerHelperScript.h"

#include <nlohmann/json.hpp>

#include "engine/Delay.h"
#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/analytics/LogEventApi.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(AppsFlyerHelperScript, engine::Component, isDebug, getConversionData, isLogCon)

using engine::Attribution;
using engine::format;
using engine::NamedTexts;

namespace {

// Conversion data and deep links share these two keys. A change of their spelling would lose what
// is stored on the devices.
constexpr char KeySource[] = "mem_af_media_source";
constexpr char KeyCampaign[] = "mem_af_media_campain";
// Stands for a source or campaign that was never stored, so the first real one counts as new.
constexpr char Unknown[] = "UnKnown";
// Shorter values are neither reported as new nor followed as a link.
constexpr std::size_t ShortestValue = 4;

// A source or campaign that the service doesn't know leaves the earlier one standing.
void Keep(SDKManager& sdk, const NamedTexts& data) {
  // Each row ties a name in the data to its key and to the field of the SDK manager that it fills.
  // The field is a reference, so writing to the row changes the manager. A name that the data
  // lacks leaves both as they were.
  const struct {
    std::string_view name;
    const char* key;
    std::string& value;
    bool mustBeKnown;
  } fields[]{{"media_source", KeySource, sdk.mediaSource, true},
             {"campaign", KeyCampaign, sdk.mediaCampain, true},
             {"af_adset", "mem_af_adset", sdk.afAdset, false},
             {"af_ad", "mem_af_ad", sdk.afAd, false},
             {"af_ad_id", "mem_af_ad_id", sdk.afAdId, false}};
  for (const auto& [name, text] : data) {
    const std::string value = engine::lowerCase(text);
    for (const auto& field : fields) {
      // The value is in lower case by now, so this finds "Unknown" in any spelling.
      if (name != field.name || (field.mustBeKnown && engine::contains(value, "unknown"))) continue;
      field.value = value;
      PrefsBase::setString(field.key, value);
    }
  }
}

// The log server expects a blank at the end of each name.
std::string ConversionText(const NamedTexts& data) {
  auto json = engine::Json::object();
  for (const auto& [name, value] : data) json[name + " "] = value;
  return engine::writeJson(json);
}

bool IsNew(const std::string& value, const std::string& before) {
  return value != before && value.size() >= ShortestValue;
}

// Names of analytics events are short.
void LogShortened(std::string_view event, std::string_view value, std::size_t longest = 25) {
  // The limit is for the value alone: "af_source_" with its 10 characters and 25 of the source
  // make up to 35.
  FIRhelper::logEvent(format("{0}{1}", event, engine::beginningOf(value, longest)));
}

// Whether the source or the campaign is another than it was.
bool LogChanges(const SDKManager& sdk, const std::string& sourceBefore, const std::string& campaignBefore) {
  // The manager must already hold the new values, and the other two must have been read before
  // Keep stored them.
  const bool isNewSource = IsNew(sdk.mediaSource, sourceBefore),
             isNewCampaign = IsNew(sdk.mediaCampain, campaignBefore);
  if (isNewSource) {
    // "apple search ads" is logged as "apple_search_ads".
    LogShortened("af_source_", engine::replaced(sdk.mediaSource, " ", "_"));
    SdkUtil::logd("AF Rcv new mediaSource=" + sdk.mediaSource);
  }
  if (isNewCampaign) {
    LogShortened("af_cam_", sdk.mediaCampain);
    SdkUtil::logd("AF Rcv new meiaCampain=" + sdk.mediaCampain);
  }
  return isNewSource || isNewCampaign;
}

auto OnlyLog(std::string_view happening) {
  // The lambda keeps only a view of the text, which must therefore outlive it, as a literal does.
  return [happening](std::string_view text) { SdkUtil::logd(format("AF {0} {1}", happening, text)); };
}

}

void AppsFlyerHelperScript::onCreated() {
  if (Instance() != this) return;  // the first scene was loaded again, and the first helper stays
  dicMediaSource = {{"gg", "googleadwords_int"}, {"min", "mintegral_int"},        {"apl", "applovin_int"},
                    {"fb", "Facebook Ads"},      {"uni", "unityads_int"},         {"cpr", "af_cross_promotion"},
                    {"ir", "ironsource_int"},    {"tik1", "bytedanceglobal_int"}, {"ret", "restricted"},
                    {"asa", "Apple Search Ads"}, {"mvis", "mobvista_int"},        {"tik2", "tiktokglobal_int"},
                    {"tap", "tapjoy_int"}};
}

void AppsFlyerHelperScript::onStarted() {
  constexpr float AfterTheRest = 1;  // seconds
  if (Instance() != this) return;
  Attribution::Answers answers;
  // This answer and the one for an installation capture the helper and may come at any later time,
  // hence engine::owned.
  answers.linked = engine::owned(this, [this](const Attribution::Link& link) { OnDeepLink(link); });
  // Without conversion data only deep links are answered, and isGetData can become true only
  // through one of them.
  if (getConversionData) {
    answers.installed = engine::owned(this, [this](const NamedTexts& data) { onConversionDataSuccess(data); });
    answers.installUnknown = onConversionDataFail;
    answers.opened = OnlyLog("onAppOpenAttribution");
    answers.openingUnknown = OnlyLog("onAppOpenAttributionFailure");
  }
  Attribution::current().prepare({.host = PrefsBase::getString("attribution_host", ""),
                                  .devKey = PrefsBase::getString("attribution_dev_key", ""),
                                  .appId = PrefsBase::getString("app_store_id", ""),
                                  .isDebug = isDebug},
                                 std::move(answers));
  // Start comes after prepare, and only once the delay has passed.
  engine::Delay::call(*this, AfterTheRest, [this] { checkStartAF(); });
}

void AppsFlyerHelperScript::checkStartAF() {
  // Tests and sets the mark in one step, so that only the first call reaches the service.
  if (std::exchange(isStartAf, true)) return SdkUtil::logd("AF checkStartAF is started");
  SdkUtil::logd("AF checkStartAF start");
  Attribution::current().start();
}

// ---- From where the player came

void AppsFlyerHelperScript::onConversionDataSuccess(const NamedTexts& data) {
  // Empty data changes nothing, and OnConversionDataDone isn't called for it.
  if (data.empty()) return;
  SDKManager& sdk = *SDKManager::Instance();
  const auto ads = AdsHelper::Instance();
  // Both have to be read before Keep, which overwrites them in the store; afterwards no change
  // could be seen.
  const std::string sourceBefore = PrefsBase::getString(KeySource, Unknown);
  const std::string campaignBefore = PrefsBase::getString(KeyCampaign, Unknown);
  const std::string text = ConversionText(data);
  Keep(sdk, data);
  // Comes after Keep, since checkSameSource looks at the new source, and before checkCampain, so
  // that the ad manager already has the 0 when it looks at the campaign. Only players from
  // IronSource keep the value.
  if (ads && !checkSameSource("ir")) ads->statusLogicIron() = 0;
  // A count and not a switch: with 2, the first two answers are reported in full and later ones
  // aren't.
  if (isLogCon > 0) {
    for (const auto& [name, value] : data) SdkUtil::logd(format("AF data conversion key={0}, value={1}", name, value));
    LogEventApi::Instance().LogEvent(MyEventLog::AdsMaxConversionData, text);
    --isLogCon;
  }
  const bool isChanged = LogChanges(sdk, sourceBefore, campaignBefore);
  isGetData = true;
  if (ads) ads->checkCampain(isChanged);
  SdkUtil::logd(format("AF mediaSource={0}, meiaCampain={1}", sdk.mediaSource, sdk.mediaCampain));
  // Comes last, when the source, the campaign and the stored values are in place.
  OnConversionDataDone(true, text);
}

// Source and campaign stay as they were, and isGetData isn't set.
void AppsFlyerHelperScript::onConversionDataFail(std::string_view error) {
  SdkUtil::logd(format("AF didReceiveConversionDataWithError {0}", error));
  OnConversionDataDone(false, error);
}

void AppsFlyerHelperScript::OnDeepLink(const Attribution::Link& link) {
  using enum Attribution::Link::Status;
  SdkUtil::logd("AF OnDeepLink");
  if (link.status == NotFound) return SdkUtil::logd("AF OnDeepLink Deep link not found");
  if (link.status != Found) return SdkUtil::logd("AF OnDeepLink Deep link error");
  SdkUtil::logd(format("AF OnDeepLink This is a {0} deep link", link.isDeferred ? "deferred" : "direct"));
  std::string campaign;
  for (const auto& [name, value] : link.values) {
    SdkUtil::logd(format("AF OnDeepLink {0}={1}", name, value));
    // The other values are only logged. If the name comes twice, the later value counts.
    if (name == "deep_link_value") campaign = value;
  }
  if (campaign.size() >= ShortestValue) FollowLink(campaign);
}

// A link is its campaign, and names its source by the short code in its third part: "summer_video_apl".
void AppsFlyerHelperScript::FollowLink(const std::string& value) {
  constexpr std::size_t LongestCampaign = 38;
  SDKManager& sdk = *SDKManager::Instance();
  const auto parts = engine::fieldsOf(engine::lowerCase(value), '_');
  // For "summer_video_apl" the third part is "apl", and the source becomes "applovin_int". With
  // fewer parts or a code that isn't in the table the source stays, but the campaign is still
  // taken over.
  if (parts.size() >= 3 && parts[2].size() >= 2 && dicMediaSource.contains(parts[2])) {
    sdk.mediaSource = dicMediaSource[parts[2]];
  }
  // Compared before the new campaign is stored below, or it would always equal itself.
  const bool isChanged = value != PrefsBase::getString(KeyCampaign, Unknown);
  sdk.mediaCampain = value;
  PrefsBase::setString(KeyCampaign, value);
  PrefsBase::setString(KeySource, sdk.mediaSource);
  if (const auto ads = AdsHelper::Instance()) ads->checkCampain(isChanged);
  if (isChanged) LogShortened("af_depl_", value, LongestCampaign);
  isGetData = true;
}

// Adds codes or replaces them, as in "abc,abc_int;ir,other_int"; the rest of the table stays. An
// entry needs exactly two fields, neither of them empty, or it is skipped.
void AppsFlyerHelperScript::mapNewMediaSource(std::string_view data) {
  for (const std::string& entry : engine::itemsOf(data, ';')) {
    const auto pair = engine::fieldsOf(entry, ',');
    if (pair.size() == 2 && !pair[0].empty() && !pair[1].empty()) dicMediaSource[pair[0]] = pair[1];
  }
}

bool AppsFlyerHelperScript::checkSameSource(std::string_view sortSource) const {
  const auto source = dicMediaSource.find(sortSource);
  // Compares the end only, so a source with something in front of the known name matches too. A
  // code that isn't in the table matches nothing.
  return source != dicMediaSource.end() && SDKManager::Instance()->mediaSource.ends_with(source->second);
}

// ---- What he brings in

void AppsFlyerHelperScript::logEvent(std::string_view eventName, const NamedTexts& parameters) {
  Attribution::current().send(eventName, parameters);
}

void AppsFlyerHelperScript::logPurchase(const std::string& sku, const std::string& value, const std::string& currency) {
  SdkUtil::logd(format("AF logPurchase={0}-va={1}", sku, value));
  logEvent("af_purchase", {{"af_content_id", sku}, {"af_currency", currency}, {"af_revenue", value}});
}

void AppsFlyerHelperScript::logAdRevenue(std::string_view placement, AFMediationNetwork mediaNet,
                                         std::string_view adSource, std::string_view adformat,
                                         std::string_view adunitId, std::string_view countrycode, double revenue,
                                         std::string_view currency) {
  using enum AFMediationNetwork;
  constexpr std::array ToldApart{IronSource, ApplovinMax, Custom, DirectMonetization};
  // Any network outside the list is reported as GoogleAdMob.
  const AFMediationNetwork mediation = std::ranges::count(ToldApart, mediaNet) > 0 ? mediaNet : GoogleAdMob;
  NamedTexts parameters;
  parameters.emplace_back("placement", placement);
  parameters.emplace_back("ad_type", adformat);
  parameters.emplace_back("ad_unit", adunitId);
  // Left out when it isn't known, instead of being sent empty.
  if (!countrycode.empty()) parameters.emplace_back("country", countrycode);
  Attribution::current().sendRevenue(
      {std::string(adSource), static_cast<int>(mediation), std::string(currency), revenue}, parameters);
}

void AppsFlyerHelperScript::logLevelAchieve(int lv, std::string_view rules) {
  const NamedTexts parameters{{"af_level", std::to_string(lv)}};
  logEvent("af_level_achieved", parameters);
  // The general event goes out for each level, this one only for those that the rules pick. Level
  // 7 gives "Level_success_0007", so that the names sort by level.
  if (isMatchRules(lv, rules)) logEvent(format("Level_success_{0:0000}", lv), parameters);
}

// The first range that holds the level decides.
bool AppsFlyerHelperScript::isMatchRules(int lv, std::string_view rules) {
  // With "1-10:1,11-50:5,51:10", level 25 is past the first range, lies in the second and is
  // divisible by 5, so it matches. Level 23 lies there too but isn't, and the answer is false
  // without a look at the third.
  for (const std::string& rule : engine::itemsOf(rules, ',')) {
    const auto parts = engine::fieldsOf(rule, ':');
    if (parts.size() != 2) continue;
    auto ends = engine::fieldsOf(parts[0], '-');
    // "51" has no end, so an empty one is added. It reads as 0, which the test below takes for a
    // range without an upper end.
    ends.resize(2);
    const int from = engine::wholeOrZero(ends[0]), to = engine::wholeOrZero(ends[1]);
    // A start below 1, which is also what an unreadable one gives, makes the rule void.
    if (from < 1 || lv < from || (to >= 1 && to < lv)) continue;
    const int step = engine::wholeOrZero(parts[1]);
    // Both ends of a range match whatever the step is. A step of 0 picks them alone, and is tested
    // first because the remainder by 0 is undefined.
    return lv == from || lv == to || (step != 0 && lv % step == 0);
  }
  return false;
}
