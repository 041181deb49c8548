#pragma once

#include <optional>
#include <string>

// The way to the device's utility plugin. It alone knows the names of the plugin's methods and the order of their
// arguments. It keeps nothing and catches nothing: a call that fails there is an error of the caller.
struct GameHelperAndroid {
  static int isVn();
  // Texts are empty when the device doesn't know.
  static std::string getDetectedCountryCode();
  static std::string getCountryCode(bool isRequestPermission);
  static std::string getLanguageCode();
  static void getAdsIdentify();  // answered by the message HandleGetAdsIdentify
  static bool isContainDeviceTest(const std::string& deviceId);
  static int getFreeMem();  // in MB
  // A number of the system, such as "SDK_INT"; nothing on a system that has no such one.
  static std::optional<int> systemNumber(const std::string& name);

  // The plugin's own app-open ad.
  static void configAppOpenAd(int timeBg);
  static void loadAppOpenAd(const std::string& adUnitId);
  static bool isAppOpenAdLoaded();
  static bool showAppOpenAd();

  static void showCMP(bool istest);  // the consent form; GameAdsHelperBridge hears the answer
  static void cfCheckAdErr(bool isCheck);
  static void sendFlagCheckMaxAdsErr();
  static void fixbugBanner();

  // Notifications: what they open and their icon, the daily ones as a JSON list, and single ones.
  static void setupEnviromentNotify(const std::string& nameAc, const std::string& nameIcon);
  static bool setupLocalNotifyNotify(const std::string& dataNoti);  // false when the device refuses them
  static int pushNotify(int timeFireInseconds, const std::string& title, const std::string& msg);
  static void cancelNoti(const std::string& ids);

  static void Vibrate(int amply, int lenght);
  static void appReview();
  static void switchFlash(bool isOn);
  static void ScreenInfo();
  // Offers a text, and what `url` names, to other apps. With `chooser` the player picks the app under `chooserText`.
  static void Share(const std::string& body, const std::string& subject, const std::string& url,
                    const std::string& mimeType, bool chooser, const std::string& chooserText);
};
