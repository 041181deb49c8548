#pragma once

#include <map>

#include "engine/Component.h"
#include "engine/Delay.h"
#include "engine/OrderedMap.h"
#include "engine/PerRun.h"
#include "engine/Signal.h"
#include "sdk/ads/AdsBase.h"
#include "sdk/ads/AdTurn.h"
#include "sdk/ads/IAdsHelper.h"
#include "sdk/ads/policy/ObjectAdsCf.h"

// The ids in the policy's orders. Those from 20 on, but for 60, are no adapters: they name a format of one.
namespace AdNetwork {
constexpr int Admob = 0, Meta = 1, Iron = 3, Max = 6, MyTarget = 8, Yandex = 9;
constexpr int AdmobLow = 10, MaxLow = 11, Topon = 12;
constexpr int AdmobNative = 20, AdmobOpen = 21, AdmobRwInter = 24, AdmobRwRw = 25, IronGift = 30;
constexpr int MaxMy = 60, MaxMyOpen = 61, MaxGift = 62, MetaNative = 70, MetaNative2 = 71;
constexpr int LastResort = -1;  // in the ring of banners: the adapter that is never registered
}

// The bits of the policy's maskAdsStatus.
enum class AdSwitch { Banner, Full, Gift, RectNative };

// The ad manager: it decides by the policy whether an ad may be loaded or shown, and asks one network after the other.
// It stands in the first scene and stays as long as the app runs. Each of its jobs has a source file in manager/.
class AdsHelper : public engine::Component, public IAdsHelper {
  DESCRIBED(AdsHelper)
  static engine::Ref<AdsHelper> Instance();

  // ---- Its life and its networks (AdsHelper.cpp)

  engine::Ref<AdsBase> adsAdmobMy, adsFb, adsAdmobMyLower, adsIron, adsApplovinMax, adsApplovinMaxMy;
  engine::Ref<AdsBase> adsApplovinMaxLow, adsMyTarget, adsMyYandex, adsToponMe;
  engine::Ref<AdsBase> adsAdmob;  // never registered: the banner of last resort
  bool isFullLoadStart = false, isGiftLoadStart = false, isFullLoadWhenClose = false, isGiftLoadWhenClose = false;
  engine::Ref<engine::Object> obWaitAd;    // announces an ad
  engine::Ref<engine::Object> bgFullGift;  // a cover behind one
  std::string OpenAdIdAndroid;             // the ad unit of the device's own app-open module

  ObjectAdsCf currConfig;
  std::vector<int> listStepShowBNCircle;

  static inline engine::PerRun<engine::Signal<int>> CBShowFullGift;  // 1 an interstitial has begun, 2 a rewarded ad
  static inline engine::PerRun<engine::Signal<int, engine::Rect>> CBGetHighBanner;
  static inline engine::PerRun<engine::Signal<const std::string&, AD_State>> CB4BnCl;

  void initAds();  // once
  void onAdsInitSuc();
  void reinit();  // an error in it goes no further
  void clearCurrAds(const std::string& placement);
  // Above 0, AdMob's rewarded ad of high priority comes before all others.
  int& statusLogicIron() { return currConfig.statusLogicIron; }

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onPaused(bool paused) override;

  // ---- What the adapters report of each ad (AdsHelperHooks.cpp)

  struct Ad {
    std::string_view placement, adFormat, adUnitId, mediation, adNetwork;
  };
  static void onAdLoad(const Ad& ad);
  static void onAdLoadResult(const Ad& ad, bool loadResult);
  static void onAdImpresstion(const Ad& ad, float revalue, std::int64_t originMicro);
  static void onAdClick(const Ad& ad);
  static void onAdShowStart(const Ad& ad);
  static void onAdShowEnd(const Ad& ad, bool isShow, std::string_view resion);

  int count4AdShowing = 0;  // ads that cover the screen; it falls a moment after a close
  int isNtfullNewId = 0;
  void setIsAdsShowing(bool isshow);

  // ---- Whether there are ads at all (AdsHelperRemoval.cpp)

  // Bits of the ads that the player has had removed. Any of them removes banners and interstitials.
  static constexpr int RemovedBySubscription = 4, RemovedForATime = 8, RemovedWithRewarded = 2 | RemovedBySubscription;

