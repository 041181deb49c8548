#pragma once

#include <map>

#include "framework/Singleton.h"
#include "platform/Attribution.h"

// Keeps from where the player came to this game: the source, the campaign and its advertisement. The values stand in
// SDKManager and outlive the run; they are "unknow" until the service has told them.
class AppsFlyerHelperScript : public Singleton<AppsFlyerHelperScript> {
  DESCRIBED(AppsFlyerHelperScript)
 public:
  bool isGetData = false;  // something has arrived in this run

  // Starts the service, once a run.
  void checkStartAF();
  // More short codes of sources, or other names for them: "gg,googleadwords_int;fb,Facebook Ads".
  void mapNewMediaSource(std::string_view data);
  // Whether the player came from the source with this short code.
  bool checkSameSource(std::string_view sortSource) const;

  static void logPurchase(const std::string& sku, const std::string& value, const std::string& currency);
  static void logEvent(std::string_view eventName, const engine::NamedTexts& parameters = {});

  void onCreated() override;
  void onStarted() override;

 private:
  void onConversionDataSuccess(const engine::NamedTexts& data);
  void OnDeepLink(const engine::NamedTexts& values);

  bool isStartAf = false;
  std::map<std::string, std::string, std::less<>> dicMediaSource;
};
