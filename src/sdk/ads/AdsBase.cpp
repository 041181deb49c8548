/*
 * Gives the ad networks their common ground: the ids they load with, a table of placements for
 * each kind of ad, and plain answers for what a network doesn't offer. addAdPlacement turns
 * configuration strings into waterfalls in those tables, and getPl looks placements up there with
 * its fallbacks, on which getLoaded builds. After a close the reload goes through advhelper, so
 * that must be set by then.
 */
#include "sdk/ads/AdsBase.h"

#include "engine/Numbers.h"
#include "engine/Owned.h"
#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AdsBase, engine::Component, advhelper, adsType, android_app_id, android_bn_id, android_bncl_id,
         android_native_id, android_native_full_id, android_full_id, android_gift_id)

namespace {

constexpr float ReloadAfter = 2;  // seconds

std::unique_ptr<AdPlacementBase> newPlacement(AdKind kind) {
  if (coversScreen(kind)) return std::make_unique<AdPlacementFull>();
  const bool isBanner = kind == AdKind::Banner || kind == AdKind::BannerCl || kind == AdKind::BannerRect;
  return isBanner ? std::make_unique<AdPlacementBanner>() : std::make_unique<AdPlacementNative>();
}

void logStandIn(AdKind kind, const std::string& asked, const std::string& found) {
  const std::string rewarded = kind == AdKind::FullRwInter ? "RwInter" : kind == AdKind::FullRwRw ? "RwRw" : "";
  adLog("ads full {0}{1}-{2} adbase getPl{3} for isshow", rewarded.empty() ? "" : rewarded + " ", asked, found,
        isNativeFull(kind) ? "NtFull" : "Full" + rewarded);
}

}

// An id that overrideId saved in an earlier run wins over the built-in one. AdsAwake comes last,
// so an adapter finds the ids in place there and can set isEnable after the reset.
void AdsBase::onCreated() {
  appId = android_app_id;
  bannerId = PrefsBase::getString(keyOfId("bn"), android_bn_id);
  bannerCollapseId = android_bncl_id;
  nativeId = android_native_id;
  nativeFullId = android_native_full_id;
  fullId = PrefsBase::getString(keyOfId("full"), android_full_id);
  giftId = PrefsBase::getString(keyOfId("gift"), android_gift_id);
  isEnable = false;
  AdsAwake();
}

std::string AdsBase::keyOfId(std::string_view kind) const {
  // With adsType 6 and the kind "full" this gives "mem_df6_full_id". onCreated and overrideId must
  // build the same key, or a replaced id is lost at the next start.
  return engine::format("mem_df{0}_{1}_id", adsType, kind);
}

void AdsBase::overrideId(std::string& id, std::string_view kind, const std::string& adid) {
  if (adid.size() <= 3) return;
  id = adid;
  PrefsBase::setString(keyOfId(kind), adid);
}

void AdsBase::setNetName(const std::string& name) {
  mediation = fullAdNetwork = fullRwInterAdNetwork = fullRwRwAdNetwork = giftAdNetwork = name;
}

const std::string& AdsBase::getNetName(AdKind kind) const {
  if (kind == AdKind::FullRwInter) return getFullRwInterNetName();
  if (kind == AdKind::FullRwRw) return getFullRwRwNetName();
  return kind == AdKind::Gift ? getGiftNetName() : getFullNetName();
}

// The manager may ask any network for these kinds, and waits for the answer before it goes on to the next.
void AdsBase::load(AdKind kind, const std::string&, AdCallBack cb) {
  using enum AdKind;
  if (kind == OpenAd || kind == Banner || kind == Full || kind == Gift) tell(cb, AD_State::AD_LOAD_FAIL);
}

bool AdsBase::showView(AdKind kind, const std::string&, const AdLayout&, AdCallBack cb) {
  if (kind == AdKind::Banner || kind == AdKind::BannerCl || kind == AdKind::BannerRect) {
    tell(cb, AD_State::AD_LOAD_FAIL);
  }
  return false;
}

int AdsBase::getLoaded(AdKind kind, const std::string& placement) {
  // Asking as for a show lets another loaded interstitial count for this one. The answer here is 0
  // or 1, so an adapter with ads of high priority must override this to give 2.
  const AdPlacementBase* const adpl = getPl(kind, placement, true);
  return adpl && adpl->isloaded;
}