  // With flagCheckGift 1 the question is whether rewarded ads are removed too; their rewards then come at once.
  static bool isRemoveAds(int flagCheckGift);
  // With hours it lasts that long from timeBuy, in Unix seconds, or else from now.
  static void setRemoveAds(int flag, int timeRemoveHours = 0, std::int64_t timeBuy = 0);
  static std::int64_t timePurchaseRemoveAdWithTime();  // Unix ms
  static void resetAdsSub();
  // No interstitials for some hours of the server's time.
  void removeAdsWithTimeInterval(int timeIntervalInHour, std::function<void(bool)> result = {});
  // Only rewarded ads for four hours.
  static void setStartTimeNoAds();
  bool isDisableAds(AdSwitch flag) const;

  // ---- Changes of the policy (AdsHelperRules.cpp)

  // { "bn_game_play,cl_game_play": { "flag": 1, "lv": 3 } }
  void parserConfigAdsPlacement(std::string_view data);
  // Without a rule, a dfValue of 0 or more makes one with that flagShow.
  AdCfPlacement* getCfAdsPlacement(const std::string& pl, int dfValue);
  void resetCfAdsPlacement();
  // Policies that wait until the player's campaign is known, by patterns such as "summer_any_fb,cany".
  engine::OrderedMap<std::string, std::shared_ptr<ObjectAdsCf>> dicRegionWait4Campain;
  void checkCampain(bool isCheck);
  int fullDeltalTimeCurr = 0;  // the interval of interstitials that is in force, in ms
  void configWithRegion(bool iSFromFir);
  int isShowOpenAds(bool isShowFirst) const;  // above 0: an app-open ad may show

  // The pay of AdMob's native ads stands for the worth of Meta's.
  int FbntFullECPMCurr = 0;  // millionths
  float FbntFullECPMdefault = 0.8f;
  void setEcpmNtFull4Fb(std::int64_t microValue);
  float getFbNtFullEcpmAverage() const;

  // ---- Banners and other views (AdsHelperBanners.cpp)

  void showBanner(std::string placement, BannerOptions options) override;
  void loadBanner(std::string placement, bool isCollapse, int dfFlagShow = 1, int lvShow = -1);
  void hideBanner(bool isOnlyBn) override;
  void destroyBanner();
  // False when it was refused, or a plain banner comes in its place.
  bool showBannerCollapse(std::string placement, BannerOptions options);
  void hideBannerCollapse(bool isDestroy);
  void showBannerRect(std::string placement, const AdLayout& layout, int dfFlagShow = 1);
  void hideBannerRect();
  void loadNativeCl4NextShow(const std::string& placement);
  void hideNtCl();
  void loadRectNt(std::string placement);
  void showRectNt(std::string placement, const AdLayout& layout);
  void hideRectNt();
  // The view is switched off when no ad may show in it.
  void showNative(std::string placement, AdsNativeObject* obAds, bool isRefresh, bool stillShowWhenRmAd,
                  const AdCallBack& cb, int dfShow);
  void loadNative(std::string placement, bool stillShowWhenRmAd);
  void loadNative4NextShow(const std::string& placement, bool stillShowWhenRmAd);
  void freeNative(AdsNativeObject* ad);
  static float getBannerSize(int bannersize);  // in pixels

  // For the adapters.
  bool isShowBanner = false;  // one is wanted
  int bnCurrShow = -1;        // the network that was last asked for it
  std::string memPlacementBn, memPlacementCl, memPlacementRect;
  App_Open_ad_Orien bnOrien = App_Open_ad_Orien::Orien_Landscape;
  int bnMaxH = -2;
  int useNativeCollapse = 1;  // 0: the collapsible banner serves in the place of the native ad that collapses
  int isNtclCloseWhenClick = 0, ntclCountShowing = 0;
  int statusShowBannerAfterCloseNtCl = 0;  // 1: a banner waits behind that native ad
  void showPlainBannerAgain();
  void hideOtherBanner(int typeAdsShow);
  void onBannerLoadOk(int adsType);
  void onBannerLoadFail(int adsType);
  void onBnClCb(const std::string& placement, AD_State state) { CB4BnCl(placement, state); }
  void onGetBanner(int adType, engine::Rect rect) { CBGetHighBanner(adType, rect); }
  void prebannerwhenCloseNtCl();

  // ---- Loading what covers the screen (AdsHelperTurns.cpp)

