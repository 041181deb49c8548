#pragma once

#include <map>
#include <memory>

#include "engine/Component.h"
#include "engine/OrderedMap.h"
#include "sdk/ads/AdKinds.h"
#include "sdk/ads/AdPlacement.h"

class AdsHelper;
class AdsNativeObject;

// How an ad that covers the screen is shown.
struct AdShow {
  float timeDelay = 0;   // seconds
  bool isShow2 = false;  // it is the second ad of a request
  // Of native ads.
  int timeNtDl = 0;  // ms that the plugin itself waits
  bool isHideBtClose = false;
  int timeClose = 0;  // seconds until it can be closed
  bool isAutoCloseWhenClick = false;
};

// Where an ad that is a view stands. What the numbers mean is the plugin's business.
struct AdLayout {
  int pos = 0, orien = 0;
  float width = 0, height = 0;
  int maxH = 0;
  float dxCenter = 0, dyVertical = 0;
  bool isHideBtClose = false;
};

// One ad network, as the ad manager sees it. Every operation is written once and takes the kind of ad. This base offers
// no kind: it shows nothing, and its loads fail or stay without an answer. All callbacks come on the main thread, and
// those of a full-screen show never inside its call.
class AdsBase : public engine::Component {
  DESCRIBED(AdsBase)

  engine::Ref<AdsHelper> advhelper;
  int adsType = 0;  // the network's id
  std::string android_app_id, android_bn_id, android_bncl_id, android_native_id, android_native_full_id;
  std::string android_full_id, android_gift_id;
  bool isEnable = false;

  virtual std::string getname() const = 0;
  virtual void AdsAwake() {}
  virtual void InitAds() {}

  // Ends with one answer, AD_LOAD_OK or AD_LOAD_FAIL.
  virtual void load(AdKind kind, const std::string& placement, AdCallBack cb = {});
  // 0 nothing is loaded, 1 an ad is, 2 one of high priority.
  virtual int getLoaded(AdKind kind, const std::string& placement);
  virtual void clearCurr(AdKind, const std::string& /*placement*/) {}
  const std::string& getNetName() const { return adNetwork; }

  // After true, `cb` hears AD_SHOW_FAIL, or AD_SHOW, perhaps what became of the reward, and AD_CLOSE.
  virtual bool show(AdKind, const std::string& /*placement*/, const AdShow&, AdCallBack) { return false; }
  // Whether it is on the screen now. One that has to be loaded first comes later; `cb` hears how the load ended.
  virtual bool showView(AdKind kind, const std::string& placement, const AdLayout& layout, AdCallBack cb = {});
  virtual void hide(AdKind) {}
  virtual void destroy(AdKind kind) { hide(kind); }

  // The same by name, for callers who know their kind: loadFull, showFull, getFullLoaded, hideBanner and so on.
#define AD_LOAD_BY_NAME(Name, Kind) \
  void load##Name(const std::string& placement, AdCallBack cb = {}) { load(AdKind::Kind, placement, std::move(cb)); }
#define AD_FULL_SCREEN_BY_NAME(Kind)                                                                 \
  AD_LOAD_BY_NAME(Kind, Kind)                                                                        \
  int get##Kind##Loaded(const std::string& placement) { return getLoaded(AdKind::Kind, placement); } \
  bool show##Kind(const std::string& placement, const AdShow& how, AdCallBack cb) {                  \
    return show(AdKind::Kind, placement, how, std::move(cb));                                        \
  }
#define AD_VIEW_BY_NAME(Name, Kind)                                                           \
  AD_LOAD_BY_NAME(Name, Kind)                                                                 \
  void hide##Name() { hide(AdKind::Kind); }                                                   \
  void destroy##Name() { destroy(AdKind::Kind); }                                             \
  bool show##Name(const std::string& placement, const AdLayout& layout, AdCallBack cb = {}) { \
    return showView(AdKind::Kind, placement, layout, std::move(cb));                          \
  }
  AD_FULL_SCREEN_BY_NAME(OpenAd)
  AD_FULL_SCREEN_BY_NAME(Full)
  AD_FULL_SCREEN_BY_NAME(NativeFull)
  AD_FULL_SCREEN_BY_NAME(NativeIcFull)
  AD_FULL_SCREEN_BY_NAME(FullRwInter)
  AD_FULL_SCREEN_BY_NAME(FullRwRw)
  AD_FULL_SCREEN_BY_NAME(Gift)
  AD_VIEW_BY_NAME(Banner, Banner)
  AD_VIEW_BY_NAME(CollapseBanner, BannerCl)
  AD_VIEW_BY_NAME(RectBanner, BannerRect)
  AD_VIEW_BY_NAME(BnNt, BnNt)
  AD_VIEW_BY_NAME(NtCl, NativeCl)
  AD_VIEW_BY_NAME(RectNt, RectNt)
#undef AD_VIEW_BY_NAME
#undef AD_FULL_SCREEN_BY_NAME
#undef AD_LOAD_BY_NAME
  void clearCurrFull(const std::string& placement) { clearCurr(AdKind::Full, placement); }
  void clearCurrGift(const std::string& placement) { clearCurr(AdKind::Gift, placement); }

  // An ad inside one of the game's own views takes a network's own library, and there is none: nothing is ever loaded.
  void loadNative(const std::string& /*placement*/, AdsNativeObject*, const AdCallBack& cb) {
    tell(cb, AD_State::AD_LOAD_FAIL);
  }
  bool showNative(const std::string& placement, AdsNativeObject* ad, bool /*isRefresh*/, const AdCallBack& cb) {
    loadNative(placement, ad, cb);
    return false;
  }
  void freeNative(AdsNativeObject*) {}

  // Remote configuration may replace the built-in ids, for good.
  void setBannerId(const std::string& adid) { overrideId(bannerId, "bn", adid); }
  void setFullId(const std::string& adid) { overrideId(fullId, "full", adid); }
  void setGiftId(const std::string& adid) { overrideId(giftId, "gift", adid); }
  const std::string& getFullId() const { return fullId; }
  const std::string& getGiftId() const { return giftId; }

  using Placements = engine::OrderedMap<std::string, std::unique_ptr<AdPlacementBase>>;
  Placements& dicPL(AdKind kind) { return placements[kind]; }
  // The placement of that name, else the default one, else none. With is4Show any loaded one stands in for an
  // interstitial that isn't loaded.
  AdPlacementBase* getPl(AdKind kind, std::string placement, bool is4Show = false);
  // Reads one entry of a placement string. Throws when its index is no number.
  void addAdPlacement(AdKind kind, std::string_view data, bool isReplaceIds);

  void onCreated() override;

 protected:
  AdPlacementBase* find(AdKind kind, std::string_view name);
  AdPlacementBase& findOrAdd(AdKind kind, const std::string& name);
  // They load the next ad a little later.
  void onFullClose(const std::string& placement);
  void onGiftClose(const std::string& placement);

  int toTryLoad = 1;  // passes over a waterfall before its load fails
  std::string appId, bannerId, bannerCollapseId, nativeId, nativeFullId, fullId, giftId;
  std::string adNetwork;

 private:
  std::string keyOfId(std::string_view kind) const;
  void overrideId(std::string& id, std::string_view kind, const std::string& adid);

  std::map<AdKind, Placements> placements;
};

// An entry of a placement string: "full_default;full_win,0,idA;idB".
struct AdPlacementEntry {
  std::vector<std::string> names;
  std::string idxHighPriority, ids;

  // Nothing when it has another shape.
  static std::optional<AdPlacementEntry> read(std::string_view data);
};
