#pragma once

#include "sdk/ads/AdsOverPlugin.h"

class AdsNativeWrapper;

// AdMob, the network that has every kind of ad.
class AdsAdmobMy : public AdsOverPlugin {
  DESCRIBED(AdsAdmobMy)
  AdsAdmobMy();

  std::string getname() const override { return "adsmobMy"; }

  // ---- Set-up (AdsAdmobMy.cpp)

  int timeDeltaLoad = 0;  // seconds before a later id of a waterfall is asked for

  void InitAds() override;
  // Builds the placements of one kind from the policy and the built-in entry.
  void init(AdKind kind);
  // After remote configuration: builds those kinds again whose ids have changed.
  void checkFloorInitRemote();
  bool isRenewed(AdKind kind) const { return renewed.contains(kind); }

#define AD_SET_UP(Kind, initKind, kindisnew) \
  void initKind() { init(AdKind::Kind); }    \
  bool kindisnew() const { return isRenewed(AdKind::Kind); }
  // clang-format off
  AD_SET_UP(OpenAd,       initOpenAd,       openadisnew)
  AD_SET_UP(Banner,       initBannerNm,     bnnmisnew)
  AD_SET_UP(BnNt,         initBnNt,         bnntisnew)
  AD_SET_UP(NativeCl,     initNativeCl,     bnntclisnew)
  AD_SET_UP(BannerCl,     initBannerCl,     bnclisnew)
  AD_SET_UP(BannerRect,   initBannerRect,   bnrectisnew)
  AD_SET_UP(RectNt,       initRectNt,       rectntisnew)
  AD_SET_UP(Native,       initNative,       nativeisnew)
  AD_SET_UP(NativeFull,   initNativeFull,   nativefullisnew)
  AD_SET_UP(NativeIcFull, initNativeIcFull, nativeicfullisnew)
  AD_SET_UP(Full,         initFull,         fullisnew)
  AD_SET_UP(FullRwInter,  initFullRwInter,  fullRwInterisnew)
  AD_SET_UP(FullRwRw,     initFullRwRw,     fullRwRwisnew)
  AD_SET_UP(Gift,         initGift,         giftisnew)
  // clang-format on
#undef AD_SET_UP

  // Settings that only the plugin understands. A text with too few fields is ignored.
  void targetTing(std::string_view cfdata);
  void setCfNtFull(std::string_view scfntfullClick);
  void setCfNtdayClick(const std::string& cfdayclick);
  void setCfNtFullFbExcluse(std::string_view scf);
  void setCfNtCl(std::string_view scfntclClick);
  void setCfNtClFbExcluse(std::string_view scf);
  void setTypeBnnt(int flagShowBnntMedia);

  // ---- Banners and other views (AdsAdmobMyViews.cpp)

  bool showView(AdKind kind, const std::string& placement, const AdLayout& layout, AdCallBack cb = {}) override;
  void hide(AdKind kind) override;
  void destroy(AdKind kind) override;
  void onFrame() override;

  // ---- Ads inside the game's own views (AdsAdmobMyNatives.cpp)

  // `cb` hears once: AD_LOAD_OK, AD_LOAD_FAIL, or AD_LOAD_FROM_EXIST when an ad that was shown before has to serve.
  bool showNative(const std::string& placement, AdsNativeObject* view, bool isRefresh, AdCallBack cb) override;
  void freeNative(AdsNativeObject* view) override;
  void freeAllNative() override;

 private:
  void readPlacements(AdKind kind);
  void copyPlacement(AdKind kind, const std::string& from, const std::string& to);
  void sendSettings(AdKind kind);
  bool hasNewIds(AdKind kind);

  // AdsAdmobMyRequests.cpp
  AdEvents& events() const override;
  bool offers(AdKind) const override { return true; }
  bool requestLoad(AdKind kind, const AdPlacementBase& adpl, const std::string& adsId) override;
  bool requestShow(AdKind kind, const AdPlacementFull& adpl, const AdShow& how) override;
  bool requestView(AdKind kind, const std::string& placement);
  void requestHide(AdKind kind);
  void requestClear(AdKind kind, const AdPlacementBase& adpl) override;
  float delayOfLaterIds() const override;
  void onPaid(AdKind kind, AdPlacementBase& adpl, const AdReport& report) override;

  AdPlacementBanner* view(AdKind kind, const std::string& placement);
  void tryLoad(AdKind kind, AdPlacementBase& adpl) override;
  bool bringOnScreen(AdKind kind, AdPlacementBanner& adpl);
  void onReport(AdKind kind, AdHappening happening, AdPlacementBase& adpl, const AdReport& report) override;
  void onWaterfallFailed(AdKind kind, AdPlacementBase& adpl) override;
  void onViewLoaded(AdKind kind, AdPlacementBanner& adpl);
  bool showFormerNativeCl(AdPlacementNative& adpl);
  void onNativeClGone(AdPlacementNative& adpl);
  void onNativeClReport(AdHappening happening, AdPlacementNative& adpl);
  void OnBannerClOpen();
  void OnBannerClClose(const AdPlacementBanner& adpl);
  void changeToBanner(const AdPlacementBanner& collapsible);
  void runReloadTimer(AdKind kind, const std::string& placement, int seconds, const char* line);
  engine::Routine waitLoadNextBanner(AdKind kind, AdPlacementBanner* adpl);
  float& timerOf(AdKind kind);

  using NativeAd = std::shared_ptr<AdsNativeWrapper>;
  struct WaitingView {
    engine::Ref<AdsNativeObject> view;
    std::string placement;
    AdCallBack cb;
  };
  void requestNative(const std::string& placement, const std::string& adsId);
  NativeAd takeNewNative(const std::string& placement);
  NativeAd takeFreeNative();
  void giveNative(AdsNativeObject& view, const std::string& placement, NativeAd ad);
  void serveWaitingView(AdPlacementBase& adpl);
  void failWaitingViews(const AdPlacementBase& adpl);

  std::map<std::string, NativeAd> dicAdsNative;               // loaded and not yet shown, by placement
  std::map<std::string, std::vector<WaitingView>> dicMemNew;  // views that wait for such an ad
  std::vector<engine::Ref<AdsNativeObject>> listAdNativeUse;  // views that have one
  std::vector<NativeAd> listAdNativeFree;                     // what views have given back, the oldest first

  bool isdoinit = true;
  std::map<AdKind, AdLayout> layouts;  // as they were last asked for

  // Seconds of game time on the screen; -1 while a timer is stopped.
  static constexpr float Stopped = -1;
  float tShowBannerNm = Stopped, tShowBannerCl = Stopped, tShowBannerRect = Stopped, tChangeCl2Nm = Stopped;
  // The rule's flagShow of the collapsible banner: 1 it reloads after it has collapsed, 2 a plain banner follows it.
  int flagChangecl2Nm = -1;
  int statusShowCl = 0;      // of the collapsible banner: 1 shown, 2 clicked
  int StatusClViewShow = 0;  // its views that are expanded
};