  // typeImg asks for AdMob's native ad (1) or its low floor (2) and nothing else. A newer turn, or a network that is
  // busy with that placement, leaves `cb` without an answer.
  void loadFull4ThisTurn(std::string placement, bool isSplash, int level, int typeImg, bool ischecknumover,
                         AdCallBack cb = {});
  void loadGift4ThisTurn(std::string placement, int lv, AdCallBack cb = {});
  void loadFullRw4ThisTurn(std::string placement, int level, const AdCallBack& cb = {});
  // Without isAll the tail counts only when the ring is empty.
  bool isFull4Show(std::string placement, bool isAll) const;
  bool hasFullLoaded(std::string placement, bool incluseImg) const;
  bool isGift4Show(std::string placement, bool isAll) const;
  void setTimeShowFull();
  // What is loaded and shown for the splash. NoSecondAd more than a number stands for the same without a second ad.
  static constexpr int NoSecondAd = 20;
  int isNewlogFirtOpen = 24;
  int levelCurr4Full = 0, levelCurr4Gift = 0;

  // ---- Interstitials (AdsHelperFull.cpp)
  // Values of typeShowImg. From 1 to 7 it stands for a fixed list of networks, ImageAds for those whose ads are images;
  // from RewardedFirst on, for the rewarded ads that are tried before the policy's order.
  static constexpr int ImageAds = 4, RewardedFirst = 10;

  bool showFull(std::string placement, int level, FullOptions options, AdCallBack cb) override;
  enum class Verdict { Capped = -1, NotYet, Show, TooSoon, ShowImage };
  Verdict checkShowFull(const std::string& placement, bool isSplash, int level, bool isCheckDeltaTime) const;
  bool checkFullWillShow(std::string placement, bool isSplash, int level, bool isShowOnPlaying, bool ischecknumover);
  bool isShowFulled = false;  // one has begun in this run
  bool isQcThu = false;       // this device gets test ads
  int isApplyLogicSkip = 3;
  void onCloseFullGift(bool /*isFull*/) {}  // an ad has played to its end; only its close matters

  // ---- The second ad (AdsHelperFull2.cpp)

  void loadFull2(std::string placement, int level, const AdCallBack& cb = {});
  bool isFull24Show(std::string placement) const;

  // ---- Rewarded ads (AdsHelperGift.cpp)

  int showGift(std::string placement, int lv, GiftOptions options, AdCallBack cb) override;

  // ---- When a network never reports an end (AdsHelperWatchdogs.cpp)

  static constexpr int AdIsOpen = 1, PausedByAd = 2;
  int statuschekAdsFullCloseErr = 0;
  void waitStatusAdsCloseErr();
  void waitStatusAdsShowErr();
  void waitCheckCbFullErr();

 private:
  static constexpr int LoadAhead = 30;  // seconds before an interstitial may show

  // What the app's services know of this visit. Without them it is the beginning of the first.
  struct Visit {
    int session = 1;
    float timeEnterGame = 0, timeEnterSession = 0;  // seconds
  };
  static Visit visit();
  static std::int64_t now();  // Unix ms
  static bool isOffline();

  AdsBase* registered(int id) const;
  // The enabled adapter that serves an id of an order, if any.
  AdsBase* getAdsFromId(int type) const;
  std::vector<int> enabledMediators() const;
  void keepUsable(std::vector<int>& ids, std::initializer_list<int> formats) const;
  // They take the networks out of the policy's orders that can't serve.
  void initListBN();
  void initListNative();
  void initListFull();
  void initListFull2();
  void initListGift();
  void initLists();
  void wrapperInitAds();
  engine::Routine loadAtStart();
  void planTimedLoad();
  AdOrder bannerOrder() const { return {listStepShowBNCircle, listStepShowBNRe}; }
  AdOrder fullOrder(const StepLevelShowfull* slvf = nullptr) const;
  AdOrder full2Order() const { return {currConfig.full2StepShowCircle, currConfig.full2StepShowRe}; }
  AdOrder giftOrder() const { return {currConfig.giftStepShowCircle, currConfig.giftStepShowRe}; }
  engine::OrderedMap<int, engine::Ref<AdsBase>> listAds;  // by network id
  std::vector<int> listStepShowBNRe;
  std::vector<engine::Ref<AdsBase>> listStepShowNative;
  bool isinitCall = false, isInitSuc = false, isCheckLoadFullStart = false;

  std::map<std::string, std::int64_t> dicforTimeLoad, dicforTimeShow;  // when each began
  void checkLogVipAds();

  static bool isNoAdsTime();
  bool isOff(AdSwitch flag) const { return isRemoveAds(0) || isNoAdsTime() || isDisableAds(flag); }
  void checkTimedRemoval();
  void ResetAdsTime();
  void checkRemoveAdsInterval();
  bool isRemoveAdsInterval() const;
  int cfStatusRemoveAdsInterval = 1;
  void checkTotalShowGiftFull();
  void subCountShowFull();
  void subCountShowGift();
  int countFullShowOfDay = 0, countGiftShowOfDay = 0;  // that are left today
  int flagTimeRmAd = 0, timeRmAd = 0;                  // its beginning and its length, in seconds
  float time4CheckTimeRm = 0;
  int countTryCheckRemoveInterval = 0;

