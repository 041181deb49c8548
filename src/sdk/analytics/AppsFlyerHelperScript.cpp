#include "sdk/analytics/AppsFlyerHelperScript.h"

#include "engine/Delay.h"
#include "engine/Log.h"
#include "engine/Text.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(AppsFlyerHelperScript, engine::Component)

namespace {

constexpr char KeySource[] = "mem_af_media_source";
constexpr char KeyCampaign[] = "mem_af_media_campain";
constexpr char Unknown[] = "UnKnown";
constexpr std::size_t ShortestValue = 4;

std::vector<std::string> Split(std::string_view text, char at) {
  std::vector<std::string> parts;
  for (std::size_t end = 0; end != std::string_view::npos; text.remove_prefix(std::min(text.size(), end + 1))) {
    end = text.find(at);
    parts.emplace_back(text.substr(0, end));
  }
  return parts;
}

void LogIfNew(std::string_view event, std::string value, const std::string& before) {
  constexpr std::size_t Longest = 25;
  if (value != before && value.size() >= ShortestValue) {
    FIRhelper::logEvent(std::string(event) + value.substr(0, Longest));
  }
}

}

void AppsFlyerHelperScript::onCreated() {
  Singleton::onCreated();
  dicMediaSource = {{"gg", "googleadwords_int"}, {"min", "mintegral_int"},        {"apl", "applovin_int"},
                    {"fb", "Facebook Ads"},      {"uni", "unityads_int"},         {"cpr", "af_cross_promotion"},
                    {"ir", "ironsource_int"},    {"tik1", "bytedanceglobal_int"}, {"ret", "restricted"},
                    {"asa", "Apple Search Ads"}, {"mvis", "mobvista_int"},        {"tik2", "tiktokglobal_int"},
                    {"tap", "tapjoy_int"}};
}

void AppsFlyerHelperScript::onStarted() {
  constexpr float AfterTheRest = 1;  // seconds
  engine::Delay::call(*this, AfterTheRest, [this] { checkStartAF(); });
}

void AppsFlyerHelperScript::checkStartAF() {
  if (std::exchange(isStartAf, true)) return;
  const engine::Ref<AppsFlyerHelperScript> self(this);
  engine::Attribution::current().begin({
      .installed =
          [self](const auto& data) {
            if (self) self->onConversionDataSuccess(data);
          },
      .failed = [](std::string_view error) { SdkUtil::logd("AF conversion failed: " + std::string(error)); },
      .linked =
          [self](const auto& values) {
            if (self) self->OnDeepLink(values);
          },
  });
}

void AppsFlyerHelperScript::onConversionDataSuccess(const engine::NamedTexts& data) {
  const auto sdk = SDKManager::Instance();
  const std::string sourceBefore = PrefsBase::getString(KeySource, Unknown);
  const std::string campaignBefore = PrefsBase::getString(KeyCampaign, Unknown);
  const struct {
    std::string_view name;
    const char* key;
    std::string& value;
    bool mustBeKnown;
  } fields[]{{"media_source", KeySource, sdk->mediaSource, true},
             {"campaign", KeyCampaign, sdk->mediaCampain, true},
             {"af_adset", "mem_af_adset", sdk->afAdset, false},
             {"af_ad", "mem_af_ad", sdk->afAd, false},
             {"af_ad_id", "mem_af_ad_id", sdk->afAdId, false}};
  for (const auto& [name, text] : data) {
    for (const auto& field : fields) {
      const std::string value = engine::lowerCase(text);
      if (name != field.name || (field.mustBeKnown && value.find("unknown") != std::string::npos)) continue;
      field.value = value;
      PrefsBase::setString(field.key, value);
    }
  }
  std::string source = sdk->mediaSource;
  if (source != sourceBefore) std::ranges::replace(source, ' ', '_');
  LogIfNew("af_source_", source, sourceBefore);
  LogIfNew("af_cam_", sdk->mediaCampain, campaignBefore);
  isGetData = true;
  if (const auto ads = AdsHelper::Instance()) ads->checkCampain(true);
}

// A link names its source by the short code in its third part: "summer_video_apl".
void AppsFlyerHelperScript::OnDeepLink(const engine::NamedTexts& values) {
  constexpr std::size_t LongestCampaign = 38;
  std::string link;
  for (const auto& [name, value] : values) {
    if (name == "deep_link_value") link = value;
  }
  if (link.size() < ShortestValue) return;

  const auto sdk = SDKManager::Instance();
  const std::vector<std::string> parts = Split(engine::lowerCase(link), '_');
  if (parts.size() >= 3 && parts[2].size() >= 2) {
    if (const auto source = dicMediaSource.find(parts[2]); source != dicMediaSource.end()) {
      sdk->mediaSource = source->second;
    }
  }
  const std::string before = PrefsBase::getString(KeyCampaign, Unknown);
  sdk->mediaCampain = link;
  PrefsBase::setString(KeyCampaign, link);
  PrefsBase::setString(KeySource, sdk->mediaSource);
  if (link != before) FIRhelper::logEvent("af_depl_" + link.substr(0, LongestCampaign));
  isGetData = true;
  if (const auto ads = AdsHelper::Instance()) ads->checkCampain(true);
}

void AppsFlyerHelperScript::mapNewMediaSource(std::string_view data) {
  for (const std::string& entry : Split(data, ';')) {
    const std::vector<std::string> pair = Split(entry, ',');
    if (pair.size() == 2 && !pair[0].empty() && !pair[1].empty()) dicMediaSource[pair[0]] = pair[1];
  }
}

bool AppsFlyerHelperScript::checkSameSource(std::string_view sortSource) const {
  const auto source = dicMediaSource.find(sortSource);
  return source != dicMediaSource.end() && SDKManager::Instance()->mediaSource.ends_with(source->second);
}

void AppsFlyerHelperScript::logPurchase(const std::string& sku, const std::string& value, const std::string& currency) {
  logEvent("af_purchase", {{"af_content_id", sku}, {"af_currency", currency}, {"af_revenue", value}});
}

void AppsFlyerHelperScript::logEvent(std::string_view eventName, const engine::NamedTexts& parameters) {
  engine::Attribution::current().send(eventName, parameters);
}
