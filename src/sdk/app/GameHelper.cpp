/*
 * Keeps the player's country, language and ids, and passes small requests on to the device. The
 * constructor loads what was stored and registers for the device's messages; Start then asks for
 * what is still unknown. Answers arrive through the Handle methods, which store them for the next
 * run and, for the country, adjust the ads. Most services are thin calls to GameHelperAndroid, and
 * links go through gotoLink, which checks them first.
 */
#include "sdk/app/GameHelper.h"

#include "engine/drawing/Display.h"
#include "engine/PerRun.h"
#include "engine/Text.h"
#include "framework/ui/Toast.h"
#include "platform/Device.h"
#include "platform/Utilities.h"
#include "sdk/ads/AdsFbEcpmDF.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelperAndroid.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/PrefsUtil.h"
#include "sdk/app/SdkUtil.h"

using engine::Device;
using engine::format;
using engine::lowerCase;

namespace {

engine::PerRun<GameHelper> instance;

constexpr int InVietnam = 1;
constexpr char StoreLink[] = "market://details?id={0}";

struct Vibration {
  int amplitude;
  int milliseconds;
};
// Indexed by Type_vibreate, so the order must follow that enum: Vib_Max takes the first pair,
// Vib_Min the eighth. A new kind needs its pair at the same position.
constexpr std::array<Vibration, 8> Vibrations{
    {{100, 200}, {-1, 70}, {-1, 60}, {-1, 50}, {70, 40}, {85, 55}, {100, 70}, {60, 35}}};

void FitAdsToRegion() {
  if (const auto ads = AdsHelper::Instance()) ads->configWithRegion(false);
}

}

GameHelper& GameHelper::Instance() {
  return *instance;
}

GameHelper::GameHelper() {
  deviceid = Device::current().facts.id;
  countryCode = PrefsBase::getString("mem_countryCode", "");
  AdsIdentify = PrefsBase::getString("key_ads_identify", "");
  if (AdsIdentify.starts_with("0000000")) {  // the player doesn't want to be followed
    // Clears the copy in memory and leaves the stored one. Start then finds the id too short and
    // asks the device again, so a player who has changed the setting since is noticed.
    AdsIdentify.clear();
  } else {
    SdkUtil::logd("GameHelper AdsIdentify=" + SdkUtil::shortId(AdsIdentify));
  }
  getLanguageCode();
  // Comes after getLanguageCode has stored its result, so "default" is never written to the
  // preferences; an unknown language is stored as empty.
  if (languageCode.empty()) languageCode = "default";
  FIRhelper::checkGroupTier(countryCode);

  // The listener is registered under `this` and captures it, so it must not outlive the object.
  // Messages with other names pass by without effect.
  engine::Utilities::heard->add(this, [this](const std::string& message, const std::string& text) {
    if (message == "HandleGetCountryCode") HandleGetCountryCode(text);
    if (message == "HandleGetAdsIdentify") HandleGetAdsIdentify(text);
  });
}

void GameHelper::Start() {
  FitAdsToRegion();
  // A country remembered from an earlier run is used at once, without asking again. Otherwise
  // ApplyCountry waits until HandleGetCountryCode brings an answer.
  if (countryCode.empty() || countryCode == CountryDefault) {
    getCountryCode();
  } else {
    ApplyCountry();
    SdkUtil::logd("GameHelper Start countryCode=" + countryCode);
  }
  if (AdsIdentify.size() <= 1) getAdsIdentify();
}

std::int64_t GameHelper::CurrentTimeMilisReal() {
  return Device::current().now();
}

// ---- Who and where the player is

void GameHelper::getLanguageCode() {
  languageCode = lowerCase(GameHelperAndroid::getLanguageCode());
  SdkUtil::logd("GameHelper getLanguageCode=" + languageCode);
  PrefsBase::setString("mem_languageCode", languageCode);
}

// Whoever was in Vietnam once counts as Vietnamese for good.
void GameHelper::getCountryCode() {
  // Sets the country for this run without storing it; HandleGetCountryCode does the storing.
  countryCode = lowerCase(GameHelperAndroid::getDetectedCountryCode());
  SdkUtil::logd("GameHelper getCountryCode countryCode=" + countryCode);
  const bool isThere = countryCode == "vn";
  // A flag of 1 is never lowered. With flag 1 and country "us" the block is skipped; with flag 3
  // and "us" the answer of isVn() is stored, and "vn" stores 1 in any case.
  if (isThere || getFlagVn() != InVietnam) {
    PrefsBase::setInt("mem_dt_iam", isThere ? InVietnam : GameHelperAndroid::isVn());
    // Reads the flag back after it was written above, so the event carries the new value.
    FIRhelper::logEvent(format(isThere ? "check_isvna1{0}_{1}" : "check_isvna2{0}_{1}", countryCode, getFlagVn()));
  }
  SdkUtil::logd(format("GameHelper getCountryCode iam={0}", getFlagVn()));
}

