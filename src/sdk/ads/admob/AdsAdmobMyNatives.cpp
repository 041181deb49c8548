// The ads that the game draws in its own views. A view gets a new one if there is one, else one that another view has
// given back, else it waits for the load.
#include "engine/Owned.h"
#include "sdk/ads/admob/AdsAdmobMy.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/ads/natives/AdsNativeObject.h"
#include "sdk/ads/natives/AdsNativeWrapper.h"

using enum AD_State;

namespace {

// For a callback that comes on a foreign thread.
template <class Action>
auto onMainThread(Action action) {
  return [action](auto... values) { AdsProcessCB::Enqueue([action, values...] { action(values...); }); };
}

}

void AdsAdmobMy::requestNative(const std::string& placement, const std::string& adsId) {
  const auto ad = std::make_shared<AdsNativeWrapper>(adsId);
  const auto onAnswer = [this, ad, placement](const std::optional<engine::Ads::NativeAd>& content) {
    if (ad->content) return;  // the client has answered twice
    ad->content = content;
    if (content) dicAdsNative[placement] = ad;
    hear(AdKind::Native, content ? AdHappening::Loaded : AdHappening::LoadFail,
         {placement, ad->adsId, content ? content->network : ""});
  };
  const auto onPaid = [ad](std::int64_t valueMicros, const std::string& currencyCode) {
    ad->onPaid(valueMicros, currencyCode);
  };
  engine::Ads::current().loadNative(adsId, {onMainThread(engine::owned(this, onAnswer)), onMainThread(onPaid)});
}

bool AdsAdmobMy::showNative(const std::string& placement, AdsNativeObject* view, bool isRefresh, AdCallBack cb) {
  AdPlacementBase* const adpl = getPlNt(placement);
  if (!adpl || !view) {
    tell(cb, AD_LOAD_FAIL);
    return false;
  }
  const NativeAd own = view->ad();
  if (const NativeAd ad = own && !isRefresh ? own : takeNewNative(adpl->placement)) {
    giveNative(*view, placement, ad);
    tell(cb, AD_LOAD_OK);
    return true;
  }

  const NativeAd former = own ? own : takeFreeNative();
  if (former) {
    giveNative(*view, placement, former);
    tell(cb, AD_LOAD_FROM_EXIST);
  } else {
    dicMemNew[adpl->placement].push_back({view, placement, std::move(cb)});
  }
  if (!adpl->isLoading) loadNative(placement);
  return former != nullptr;
}

// The twin of a placement holds the ad that was loaded for its next show.
AdsAdmobMy::NativeAd AdsAdmobMy::takeNewNative(const std::string& placement) {
  for (const std::string& name : {placement, placement + "_more"}) {
    const auto held = dicAdsNative.extract(name);
    if (!held) continue;
    find(AdKind::Native, name)->isloaded = false;
    if (!listAdNativeFree.empty()) listAdNativeFree.erase(listAdNativeFree.begin());  // or they would pile up
    return held.mapped();
  }
  return nullptr;
}

AdsAdmobMy::NativeAd AdsAdmobMy::takeFreeNative() {
  if (listAdNativeFree.empty()) return nullptr;
  const NativeAd newest = listAdNativeFree.back();
  listAdNativeFree.pop_back();
  return newest;
}

void AdsAdmobMy::giveNative(AdsNativeObject& view, const std::string& placement, NativeAd ad) {
  if (!view.ad()) listAdNativeUse.emplace_back(&view);
  ad->placement = placement;
  view.setAd(std::move(ad));
}

// An ad stands in one view only, so the next that waits needs another load.
void AdsAdmobMy::serveWaitingView(AdPlacementBase& adpl) {
  std::vector<WaitingView>& waiting = dicMemNew[adpl.placement];
  std::erase_if(waiting, [](const WaitingView& entry) { return !entry.view; });
  if (waiting.empty()) return;
  const WaitingView first = waiting.front();
  waiting.erase(waiting.begin());
  giveNative(*first.view, first.placement, takeNewNative(adpl.placement));
  if (!waiting.empty()) startWaterfall(AdKind::Native, adpl);
  tell(first.cb, AD_LOAD_OK);
}

void AdsAdmobMy::failWaitingViews(const AdPlacementBase& adpl) {
  for (const WaitingView& entry : std::exchange(dicMemNew[adpl.placement], {})) tell(entry.cb, AD_LOAD_FAIL);
}

void AdsAdmobMy::freeNative(AdsNativeObject* view) {
  if (!view) return;
  for (auto& [name, waiting] : dicMemNew) {
    std::erase_if(waiting, [view](const WaitingView& entry) { return entry.view == view; });
  }
  std::erase_if(listAdNativeUse, [view](const auto& user) { return user == view; });
  if (!view->ad()) return;
  listAdNativeFree.push_back(view->ad());
  view->setAd(nullptr);
}

void AdsAdmobMy::freeAllNative() {
  dicMemNew.clear();
  for (const auto& view : std::exchange(listAdNativeUse, {})) freeNative(view.get());
}
