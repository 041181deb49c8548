/*
 * Turns typed C++ calls into calls by method name to the platform's Utilities object. Methods that
 * need a result go through Ask, which yields nothing when the answer has another type, and each
 * picks its own fallback; the others go through Tell, which drops the answer. The method names and
 * the order of the arguments are a contract with the receiving side, and the compiler checks
 * neither.
 */
#include "sdk/app/GameHelperAndroid.h"

#include "engine/Log.h"
#include "platform/Utilities.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"

using engine::Utilities;

namespace {

// The expected type must match exactly: a number that arrives where a bool is asked for counts as
// no answer and isn't converted. Without a template argument a bool is expected.
template <class Answer = bool>
std::optional<Answer> Ask(std::string_view method, const Utilities::Values& arguments = {}) {
  const Utilities::Value answer = Utilities::current().call(method, arguments);
  return std::holds_alternative<Answer>(answer) ? std::optional(std::get<Answer>(answer)) : std::nullopt;
}

// Exceptions pass through to the caller. GameHelper relies on that for Vibrate and appReview,
// where it catches them.
void Tell(std::string_view method, const Utilities::Values& arguments = {}) {
  Utilities::current().call(method, arguments);
}

// With 97 the plugin doesn't skip its ad on a device that gets test ads.
int SkipMarker() {
  constexpr int NeverSkips = 97;
  const auto ads = AdsHelper::Instance();
  // A setting of 0 or 1 in the ad manager wins over analytics. With any other value, or without an
  // ad manager, isAdSkip decides, and 0 stands in if there is no FIRhelper.
  if (ads && (ads->isApplyLogicSkip == 0 || ads->isApplyLogicSkip == 1)) return NeverSkips;
  const auto analytics = FIRhelper::Instance();
  return analytics ? analytics->isAdSkip : 0;
}

}

int GameHelperAndroid::isVn() {
  return Ask<int>("isVn").value_or(0);
}
std::string GameHelperAndroid::getDetectedCountryCode() {
  return Ask<std::string>("getDetectedCountryCode").value_or("");
}
std::string GameHelperAndroid::getCountryCode(bool isRequestPermission) {
  return Ask<std::string>("getCountryCode", {isRequestPermission}).value_or("");
}
std::string GameHelperAndroid::getLanguageCode() {
  return Ask<std::string>("getLanguageCode").value_or("");
}
void GameHelperAndroid::getAdsIdentify() {
  Tell("getAdsIdentify");
}
bool GameHelperAndroid::isContainDeviceTest(const std::string& deviceId) {
  return Ask("isContainDeviceId", {deviceId}).value_or(false);
}
int GameHelperAndroid::getFreeMem() {
  return Ask<int>("getFreeMem").value_or(0);
}

// A failed call and an answer of the wrong type look the same to the caller: both give an empty
// optional, which GetAndroidAPILevel turns into -1.
std::optional<int> GameHelperAndroid::systemNumber(const std::string& name) {
  try {
    return Ask<int>("systemNumber", {name});
  } catch (const std::exception&) {
    return std::nullopt;
  }
}

void GameHelperAndroid::configAppOpenAd(int timeBg) {
  // The marker is worked out anew at each call, so a later change of the skip settings takes
  // effect only when this is called again.
  Tell("configAppOpenAd", {timeBg, SkipMarker()});
}
void GameHelperAndroid::loadAppOpenAd(const std::string& adUnitId) {
  Tell("loadAppOpenAd", {adUnitId});
}
bool GameHelperAndroid::isAppOpenAdLoaded() {
  return Ask("isAppOpenAdLoaded").value_or(false);
}
bool GameHelperAndroid::showAppOpenAd() {
  return Ask("showAppOpenAd").value_or(false);
}

void GameHelperAndroid::showCMP(bool istest) {
  Tell("ShowconsentCMP", {istest});
}
void GameHelperAndroid::cfCheckAdErr(bool isCheck) {
  Tell("cfCheckAdErr", {isCheck});
}
void GameHelperAndroid::sendFlagCheckMaxAdsErr() {
  Tell("cbCheckAdErr");
}
void GameHelperAndroid::fixbugBanner() {
  Tell("fixBannerBug");
}

void GameHelperAndroid::setupEnviromentNotify(const std::string& nameAc, const std::string& nameIcon) {
  Tell("setupEnviromentNotify", {nameAc, nameIcon});
}
bool GameHelperAndroid::setupLocalNotifyNotify(const std::string& dataNoti) {
  // Here a missing answer counts as success, unlike the other yes-or-no questions, which fall back
  // to false.
  return Ask("setupPushNotify", {dataNoti}).value_or(true);
}
int GameHelperAndroid::pushNotify(int timeFireInseconds, const std::string& title, const std::string& msg) {
  // The time comes last in the call though it is the first parameter here. Without an answer the
  // result is 0.
  return Ask<int>("pushNoti", {title, msg, timeFireInseconds}).value_or(0);
}
void GameHelperAndroid::cancelNoti(const std::string& ids) {
  Tell("cancelNoti", {ids});
}

void GameHelperAndroid::Vibrate(int amply, int lenght) {
  Tell("vibrate", {amply, lenght});
}
void GameHelperAndroid::appReview() {
  Tell("appReview");
}
void GameHelperAndroid::switchFlash(bool isOn) {
  Tell("switchFlash", {isOn});
}
void GameHelperAndroid::ScreenInfo() {
  Tell("ScreenInfo");
}

// Each step of putting the request together leaves its number in the log, which then shows how far a failed one got.
void GameHelperAndroid::Share(const std::string& body, const std::string& subject, const std::string& url,
                              const std::string& mimeType, bool chooser, const std::string& chooserText) {
  // One flat list in which a key is followed directly by its value, so the order of the steps is
  // part of the meaning.
  Utilities::Values intent;
  // Adds its values before it logs, so a number in the log means that this step's values are in
  // the list.
  const auto step = [&intent](int number, const Utilities::Values& adds = {}) {
    intent.insert(intent.end(), adds.begin(), adds.end());
    engine::Log::information("mysdk ShareAndroid " + std::to_string(number));
  };
  step(1);
  step(2, {mimeType});
  step(23, {"EXTRA_SUBJECT", subject});
  step(24, {"EXTRA_TEXT", body});
  step(25);
  // Without an address nothing is added, but the step is still logged. With no address and no
  // chooser the log reads 1, 2, 23, 24, 25, 3, 32, 4.
  step(3, url.empty() ? Utilities::Values() : Utilities::Values{"EXTRA_STREAM", url});
  chooser ? step(31, {"chooser", chooserText}) : step(32);
  // If this call throws, the 4 below is missing from the log.
  Tell("ACTION_SEND", intent);
  step(4);
}