int GameHelper::getFlagVn() {
  return PrefsBase::getInt("mem_dt_iam", 3);
}

void GameHelper::HandleGetCountryCode(const std::string& description) {
  // An empty answer must not wipe out a country that is already known.
  if (description.empty()) return;
  const std::string old = std::exchange(countryCode, lowerCase(description));
  SdkUtil::logd("GameHelper HandleGetCountryCode countryCode=" + countryCode);
  PrefsBase::setString("mem_countryCode", countryCode);
  // The ads were fitted in Start, so they are fitted again only if a known country has changed.
  // From "vn" to "us" does it; from empty to "us" or from "vn" to "VN" doesn't.
  if (!old.empty() && old != countryCode) FitAdsToRegion();
  ApplyCountry();
}

// The worth of ads depends on the country.
void GameHelper::ApplyCountry() const {
  if (const auto ads = AdsHelper::Instance()) ads->FbntFullECPMdefault = AdsFbEcpmDF::getDefault(countryCode);
  FIRhelper::checkGroupTier(countryCode);
}

void GameHelper::getAdsIdentify() {
  SdkUtil::logd("GameHelper call getAdsIdentify");
  GameHelperAndroid::getAdsIdentify();
}

void GameHelper::HandleGetAdsIdentify(const std::string& description) {
  AdsIdentify = description;
  SdkUtil::logd("GameHelper HandleGetAdsIdentify AdsIdentify=" + SdkUtil::shortId(AdsIdentify));
  // Stored exactly as it came; the test for an id of zeros is made by the constructor when it
  // reads this back.
  PrefsBase::setString("key_ads_identify", AdsIdentify);
}

bool GameHelper::isContainDeviceTest(const std::string& deviceId) {
  return GameHelperAndroid::isContainDeviceTest(deviceId);
}

// ---- Small services

void GameHelper::Vibrate(Type_vibreate type) {
  if (PrefsUtil::VibrateSetting() == 0) return;
  // The cast to an unsigned type and the minimum keep the index inside the table. A value of 9
  // gets the last pair, {60, 35}, and so does a negative one, which turns into a huge number.
  const auto [amplitude, milliseconds] = Vibrations[std::min(static_cast<std::size_t>(type), Vibrations.size() - 1)];
  try {
    GameHelperAndroid::Vibrate(amplitude, milliseconds);
  } catch (const std::exception&) {  // the game does as well without
  }
}
void GameHelper::ChangeSettingVibrate(bool on) {
  PrefsUtil::SetVibrateSetting(on ? 1 : 0);
}

bool GameHelper::gotoLink(const std::string& url) {
  const bool isAllowed = url.starts_with("https://") || url.starts_with("http://") || url.starts_with("market://");
  if (!isAllowed) SdkUtil::logW("GameHelper gotoLink refused");
  // Opening is tried only after the check has passed. A refused address and one that the device
  // fails to open end alike, with the toast and false.
  if (isAllowed && Device::current().open(url)) return true;
  ShowToast("link_not_opened");
  return false;
}
bool GameHelper::gotoStore(const std::string& idapp) {
  return gotoLink(format(StoreLink, idapp));
}
std::string GameHelper::getlinkStore() {
  return format(StoreLink, PrefsBase::getString("app_store_id", ""));
}
std::string GameHelper::getlinkHttpStore() {
  // The stored address is itself the pattern: its {0} is replaced by the store id.
  return format(PrefsBase::getString("url_store_page", ""), PrefsBase::getString("app_store_id", ""));
}

bool GameHelper::appReview() {
  try {
    GameHelperAndroid::appReview();
    // True means that the call raised no exception; it doesn't tell whether the player left a
    // review.
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

void GameHelper::rate() {
  if (!appReview()) ShowToast("rate_thanks");
}

bool GameHelper::openFanpage(const std::string& pageid) {
  return gotoLink(format(PrefsBase::getString("url_fanpage", ""), pageid));
}

int GameHelper::pushNotify(int timeFireInseconds, const std::string& title, const std::string& msg) {
  SdkUtil::logd(format("GameHelper pushNotify when={0}, title={1}, msg={2}", timeFireInseconds, title, msg));
  return GameHelperAndroid::pushNotify(timeFireInseconds, title, msg);
}
void GameHelper::cancelNoti(const std::string& ids) {
  SdkUtil::logd("GameHelper cancelNoti idsNoti=" + ids);
  GameHelperAndroid::cancelNoti(ids);
}
void GameHelper::switchFlash(bool isOn) {
  GameHelperAndroid::switchFlash(isOn);
}

float GameHelper::getScreenWidth() {
  return engine::Display::size().x;
}
int GameHelper::getFreeMem() {
  return GameHelperAndroid::getFreeMem();
}