void AdsBase::onFullClose(const std::string& placement) {
  // Unlike a rewarded ad, an interstitial is reloaded in either case: the flag decides only
  // whether the same placement or the default one is loaded, and the splash's gives way to the
  // default.
  const std::string next = advhelper->isFullLoadWhenClose && placement != PLFullSplash ? placement : PLFullDefault;
  const auto reload = [this, next] { advhelper->loadFull4ThisTurn(next, false, advhelper->levelCurr4Full, 0, false); };
  AdsProcessCB::Enqueue(engine::owned(this, reload), ReloadAfter);
}

void AdsBase::onGiftClose(const std::string& placement) {
  if (!advhelper->isGiftLoadWhenClose) return;
  const auto reload = [this, placement] { advhelper->loadGift4ThisTurn(placement, advhelper->levelCurr4Gift); };
  AdsProcessCB::Enqueue(engine::owned(this, reload), ReloadAfter);
}

// ---- Placements

AdPlacementBase* AdsBase::find(AdKind kind, std::string_view name) {
  const auto found = dicPL(kind).find(name);
  return found == dicPL(kind).end() ? nullptr : found->second.get();
}

AdPlacementBase& AdsBase::findOrAdd(AdKind kind, const std::string& name) {
  // A new name gets an empty slot, filled with the type of object that suits the kind. A known one
  // keeps its object, and with it the ad's state.
  auto& adpl = dicPL(kind)[name];
  if (!adpl) adpl = newPlacement(kind);
  adpl->placement = name;
  return *adpl;
}

AdPlacementBase* AdsBase::getPl(AdKind kind, std::string placement, bool is4Show) {
  if (kind == AdKind::OpenAd) {
    placement = placement.starts_with("full_") ? engine::replaced(placement, "full_", "openad_")
                                               : adtext::prefixed("openad_", placement);
  }
  if (isNativeFull(kind)) placement = adtext::prefixed("full_", placement);

  const bool isInterstitial = namesOf(kind).defaultPlacement == PLFullDefault;
  AdPlacementBase* adpl = find(kind, placement);
  // "full_2_win" is tried as itself, then under PLFull2Default, and last under the kind's own
  // default.
  if (!adpl && isInterstitial && placement.starts_with("full_2_")) adpl = find(kind, PLFull2Default);
  if (!adpl) adpl = find(kind, namesOf(kind).defaultPlacement);
  if (!is4Show || !isInterstitial || (adpl && adpl->isloaded)) return adpl;

  // Reached when the interstitial is missing or not loaded. The walk goes on after a hit, so the
  // last loaded one in the table wins; with none, the caller gets the unloaded one or null.
  for (const auto& [name, other] : dicPL(kind)) {
    if (!other->isloaded) continue;
    logStandIn(kind, placement, name);
    adpl = other.get();
  }
  return adpl;
}

AdPlacementBase* AdsBase::getPlBanner(const std::string& placement, int type) {
  return getPl(type == 0 ? AdKind::Banner : type == 1 ? AdKind::BannerCl : AdKind::BannerRect, placement);
}

std::optional<AdPlacementEntry> AdPlacementEntry::read(std::string_view data) {
  const auto fields = engine::fieldsOf(data, ',');
  // "full_default,0,idA" gives nothing, as its ids have only three characters; "idA;idB" has seven
  // and passes.
  if (fields.size() != 3 || fields[2].size() <= 5) return std::nullopt;
  AdPlacementEntry entry{engine::itemsOf(fields[0], ';'), fields[1], fields[2]};
  std::erase_if(entry.names, [](const std::string& name) { return name.size() <= 2; });
  return entry;
}

void AdsBase::addAdPlacement(AdKind kind, std::string_view data, bool isReplaceIds) {
  const auto entry = AdPlacementEntry::read(data);
  if (!entry) return;
  for (const std::string& name : entry->names) {
    AdECPMs& waterfall = findOrAdd(kind, name).adECPM;
    const auto index = engine::readWhole(entry->idxHighPriority);
    // The list hasn't been touched yet, so a bad index leaves the waterfall's ids as they were.
    if (!index) throw std::invalid_argument("no index in " + std::string(data));
    waterfall.idxHighPriority = *index;
    std::vector<AdECPMItem> former;
    if (isReplaceIds) {
      former.swap(waterfall.list);
      // The position counted in the old list, so it goes back to the start for the new one.
      waterfall.idxCurrEcpm = 0;
    }
    waterfall.listFromDstring(entry->ids);
    waterfall.keep(former);
  }
}
