#include "sdk/app/GameHelper.h"

#include "engine/PerRun.h"
#include "engine/Text.h"
#include "platform/Device.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/PrefsUtil.h"
#include "sdk/app/SdkUtil.h"

using engine::Device;
using engine::format;
using engine::lowerCase;

namespace {

engine::PerRun<GameHelper> instance;

constexpr int InVietnam = 1;

struct Vibration {
  int amplitude;
  int milliseconds;
};
constexpr std::array<Vibration, 8> Vibrations{
    {{100, 200}, {-1, 70}, {-1, 60}, {-1, 50}, {70, 40}, {85, 55}, {100, 70}, {60, 35}}};

}

GameHelper& GameHelper::Instance() {
  return *instance;
}

GameHelper::GameHelper() {
  deviceid = Device::current().facts.id;
  findLanguage();
  findCountry();
  findAdsIdentify();
}

std::int64_t GameHelper::CurrentTimeMilisReal() {
  return Device::current().now();
}

void GameHelper::findLanguage() {
  languageCode = lowerCase(Device::current().facts.language);
  SdkUtil::logd("GameHelper getLanguageCode=" + languageCode);
  PrefsBase::setString("mem_languageCode", languageCode);
  if (languageCode.empty()) languageCode = "default";
}

void GameHelper::findCountry() {
  countryCode = PrefsBase::getString("mem_countryCode", "");
  if (!countryCode.empty() && countryCode != "default") return;
  countryCode = lowerCase(Device::current().facts.country);
  SdkUtil::logd("GameHelper getCountryCode countryCode=" + countryCode);
  if (getFlagVn() == InVietnam && countryCode != "vn") return;
  const int flag = countryCode == "vn" ? InVietnam : 0;
  PrefsBase::setInt("mem_dt_iam", flag);
  FIRhelper::logEvent(format(flag == InVietnam ? "check_isvna1{0}_{1}" : "check_isvna2{0}_{1}", countryCode, flag));
}

void GameHelper::findAdsIdentify() {
  AdsIdentify = PrefsBase::getString("key_ads_identify", "");
  if (AdsIdentify.starts_with("0000000")) AdsIdentify.clear();  // the player doesn't want to be followed
  if (AdsIdentify.size() > 1) return;
  AdsIdentify = Device::current().facts.advertisingId;
  PrefsBase::setString("key_ads_identify", AdsIdentify);
  SdkUtil::logd("GameHelper AdsIdentify=" + SdkUtil::shortId(AdsIdentify));
}

int GameHelper::getFlagVn() {
  return PrefsBase::getInt("mem_dt_iam", 3);
}

void GameHelper::Vibrate(Type_vibreate type) {
  if (PrefsUtil::VibrateSetting() == 0) return;
  const auto [amplitude, milliseconds] = Vibrations[std::min(static_cast<std::size_t>(type), Vibrations.size() - 1)];
  Device::current().vibrate(amplitude, milliseconds);
}
void GameHelper::ChangeSettingVibrate(bool on) {
  PrefsUtil::SetVibrateSetting(on ? 1 : 0);
}

bool GameHelper::gotoLink(const std::string& url) {
  for (const std::string_view scheme : {"https://", "http://", "market://"}) {
    if (url.starts_with(scheme)) return Device::current().open(url);
  }
  SdkUtil::logW("GameHelper gotoLink refused");
  return false;
}
bool GameHelper::gotoStore(const std::string& idapp) {
  return gotoLink(format("market://details?id={0}", idapp));
}
bool GameHelper::showAppOpenAdFirst(int, bool) {
  return false;
}

bool GameHelper::rate() {
  const std::string page = PrefsBase::getString("url_rate", "");
  return !page.empty() && gotoLink(page);
}
bool GameHelper::openFanpage(const std::string& pageid) {
  return gotoLink(format(PrefsBase::getString("url_fanpage", ""), pageid));
}

int GameHelper::getFreeMem() {
  return Device::current().freeMemory();
}
