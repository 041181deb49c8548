#pragma once

#include <cstdint>
#include <string>

#include "engine/Describe.h"
#include "engine/Handle.h"

ENUM(Type_vibreate, Vib_Max = 0, Vib_Error, Vib_Success, Vib_Waring, Vib_Light, Vib_Medium, Vib_Heavy, Vib_Min)

// The device as the game sees it: the one clock of the game, who and where the player is, and small services.
class GameHelper : public engine::Handled {
 public:
  static GameHelper& Instance();
  // It begins with what earlier runs found out, and with the language.
  GameHelper();
  // Before the first frame: asks the device for the rest, and has the ad manager fit its policy to the country.
  void Start();

  // The clock that everything in the game goes by: Unix milliseconds.
  static std::int64_t CurrentTimeMilisReal();

  // ---- Who and where the player is

  static constexpr char CountryDefault[] = "default";

  std::string deviceid;
  std::string countryCode;   // "vn"; empty if unknown
  std::string languageCode;  // "vi"; "default" if unknown
  std::string AdsIdentify;   // empty if the player has none

  // The advertising id, or the device's own if there is none.
  const std::string& Identity() const { return AdsIdentify.size() > 2 ? AdsIdentify : deviceid; }
  // Whether the player is in Vietnam: 1 if ever so, 0 if not, 3 if unknown.
  static int getFlagVn();

  void getLanguageCode();
  void getCountryCode();
  void getAdsIdentify();  // it arrives later
  // The device calls these with what it has found out.
  void HandleGetCountryCode(const std::string& description);
  void HandleGetAdsIdentify(const std::string& description);
  static bool isContainDeviceTest(const std::string& deviceId);

  // ---- Advertisements (GameHelperAds.cpp)

  bool isAlowShowAppOpenAd = true;  // set to false to skip one app-open ad; skipping it sets this back
  // Whether the next app-open ad may show. Asking uses the veto up.
  bool TakeAppOpenTurn() { return std::exchange(isAlowShowAppOpenAd, true); }

  // The ad that opens the game; false when none is shown. `flagShow` 1 and 2 try the interstitial of the low floor,
  // from 2 on the ad manager's follows, and the device's own app-open ad is the last resort.
  static bool showAppOpenAdFirst(int flagShow, bool allow2);
  static void configAppOpenAd(int timegb);  // seconds away after which coming back brings one
  static void loadAppOpenAd();
  static bool isAppOpenAdLoaded();
  static bool showAppOpenAd();
  static void cfCheckAdErr(bool isCheck);

  // Asks for the consent form, unless it was asked for in this run or answered in an earlier one.
  static bool showCMP();
  // No platform of this game asks for the permission to track.
  static bool isRequestIDFA();
  static void requestIDFA();

  // ---- Small services

  static constexpr char KeyConfigVibrate[] = "key_config_vibrate";
  static void Vibrate(Type_vibreate type);
  static void ChangeSettingVibrate(bool on);

  // Only web and store addresses are opened: some come from a server. The player is told when nothing opens.
  static bool gotoLink(const std::string& url);
  static bool gotoStore(const std::string& idapp);
  // This game's page, for the store's app and for a browser.
  static std::string getlinkStore();
  static std::string getlinkHttpStore();
  static bool appReview();  // false when the device fails at it
  static void rate();       // where there is no store to review in, the player is thanked all the same
  static bool openFanpage(const std::string& pageid);

  static int pushNotify(int timeFireInseconds, const std::string& title, const std::string& msg);
  static void cancelNoti(const std::string& ids);
  static void switchFlash(bool isOn);

  static float getScreenWidth();  // in pixels
  static int getFreeMem();        // in MB
  // Questions that no platform of this game can answer have a fixed one.
  static int getFreeDisk() { return 10'000; }
  static bool checkLvXaDu() { return true; }
  static bool checkPackageAppIsPresent(const std::string& /*package*/) { return false; }
  // No platform of this game lets it put pictures into a messenger.
  static bool shareImage2Imessage() { return false; }
  static bool shareImages2Imessage() { return false; }
  static bool deleteImageFromImessage() { return false; }
  static bool deleteImagesFromImessage() { return false; }

 private:
  void ApplyCountry() const;

  bool isShowCMP = false;
};