  void checkWaitCampain(const decltype(dicRegionWait4Campain)& waiting);
  void applyCampaign(const ObjectAdsCf& policy, const std::string& campaign, int tag);
  bool checkSpecialCon(bool isForceNew);  // whether the orders have changed
  void checkChangeSpecialCon();
  // They give the adapters the policy's ad unit ids.
  void initECPMFloorAdMobMy(bool iSFromFir);
  void initECPMFloorMytarget();
  std::map<std::string, AdCfPlacement> listAdCf;
  int specialStartCurr = 0, specialEndCurr = 0;
  bool isApplySpec = false;
  float FbntFullECPMAverage = 0;  // the sum
  int FbntFullECPMCountAverage = 0;

  bool passesBannerStart(const std::string& placement, std::string_view request) const;
  bool allowsBanner(const std::string& placement, int level, int dfFlagShow);
  void bringBanner(const std::string& placement, const BannerOptions& options, bool withNativeCl);
  bool allowsNativeCl(const std::string& placement, int level, int dfFlagShow);
  bool allowsCollapse(const std::string& placement, AdCfPlacement* rule, const BannerOptions& options);
  void loadBannerCollapse(std::string placement, int dfFlagShow = 1, int lvShow = -1);
  void checkWaitingBanner();
  void showBNCircle(const std::string& placement);
  void loadBnCircle(const std::string& placement);
  AdsBase* nextBannerNetwork(std::string_view walk);
  void takeBannersDown(bool destroys, bool isOnlyBn);
  engine::Routine watchBanner();
  bool allowsRectNt(const std::string& placement, std::string_view request);
  BannerOptions rememberedBanner(int flagCollapse = 0) const;
  BannerOptions rememberedCollapse() const;
  // As the plain and the collapsible banner were last asked for. They share bnOrien and bnMaxH.
  AD_BANNER_POS bnPos = AD_BANNER_POS::TOP, bnCollapsePos = AD_BANNER_POS::TOP;
  int bnNmFlagCl = 0, bnWidth = 0, bnClWidth = 0;
  float bnDxCenter = 0, bnClDxCenter = 0;
  AdTurn bnTurn;
  int idxBNShowCircle = 0;
  bool isWaitShowBanner = false, isWaitShowCollapseBanner = false;  // for the networks
  float bnIsWaitSessionAndStart = -1;  // seconds since the last look whether banners have begun; -1: none waits
  bool bnIsCl = false;                 // the request is for a collapsible banner
  int typeBn = -1;
  bool isPreBannerWhenCloseNtCl = false;
  int deltaloverCountCl = 100;  // requests since the last collapsible banner
  bool isCallReloadBanner = false, isLoadBannerok = false;
  int statusLoadBanner = 0;  // 1 loaded, -1 failed
  std::int64_t tbnLoadFail = 0, tbnLoadOk = 0;

  AdKind nativeKind() const { return currConfig.fullNtIsIc == 1 ? AdKind::NativeIcFull : AdKind::NativeFull; }
  AdKind kindOf(int id) const;
  bool isLoaded(int id, const std::string& placement) const;
  const IntervalLevelShowfull* intervalAt(int level) const;
  int numoverAt(int level) const;
  bool hasFullBegun(const std::string& placement, std::string_view request, int level, float secondsAhead) const;
  bool mayLoadFull(const std::string& placement, bool isSplash, int level, bool ischecknumover) const;
  void loadFullByOrder(const std::string& placement, int level, bool isServed);
  void loadFullCircle(const std::string& placement, int lv);
  bool allowsFullRw(int secondsAhead) const;
  bool checkShowLogicFullRw() const { return allowsFullRw(0); }
  void checkLoadLogicFullRw(const std::string& placement);
  void loadFullRwCircle(const std::string& placement, int typeAds);
  void loadGiftCircle(const std::string& placement, int lv);
  AdTurn fullTurn, full2Turn, giftTurn;
  int level4ApplovinFull = 0, level4ApplovinGift = 0;
  AdCallBack _cbFullLoad, _cbGiftLoad;

  // Who has asked for an ad. Each request has its own, so that the late end of one ad can't reach the next caller.
  struct Caller {
    AdCallBack cb;
    int statusAds2 = 0;  // ads of the request that are still open
  };

