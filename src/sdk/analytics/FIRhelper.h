#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/PerRun.h"
#include "engine/Signal.h"
#include "platform/Analytics.h"
#include "platform/RemoteConfig.h"

struct PromoGameOb;

enum class MyAdNativeOrient { Vertical, Horizontal };

// Where every event of the game goes. What is logged before the analytics service is ready waits for it.
// The same service brings push messages and remote configuration (sdk/remote/), which names the other games of ours
// that this one points to (sdk/promotion/).
class FIRhelper : public engine::Component {
  DESCRIBED(FIRhelper)
 public:
  using Parameters = engine::Analytics::Parameters;

  static engine::Ref<FIRhelper> Instance();

  static void logEvent(std::string_view eventName, const Parameters& dicParams = {});
  static void setUserProperty(std::string_view name, std::string_view property);
  // Only when remote configuration asks for them.
  static void logEvent4CheckErr(std::string_view eventName);
  // How long a step took, in whole seconds up to ten.
  static void logTime4Firebase(std::string_view key, std::int64_t milliseconds);

  // What an ad has paid. AdMob counts in its own units: the share that is posted, and all of it. The others in dollars.
  static void logEventAdsPaidAdmob(std::string_view placement, std::string_view adformat, std::string_view adSource,
                                   std::string_view adunitId, std::int64_t vaMicros, std::int64_t originVaM,
                                   std::string_view currencyCode);
  static void logEventAdsPaidFb(std::string_view placement, std::string_view adformat, std::string_view adunitId,
                                double rrevenue);
  static void logEventAdsPaidMax(std::string_view placement, std::string_view adformat, std::string_view adSource,
                                 std::string_view adunitId, double rrevenue, std::string_view adUnitIdentifier,
                                 std::string_view countrycode);
  static void logEventAdsPaidIron(std::string_view placement, std::string_view adformat, std::string_view adSource,
                                  std::string_view adunitId, double rrevenue, std::string_view countrycode);
  // The share of a native full-screen ad's value that is posted: at the splash, and as the second ad.
  static float perPostAdsNtSplash();
  static float perPostAdsNtFull2();
  // Chooses, by what ads pay in that country, how much must come together for an event of the daily revenue.
  static void checkGroupTier(std::string_view countrycode);

  // `typeAds` counts in its own way: it is not the plugin's code of a kind.
  static std::string getAdformatAdmob(int typeAds);
  // One name for each source, however the network spells it.
  static std::string getAdsourceAdmob(std::string_view source);
  static std::string getAdsourceIron(std::string_view source);
  static std::string getAdsourceMax(std::string_view source) { return getAdsourceIron(source); }

  int isAdSkip = 0;  // 97 makes a device with test ads behave like any other

  // Other games of ours to point to: the present one, the one after it, one whose icon has come, or several.
  static std::shared_ptr<PromoGameOb> getGamePromo();
  static std::shared_ptr<PromoGameOb> nextGamePromo();
  static std::shared_ptr<PromoGameOb> getGameHasIcon();
  static std::vector<std::shared_ptr<PromoGameOb>> getListGamePromo(int num);
  // Leads the player to the game's page in the store. For a day that game is shown only where there is no other.
  static void onClickPromoGame(const PromoGameOb& game);
  // The present game, the next one and a click, for the slot of a native ad that has no ad yet.
  static std::shared_ptr<PromoGameOb> getGame4Native(MyAdNativeOrient orient);
  static std::shared_ptr<PromoGameOb> nextPromo4Native();
  static void onclickNativePromo(const PromoGameOb& game);
  // Tells the attribution service that a game was shown or clicked.
  static void ReportPromotion(std::string_view event, const PromoGameOb& game);

  // Remote configuration has arrived in this run; the signal tells when it does.
  static bool isFetchConfig();
  static engine::PerRun<engine::Signal<>> CBGetconfig;
  // One key as it was fetched. Before the fetch, and for a key that is missing, empty or of another kind, the default.
  static std::string FirConfigGet(std::string_view key, std::string_view vdef);
  static std::int64_t FirConfigGet(std::string_view key, std::int64_t vdef);
  static double FirConfigGet(std::string_view key, double vdef);
  // Downloads the store's catalogue, once for each address.
  static void getListSkuApp();

  // Push messages: the device's token, and whether it wants those that go to everybody.
  static std::string gcm_id();
  static void SetActivePushNotificationsForUser(bool active);

  void onCreated() override;
  void onStarted() override;
  void onDestroyed() override;

 private:
  static std::string AppId();  // of this game in the store

  void InitializeFirebase();
  void fetchDataConfig();
  void fetchRemote(std::optional<engine::RemoteConfig::Values> values);
  static void parserConfig();
  static void parserAdPolicy();
  static void parserPromo(const std::string& text);
  static void parserUpdateGame(const std::string& text);
  static void parserMoregame(const std::string& text);
  static void parserCfGame();
  // Thresholds of what ads have paid, in hundredths of a cent.
  static void SetDailyThreshold(int threshold);
  static void parThresholdTroas(std::string_view text);
  static void parThresholdTop(std::string_view text);
  static void checkUpdate();
  static void checkOvertimePromoClick();
  static void StartMessaging();
  static void requestPermissionNoti();

  bool isListening = false;                     // to push messages
  std::int64_t t4tLoadrm = 0, tStartFetch = 0;  // when it was created and when it asked, in Unix milliseconds
};
