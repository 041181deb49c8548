/*
 * Runs networks whose plugin holds one ad of each kind, by turning load, show and clear requests
 * into bridge calls. InitAds gives each of the three kinds a default placement with a waterfall
 * made from the policy's ids. A banner takes its own path: showView stores the layout and starts
 * the waterfall, and requestLoad then sends that layout to the plugin along with an id. The
 * subclasses supply the bridge, the events and the policy fields to read.
 */
#include "sdk/ads/networks/AdsSlotNetwork.h"

#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/networks/NetworkBridges.h"
#include "sdk/app/SdkUtil.h"

DESCRIBE(AdsSlotNetwork, AdsOverPlugin)
DESCRIBE(AdsMyTarget, AdsSlotNetwork)
DESCRIBE(AdsMyYandex, AdsSlotNetwork)

using enum AdKind;

void AdsSlotNetwork::InitAds() {
  isEnable = true;
  setNetName(engine::lowerCase(getname()));
  bridge().Initialize();
  initBanner();
  initFull();
  initGift();
}

void AdsSlotNetwork::init(AdKind kind, const std::string& builtInId) {
  std::string& ids = idsOf(advhelper->currConfig, kind);
  // A text of two characters or fewer counts as no list. ids is a reference, so the built-in id is
  // written into the current policy itself.
  if (ids.size() <= 2) ids = builtInId;
  AdECPMs& waterfall = findOrAdd(kind, std::string(namesOf(kind).defaultPlacement)).adECPM;
  // Starting from an empty waterfall keeps a repeated init from building on the old list.
  waterfall = {};
  waterfall.listFromDstring(ids);
}

void AdsSlotNetwork::load(AdKind kind, const std::string& placement, AdCallBack cb) {
  kind == Banner ? tell(cb, AD_State::AD_LOAD_FAIL) : AdsOverPlugin::load(kind, placement, std::move(cb));
}

bool AdsSlotNetwork::showView(AdKind kind, const std::string& placement, const AdLayout& layout, AdCallBack cb) {
  AdPlacementBase* const adpl = getPl(kind, placement);
  // Other kinds, and banners whose placement isn't found, are left to the base class.
  if (kind != Banner || !adpl) return AdsBase::showView(kind, placement, layout, std::move(cb));
  // The layout must be stored before the waterfall starts, because requestLoad refuses a banner
  // without one.
  banner = layout;
  adpl->cbLoad = std::move(cb);
  adpl->loadPl = adpl->showPl = placement;
  startWaterfall(kind, *adpl);
  return false;
}

void AdsSlotNetwork::hide(AdKind kind) {
  // The exchange tests and empties the layout in one step, so a second hide doesn't reach the
  // plugin.
  if (kind == Banner && std::exchange(banner, std::nullopt)) bridge().hideBanner();
}

bool AdsSlotNetwork::offers(AdKind kind) const {
  return kind == Banner || kind == Full || kind == Gift;
}

bool AdsSlotNetwork::requestLoad(AdKind kind, const AdPlacementBase&, const std::string& adsId) {
  if (kind == Full) bridge().loadFull(adsId);
  if (kind == Gift) bridge().loadGift(adsId);
  if (kind != Banner) return true;
  // The banner was hidden in the meantime or never asked for, so no request goes out.
  if (!banner) return false;
  bridge().showBanner(adsId, banner->pos, static_cast<int>(banner->width), static_cast<int>(advhelper->bnOrien),
                      SdkUtil::isiPad(), banner->dxCenter);
  return true;
}

bool AdsSlotNetwork::requestShow(AdKind kind, const AdPlacementFull&, const AdShow&) {
  return kind == Gift ? bridge().showGift() : bridge().showFull();
}

void AdsSlotNetwork::requestClear(AdKind kind, const AdPlacementBase&) {
  kind == Gift ? bridge().clearCurrGift() : bridge().clearCurrFull();
}

void AdsSlotNetwork::onReport(AdKind kind, AdHappening happening, AdPlacementBase&, const AdReport&) {
  if (kind != Banner || happening != AdHappening::Loaded) return;
  advhelper->onBannerLoadOk(adsType);
  // Other networks' banners go only when this one has loaded, is still wanted and is the manager's
  // current one.
  if (banner && advhelper->bnCurrShow == adsType) advhelper->hideOtherBanner(adsType);
}

AdEvents& AdsMyTarget::events() const {
  return AdsMyTargetBridge::events;
}

AdsSlotsIF& AdsMyTarget::bridge() const {
  return *AdsMyTargetBridge::Instance();
}

std::string& AdsMyTarget::idsOf(ObjectAdsCf& policy, AdKind kind) const {
  if (kind == Banner) return policy.mytargetStepFloorECPMBanner;
  return kind == Full ? policy.mytargetStepFloorECPMFull : policy.mytargetStepFloorECPMGift;
}

AdEvents& AdsMyYandex::events() const {
  return AdsMyYandexBridge::events;
}

AdsSlotsIF& AdsMyYandex::bridge() const {
  return *AdsMyYandexBridge::Instance();
}

std::string& AdsMyYandex::idsOf(ObjectAdsCf& policy, AdKind kind) const {
  if (kind == Banner) return policy.yandexStepFloorECPMBanner;
  return kind == Full ? policy.yandexStepFloorECPMFull : policy.yandexStepFloorECPMGift;
}
