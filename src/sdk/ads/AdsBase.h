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
  // For native ads only.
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
  const std::string& getNetName(AdKind kind) const;

  // After true, `cb` hears AD_SHOW_FAIL, or AD_SHOW, perhaps what became of the reward, and AD_CLOSE.
  virtual bool show(AdKind, const std::string& /*placement*/, const AdShow&, AdCallBack) { return false; }
  // Whether it is on the screen now. One that has to be loaded first comes later; `cb` hears how the load ended.
  virtual bool showView(AdKind kind, const std::string& placement, const AdLayout& layout, AdCallBack cb = {});
  virtual void hide(AdKind) {}
  virtual void destroy(AdKind kind) { hide(kind); }

  // An ad inside one of the game's own views. True when the view has one now.
  virtual bool showNative(const std::string& /*placement*/, AdsNativeObject*, bool /*isRefresh*/, AdCallBack) {
    return false;
  }
  virtual void freeNative(AdsNativeObject* /*adsNative*/) {}
  virtual void freeAllNative() {}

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

  // ---- The same operations under the names of the kinds, for callers who know theirs

#define AD_PLACEMENTS(Kind, dictionary, loadKind, tryLoadKind)             \
 protected:                                                                \
  void tryLoadKind(AdPlacementBase& adpl) { tryLoad(AdKind::Kind, adpl); } \
                                                                           \
 public:                                                                   \
  Placements& dictionary() { return dicPL(AdKind::Kind); }                 \
  void loadKind(const std::string& placement, AdCallBack cb = {}) { load(AdKind::Kind, placement, std::move(cb)); }
#define AD_LOOK_UP(Kind, lookUp) \
  AdPlacementBase* lookUp(const std::string& name, bool is4Show = false) { return getPl(AdKind::Kind, name, is4Show); }
#define AD_FULL_SCREEN(Kind, showKind, getKindLoaded)                                            \
  int getKindLoaded(const std::string& placement) { return getLoaded(AdKind::Kind, placement); } \
  bool showKind(const std::string& placement, const AdShow& how, AdCallBack cb) {                \
    return show(AdKind::Kind, placement, how, std::move(cb));                                    \
  }