  // A request that has passed its gates.
  struct FullRequest {
    std::string placement;
    std::shared_ptr<Caller> caller;
    FullOptions options;
    bool isReplaceimgtime = false;  // an image ad before the interval is over, which leaves that running
    bool isDelayShow = false;
  };
  bool isAnotherAdShowing(std::string_view kind, const std::string& placement, std::string_view request);
  bool passesFullGates(const std::string& placement, int level, bool isSplash, FullOptions& options);
  bool passesNumover(const std::string& placement, int level);
  bool passesLosses(const std::string& placement, int level, int countLose);
  int fullInterval() const;  // ms
  void onFullBegun(const FullRequest& request);
  bool skipsForTestAds() const;
  // AdsHelperFullWalk.cpp
  std::vector<int> ringOrder(const StepLevelShowfull* slvf);
  std::vector<int> testDeviceOrder();
  std::vector<int> rewardedFirst(int typeShowImg) const;
  std::string fullWillShow(const std::string& placement, const StepLevelShowfull* slvf);
  bool showFullCircle(const FullRequest& request, const StepLevelShowfull* slvf);
  bool tryShowFull(const FullRequest& request, int id);
  void onFullState(const FullRequest& request, bool isNative, AD_State state);
  void whenShowFullOk(bool isWaitAd, bool isSetTimeFull, bool isFullImgReTime);
  void logCountTotal();
  void stampFull(bool isFullImgReTime);
  void showTransFullGift();
  void hideCover();
  void onclickCloseFullGift(bool isFull, bool isFull2, bool isSetTimeFull, bool isfullImgrebytime);
  void tellEnd(Caller& caller, AD_State state);
  AdCallBack _cbFullShow, _cbGiftShow;  // of the last requests, for the watchdogs
  int idxFullShowCircle = 0, idxFull2ShowCircle = 0, idxGiftShowCircle = 0, idxFullShowCircle4Skip = -1;
  int lvFullStepStart = -1, lvFullStepEnd = -1;
  int deltaloverCountFull = 100, deltaloverCountFull2 = 100;  // requests since the last one was shown
  int fullMemLv4CountLose = -1, fullStoreCountLose = 0;
  int fullRwNumTotal = 0, fullRwNumSession = 0;
  std::int64_t tFullShow = 0, tFullImgShow = 0, tFull2Show = 0, tGiftShow = 0, fullRwTimeShow = 0;  // Unix ms
  std::int64_t tShowAdsCheckContinue = 0;
  std::string nameShowFullGift;  // the network of the first ad
  int countTotalShowAds = 0;

  struct Full2Request {
    std::string placement;
    std::shared_ptr<Caller> caller;
    int level;
    bool isFull;     // it follows an interstitial, else a rewarded ad
    bool isAtClose;  // of the first ad, else together with that
    FullOptions options;
    bool isautoClosentfullwhenClick = true;
  };
  bool followsSecondAd(const Full2Request& request) const;
  // 1 it may show, 2 not yet but it is worth loading, less: no.
  int checkShowFull2(const std::string& placement, int level, bool is4Load) const;
  static bool checkAdShowIsSame(std::string_view namefg1, std::string_view fullgiftadnet);
  void addSecondAd(const Full2Request& request);
  bool showFull2(Full2Request request);
  bool passesNumover2(const std::string& placement);
  bool showFull2Circle(const Full2Request& request);
  void onFull2State(const Full2Request& request, AD_State state);
  std::string full2WillShow(const std::string& placement, int lv) const;
  void loadFull2Circle(const std::string& placement, const AdCallBack& cb);
  std::optional<AdKind> secondKindOf(int id) const;

  struct GiftRequest {
    std::string placement;
    std::shared_ptr<Caller> caller;
    GiftOptions options;

    Full2Request second(int level, bool isAtClose) const;
  };
  Verdict checkShowGift() const;
  bool prefersAdmobGift(const std::string& placement) const;
  std::string giftWillShow(const std::string& placement) const;
  bool showGiftCircle(const GiftRequest& request, float timeDelay);
  bool tryShowGift(AdsBase& ads, const GiftRequest& request, float delay, bool isHigh);
  void onGiftBegun(const GiftRequest& request);
  void onGiftState(const GiftRequest& request, AD_State state);
  void holdFullBackAfterGift();
  bool isFirstShowGift = true;  // until one couldn't be shown

  void waitCheckCbGiftErr();
  int statuschekAdsFullOpenErr = 0;
  bool isFullCallMissCB = false, isGiftCallMissCB = false;  // the caller has heard of an end
};
