#pragma once

#include <map>

#include "engine/Signal.h"
#include "framework/Singleton.h"
#include "platform/Attribution.h"

// Who has chosen the network of an ad, by the attribution service's numbers.
ENUM(AFMediationNetwork, GoogleAdMob = 1, IronSource, ApplovinMax, Fyber, Appodeal, Admost, Topon, Tradplus, Yandex,
     ChartBoost, Unity, ToponPte, Custom, DirectMonetization)

// Keeps from where the player came to this game: the source, the campaign and its advertisement. The values stand in
// SDKManager and outlive the run; they are "unknow" until the service has told them. In return the service hears what
// the player brings in.
class AppsFlyerHelperScript : public Singleton<AppsFlyerHelperScript> {
  DESCRIBED(AppsFlyerHelperScript)
 public:
  // Whether the service knew of the install, and its values or the error.
  static inline engine::PerRun<engine::Signal<bool, std::string_view>> OnConversionDataDone;

  bool isDebug = false;
  bool getConversionData = true;  // the service is asked about the install
  int isLogCon = 1;               // how many more of its answers go to our own event log in this run
  bool isGetData = false;         // something has arrived in this run

  // Starts the service, once a run.
  void checkStartAF();
  // More short codes of sources, or other names for them: "gg,googleadwords_int;fb,Facebook Ads".
  void mapNewMediaSource(std::string_view data);
  // Whether the player came from the source with this short code.
  bool checkSameSource(std::string_view sortSource) const;

  static void logPurchase(const std::string& sku, const std::string& value, const std::string& currency);
  static void logEvent(std::string_view eventName, const engine::NamedTexts& parameters = {});
  static void logAdRevenue(std::string_view placement, AFMediationNetwork mediaNet, std::string_view adSource,
                           std::string_view adformat, std::string_view adunitId, std::string_view countrycode,
                           double revenue, std::string_view currency);
  // A level that the rules name gets an event of its own besides. "1-10:3,20-:5" names 1, 10 and every third between
  // them, and every fifth from 20 on.
  static void logLevelAchieve(int lv, std::string_view rules);
  static bool isMatchRules(int lv, std::string_view rules);

  void onCreated() override;
  void onStarted() override;

 private:
  void onConversionDataSuccess(const engine::NamedTexts& data);
  static void onConversionDataFail(std::string_view error);
  void OnDeepLink(const engine::Attribution::Link& link);
  void FollowLink(const std::string& value);

  bool isStartAf = false;
  std::map<std::string, std::string, std::less<>> dicMediaSource;
};
