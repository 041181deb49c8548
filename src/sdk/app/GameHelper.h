#pragma once

#include <cstdint>
#include <string>

#include "engine/Describe.h"

ENUM(Type_vibreate, Vib_Max = 0, Vib_Error, Vib_Success, Vib_Waring, Vib_Light, Vib_Medium, Vib_Heavy, Vib_Min)

// The device as the game sees it: the one clock of the game, who and where the player is, and small services.
class GameHelper {
 public:
  static GameHelper& Instance();
  GameHelper();

  // The clock that everything in the game goes by: Unix milliseconds.
  static std::int64_t CurrentTimeMilisReal();

  std::string deviceid;
  std::string countryCode;          // "vn"; empty if unknown
  std::string languageCode;         // "vi"; "default" if unknown
  std::string AdsIdentify;          // empty if the player has none
  bool isAlowShowAppOpenAd = true;  // set to false to skip one app-open ad; skipping it sets this back

  // The advertising id, or the device's own if there is none.
  const std::string& Identity() const { return AdsIdentify.size() > 2 ? AdsIdentify : deviceid; }

  // The ad that may open the game, of a first or, if allowed, another kind. False when none is shown: there are none
  // yet.
  static bool showAppOpenAdFirst(int flagShow, bool allow2);

  // Whether the player is in Vietnam: 1 if ever so, 0 if not, 3 if unknown.
  static int getFlagVn();

  static void Vibrate(Type_vibreate type);
  static void ChangeSettingVibrate(bool on);

  // Only web and store addresses are opened: some come from a server.
  static bool gotoLink(const std::string& url);
  static bool gotoStore(const std::string& idapp);
  // The page where the game can be rated; false if there is none.
  static bool rate();
  static bool openFanpage(const std::string& pageid);

  static int getFreeMem();  // in MB

 private:
  void findLanguage();
  void findCountry();
  void findAdsIdentify();
};