#define AD_VIEW(Kind, showKind, hideKind, destroyKind)                                      \
  void hideKind() { hide(AdKind::Kind); }                                                   \
  void destroyKind() { destroy(AdKind::Kind); }                                             \
  bool showKind(const std::string& placement, const AdLayout& layout, AdCallBack cb = {}) { \
    return showView(AdKind::Kind, placement, layout, std::move(cb));                        \
  }

  // clang-format off
  AD_PLACEMENTS(OpenAd,       dicPLOpenAd,      loadOpenAd,         tryLoadOpenAd)
  AD_PLACEMENTS(Banner,       dicPLBanner,      loadBanner,         tryLoadBanner)
  AD_PLACEMENTS(BannerCl,     dicPLCl,          loadCollapseBanner, tryLoadCollapseBanner)
  AD_PLACEMENTS(BannerRect,   dicPLRect,        loadRectBanner,     tryLoadRectBanner)
  AD_PLACEMENTS(Native,       dicPLNative,      loadNative,         tryLoadNative)
  AD_PLACEMENTS(BnNt,         dicPLBnNt,        loadBnNt,           tryLoadBnNt)
  AD_PLACEMENTS(NativeCl,     dicPLNativeCl,    loadNtCl,           tryLoadNtCl)
  AD_PLACEMENTS(RectNt,       dicPLRectNt,      loadRectNt,         tryLoadRectNt)
  AD_PLACEMENTS(NativeFull,   dicPLNtFull,      loadNativeFull,     tryLoadNativeFull)
  AD_PLACEMENTS(NativeIcFull, dicPLNtIcFull,    loadNativeIcFull,   tryLoadNativeIcFull)
  AD_PLACEMENTS(Full,         dicPLFull,        loadFull,           tryLoadFull)
  AD_PLACEMENTS(FullRwInter,  dicPLFullRwInter, loadFullRwInter,    tryLoadFullRwInter)
  AD_PLACEMENTS(FullRwRw,     dicPLFullRwRw,    loadFullRwRw,       tryLoadFullRwRw)
  AD_PLACEMENTS(Gift,         dicPLGift,        loadGift,           tryloadGift)

  AD_LOOK_UP(OpenAd,       getPlOpenAd)
  AD_LOOK_UP(Native,       getPlNt)
  AD_LOOK_UP(BnNt,         getPlBnNt)
  AD_LOOK_UP(NativeCl,     getPlNtCl)
  AD_LOOK_UP(RectNt,       getPlRectNt)
  AD_LOOK_UP(NativeFull,   getPlNtFull)
  AD_LOOK_UP(NativeIcFull, getPlNtIcFull)
  AD_LOOK_UP(Full,         getPlFull)
  AD_LOOK_UP(FullRwInter,  getPlFullRwInter)
  AD_LOOK_UP(FullRwRw,     getPlFullRwRw)
  AD_LOOK_UP(Gift,         getPlGift)

  AD_FULL_SCREEN(OpenAd,       showOpenAd,       getOpenAdLoaded)
  AD_FULL_SCREEN(NativeFull,   showNativeFull,   getNativeFullLoaded)
  AD_FULL_SCREEN(NativeIcFull, showNativeIcFull, getNativeIcFullLoaded)
  AD_FULL_SCREEN(Full,         showFull,         getFullLoaded)
  AD_FULL_SCREEN(FullRwInter,  showFullRwInter,  getFullRwInterLoaded)
  AD_FULL_SCREEN(FullRwRw,     showFullRwRw,     getFullRwRwLoaded)
  AD_FULL_SCREEN(Gift,         showGift,         getGiftLoaded)

  AD_VIEW(Banner,     showBanner,         hideBanner,         destroyBanner)
  AD_VIEW(BannerCl,   showCollapseBanner, hideCollapseBanner, destroyCollapseBanner)
  AD_VIEW(BannerRect, showRectBanner,     hideRectBanner,     destroyRectBanner)
  AD_VIEW(BnNt,       showBnNt,           hideBnNt,           destroyBnNt)
  AD_VIEW(NativeCl,   showNtCl,           hideNtCl,           destroyNtCl)
  AD_VIEW(RectNt,     showRectNt,         hideRectNt,         destroyRectNt)
  // clang-format on

#undef AD_VIEW
#undef AD_FULL_SCREEN
#undef AD_LOOK_UP
#undef AD_PLACEMENTS
  // The type is 0 for a plain banner, 1 for a collapsible one, and anything else for a rectangle.
  AdPlacementBase* getPlBanner(const std::string& placement, int type);
  void clearCurrFull(const std::string& placement) { clearCurr(AdKind::Full, placement); }
  void clearCurrGift(const std::string& placement) { clearCurr(AdKind::Gift, placement); }
  const std::string& getFullNetName() const { return fullAdNetwork; }
  const std::string& getFullRwInterNetName() const { return fullRwInterAdNetwork; }
  const std::string& getFullRwRwNetName() const { return fullRwRwAdNetwork; }
  const std::string& getGiftNetName() const { return giftAdNetwork; }

 protected:
  // One try of a placement's waterfall.
  virtual void tryLoad(AdKind, AdPlacementBase&) {}
  void setNetName(const std::string& name);  // of the adapter, and of all its ads
  AdPlacementBase* find(AdKind kind, std::string_view name);
  AdPlacementBase& findOrAdd(AdKind kind, const std::string& name);
  // An ad has closed: the next one is loaded a little later.
  void onFullClose(const std::string& placement);
  void onGiftClose(const std::string& placement);

  int toTryLoad = 1;  // passes over a waterfall before its load fails
  std::string appId, bannerId, bannerCollapseId, nativeId, nativeFullId, fullId, giftId;
  std::string mediation;  // the adapter's name in analytics events
  std::string fullAdNetwork, fullRwInterAdNetwork, fullRwRwAdNetwork, giftAdNetwork;  // whose ad is loaded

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
