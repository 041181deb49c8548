#pragma once

#include "sdk/ads/AdsOverPlugin.h"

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

 private:
  void readPlacements(AdKind kind);
  void copyPlacement(AdKind kind, const std::string& from, const std::string& to);
  void sendSettings(AdKind kind);
  bool hasNewIds(AdKind kind);

  // AdsAdmobMyRequests.cpp
  AdEvents& events() const override;
  bool listensTo(AdKind kind, AdHappening happening) const override;
  bool requestLoad(AdKind kind, const AdPlacementBase& adpl, const std::string& adsId) override;
  bool requestShow(AdKind kind, const AdPlacementFull& adpl, const AdShow& how) override;
  bool requestView(AdKind kind, const std::string& placement);
  void requestHide(AdKind kind);
  void requestClear(AdKind kind, const AdPlacementBase& adpl) override;
  float delayOfLaterIds() const override;
  void onPaid(AdKind kind, AdPlacementBase& adpl, const AdReport& report) override;

  AdPlacementBanner* view(AdKind kind, const std::string& placement);
  bool bringOnScreen(AdKind kind, AdPlacementBanner& adpl);
  void onReport(AdKind kind, AdHappening happening, AdPlacementBase& adpl, const AdReport& report) override;
  void onWaterfallFailed(AdKind kind, AdPlacementBase& adpl) override;
  void onViewLoaded(AdKind kind, AdPlacementBanner& adpl);
  void onNativeClReport(AdHappening happening, AdPlacementNative& adpl);
  void OnBannerClOpen();
  void OnBannerClClose(const AdPlacementBanner& adpl);
  void changeToBanner(const AdPlacementBanner& collapsible);
  void runReloadTimer(AdKind kind, const std::string& placement, int seconds, const char* line);
  engine::Routine waitLoadNext(AdKind kind, AdPlacementBanner* adpl);
  float& timerOf(AdKind kind);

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
