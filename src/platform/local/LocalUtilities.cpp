/*
 * Answers utility calls by method name, from the device's facts, the reminders or the ad plugins.
 * Some results are returned, some are sent as messages, and the country code is both. Open ads go
 * through a plugin record of their own, whose listener runs on the ad plugins' thread and shares
 * only an atomic flag with this object.
 */
#include "platform/local/LocalUtilities.h"

#include "engine/Text.h"
#include "platform/Device.h"
#include "platform/Reminders.h"

namespace engine {
namespace {

void sendIfKnown(const char* message, const std::string& text) {
  if (!text.empty()) Utilities::send(message, text);
}

}

LocalUtilities::LocalUtilities() {
  // The listener holds the flag itself and not `this`, so a late report can't reach a destroyed
  // object.
  const auto report = [isLoaded = isAdLoaded_](std::string_view callback, const Ads::Values&) {
    // Set before the message goes out, so that whoever receives it finds the ad loaded.
    if (callback == "onOpenAdLoaded") *isLoaded = true;
    send(std::string(callback));
  };
  openAds_ = std::make_shared<Ads::Plugin>(Ads::Plugin{.className = "mygame.plugin.util.GameUtil", .listener = report});
}

Utilities::Value LocalUtilities::call(std::string_view method, const Values& arguments) {
  Device& device = Device::current();
  if (method == "getDetectedCountryCode" || method == "getCountryCode") {
    sendIfKnown("HandleGetCountryCode", device.facts.country);
    return device.facts.country;
  }
  if (method == "isVn") return lowerCase(device.facts.country) == "vn" ? 1 : 0;
  if (method == "getLanguageCode") return device.facts.language;
  if (method == "getFreeMem") return device.freeMemory();
  if (method == "setupPushNotify") return Reminders::current().plan(std::get<std::string>(arguments.at(0)));
  if (method == "appReview") throw std::runtime_error("there is no store to review in");
  if (contains(method, "AppOpenAd")) return callOpenAd(method, arguments);

  if (method == "getAdsIdentify") sendIfKnown("HandleGetAdsIdentify", device.facts.advertisingId);
  if (method == "vibrate") device.vibrate(std::get<int>(arguments.at(0)), std::get<int>(arguments.at(1)));
  if (method == "ShowconsentCMP") send("onNotShowCMP");
  // A method that isn't known here also ends with an empty value.
  return {};
}

Utilities::Value LocalUtilities::callOpenAd(std::string_view method, const Values& arguments) {
  if (method == "isAppOpenAdLoaded") return isAdLoaded_->load();
  // The exchange uses the ad up in one step, so a second call returns false without asking the
  // plugin. The ad is spent even if the plugin then refuses to show it.
  if (method == "showAppOpenAd") return isAdLoaded_->exchange(false) && Ads::current().call(openAds_, "showOpenAd", {});
  if (method == "loadAppOpenAd" && !*isAdLoaded_) {
    Ads::current().call(openAds_, "loadOpenAd", {std::get<std::string>(arguments.at(0))});
  }
  return {};
}

}
