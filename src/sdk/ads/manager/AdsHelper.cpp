// The ad manager's start, its networks, and the orders in which they are asked.
#include "sdk/ads/AdsHelper.h"

#include "engine/Content.h"
#include "engine/Guard.h"
#include "engine/Owned.h"
#include "platform/Device.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/ads/OpenAdType.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

DESCRIBE(AdsHelper, engine::Component, adsAdmobMy, adsFb, adsAdmobMyLower, adsIron, adsApplovinMax, adsApplovinMaxMy,
         adsApplovinMaxLow, adsMyTarget, adsMyYandex, adsToponMe, adsAdmob, isFullLoadStart, isGiftLoadStart,
         isFullLoadWhenClose, isGiftLoadWhenClose, obWaitAd, bgFullGift, OpenAdIdAndroid)

using namespace AdNetwork;

namespace {

engine::PerRun<engine::Ref<AdsHelper>> instance;

// The adapter behind an id that names a format.
int networkOf(int id) {
  if (id == AdmobNative || id == AdmobOpen || id == AdmobRwInter || id == AdmobRwRw) return Admob;
  if (id == MetaNative || id == MetaNative2) return Meta;
  // Ids that name an adapter themselves come back unchanged, so networkOf(Iron) and
  // networkOf(IronGift) both give Iron.
  return id == IronGift ? Iron : id == MaxMyOpen ? MaxMy : id == MaxGift ? Max : id;
}

void logOrder(std::string_view name, const AdOrder& order) {
  adSetUpLog("ads {0}={1}{2}", name, adtext::listed(order.ring), adtext::listed(order.tail, "_{0},"));
}

}

engine::Ref<AdsHelper> AdsHelper::Instance() {
  return *instance;
}

AdsHelper::Visit AdsHelper::visit() {
  const auto sdk = SDKManager::Instance();
  return sdk ? Visit{sdk->counSessionGame, sdk->timeEnterGame, sdk->timeEnterSession} : Visit{};
}

std::int64_t AdsHelper::now() {
  return GameHelper::CurrentTimeMilisReal();
}

bool AdsHelper::isOffline() {
  return engine::Device::current().reach() == engine::Device::Reach::Nothing;
}

void AdsHelper::onCreated() {
  // A second helper leaves before it registers a network, and onStarted turns it away too.
  if (*instance) return;
  *instance = this;
  const std::pair<int, engine::Ref<AdsBase>> slots[]{{Admob, adsAdmobMy},         {Meta, adsFb},
                                                     {AdmobLow, adsAdmobMyLower}, {Iron, adsIron},
                                                     {Max, adsApplovinMax},       {MaxMy, adsApplovinMaxMy},
                                                     {MaxLow, adsApplovinMaxLow}, {MyTarget, adsMyTarget},
                                                     {Yandex, adsMyYandex},       {Topon, adsToponMe}};
  for (const auto& [id, ads] : slots) {
    // Slots without a component stay out of the map, so the loops over listAds call its entries
    // without a null check.
    if (ads) listAds[id] = ads;
  }

  countTotalShowAds = PrefsBase::getInt("mem_count_to_show", 0);
  useNativeCollapse = PrefsBase::getInt("cf_use_native_cl", 1);
  isNtclCloseWhenClick = PrefsBase::getInt("cf_ntcl_clos_w_click", 0);
  fullRwNumTotal = PrefsBase::getInt("mem_num_fullrw", 0);
  // Stored in seconds and kept in milliseconds. The widening comes before the product, since
  // 3,000,000 seconds already give 3,000,000,000, more than a 32-bit int holds.
  fullRwTimeShow = std::int64_t{PrefsBase::getInt("mem_fullrw_tshow", 0)} * 1000;
  FbntFullECPMCurr = PrefsBase::getInt("fbntfull_ecpm_curr", 0);
  FbntFullECPMAverage = PrefsBase::getFloat("fbntfull_ecpm_average", 0);
  FbntFullECPMCountAverage = PrefsBase::getInt("fbntfull_ecpm_countaverage", 0);
  isApplyLogicSkip = PrefsBase::getInt("cf_logic_skip", 3);
  currConfig.loadFromStore();
  setIsAdsShowing(false);
  // Copied out of currConfig, so this has to follow loadFromStore.
  countFullShowOfDay = currConfig.fullTotalOfday;
  countGiftShowOfDay = currConfig.giftTotalOfday;
}

void AdsHelper::onStarted() {
  constexpr float ReadyAtTheLatest = 7;  // seconds
  if (*instance != this) return;
  currConfig.checkDayActive();
  checkTotalShowGiftFull();
  checkSpecialCon(true);
  initLists();
  const auto attribution = AppsFlyerHelperScript::Instance();
  const bool cameFromIron = attribution && attribution->checkSameSource("ir");
  statusLogicIron() = cameFromIron ? PrefsBase::getInt("mem_cf_login_iron", 0) : 0;
  wrapperInitAds();
  // Runs after 7 seconds whether or not the networks have answered, so a waiting banner isn't held
  // back for good.
  engine::Delay::call(*this, ReadyAtTheLatest, [this] { onAdsInitSuc(); });
  checkRemoveAdsInterval();
  GameHelper::cfCheckAdErr(PrefsBase::getInt("cf_check_ad_err", 0) == 1);
  FIRhelper::logEvent("splash_session");
  planTimedLoad();
  GameHelper::configAppOpenAd(currConfig.OpenAdTimeBg);
  SDKManager::CBLongLevel->add(this, &AdsHelper::checkChangeSpecialCon);
}

// Where the player is asked whether he may be tracked, his answer starts the networks.
void AdsHelper::wrapperInitAds() {
  constexpr float LongestWait = 10;  // seconds
  if (GameHelper::isRequestIDFA()) {
    GameHelper::requestIDFA();
    // Starts the networks even if no answer comes. When both the answer and this call arrive,
    // initAds lets the first through and the other just logs.
    engine::Delay::call(*this, LongestWait, [this] { initAds(); });
  } else {
    initAds();
  }
  if (!registered(AdmobLow) || isShowOpenAds(true) <= 0) return;
  AdsProcessCB::Enqueue(engine::owned(this, [this] { registered(AdmobLow)->loadFull(PLFullSplash); }), 0.2f);
}

void AdsHelper::initAds() {
  if (std::exchange(isinitCall, true)) return adLog("ads helper re call init ads");
  adLog("ads helper init ads");
  for (const auto& [id, ads] : listAds) engine::guarded(ads.get(), "starting an ad network", [&] { ads->InitAds(); });
  start(loadAtStart());
}

// One after the other, so that the loads don't slow the start down.
engine::Routine AdsHelper::loadAtStart() {
  co_await engine::Seconds(0.2f);
  if (isShowOpenAds(true) > 0) {
    loadFull4ThisTurn(PLFullSplash, true, GameRes::LevelCommon(), 0, false);
    const int type = currConfig.OpenAdShowtype;
    if (type == OpenAdType::OpenAd || OpenAdType::TakesEither(type)) GameHelper::loadAppOpenAd();
  }
  // Counted from the start of the routine, the splash ad is asked for after 0.2 seconds if open
  // ads are on, after 2.3 if isFullLoadStart is set, and the gift after 8.3.
  co_await engine::Seconds(2.1f);
  if (isFullLoadStart) loadFull4ThisTurn(PLFullSplash, false, GameRes::LevelCommon(), 0, false);
  if (!isGiftLoadStart) co_return;
  co_await engine::Seconds(6);
  loadGift4ThisTurn(PLGiftDefault, GameRes::LevelCommon());
}

void AdsHelper::onAdsInitSuc() {
  adLog("ads helper onAdsInitSuc wbn={0}, wbncl={1}, wrect=False", isWaitShowBanner, isWaitShowCollapseBanner);
  isInitSuc = true;
  // The flag falls before the call, so a later run of this method won't show the same waiting
  // banner twice.
  if (std::exchange(isWaitShowBanner, false)) showBanner(memPlacementBn, rememberedBanner(bnNmFlagCl));
  if (std::exchange(isWaitShowCollapseBanner, false)) showBannerCollapse(memPlacementCl, rememberedCollapse());
}

void AdsHelper::planTimedLoad() {
  // With fullTimeStart at 60 the load is due at 60 minus LoadAhead. Where that moment has passed
  // already, the flag isn't set here and onFrame has no timed load to make.
  if (visit().timeEnterGame < static_cast<float>(currConfig.fullTimeStart) - LoadAhead) isCheckLoadFullStart = true;
}

void AdsHelper::onFrame() {
  checkTimedRemoval();
  if (isCheckLoadFullStart && visit().timeEnterGame >= static_cast<float>(currConfig.fullTimeStart) - LoadAhead) {
    adSetUpLog("ads helper load full when fullTimeStart={0}", currConfig.fullTimeStart);
    // Cleared at once, or each later frame would load again.
    isCheckLoadFullStart = false;
    loadFull4ThisTurn(PLFullDefault, false, GameRes::LevelCommon(), 0, false);
  }
  checkWaitingBanner();
}

void AdsHelper::clearCurrAds(const std::string& placement) {
  for (const auto& [id, ads] : listAds) {
    ads->clearCurrFull(placement);
    ads->clearCurrGift(placement);
  }
}

// ---- Networks and their orders

AdsBase* AdsHelper::registered(int id) const {
  const auto found = listAds.find(id);
  return found == listAds.end() ? nullptr : found->second.get();
}

// Unlike registered(), it also takes ids that name a format, and gives null for a network that
// isn't enabled: AdmobRwInter yields the AdMob adapter once that is on.
AdsBase* AdsHelper::getAdsFromId(int type) const {
  AdsBase* const ads = registered(networkOf(type));
  return ads && ads->isEnable ? ads : nullptr;
}

// The networks that stand in when none of a ring can serve.
std::vector<int> AdsHelper::enabledMediators() const {
  std::vector<int> ids;
  for (const auto& [id, ads] : listAds) {
    if (ads->isEnable && (ads->adsType == Max || ads->adsType == Iron)) ids.push_back(ads->adsType);
  }
  return ids;
}

// Of the ids that name a format, only these may stay.
void AdsHelper::keepUsable(std::vector<int>& ids, std::initializer_list<int> formats) const {
  // An id stays if its network is enabled and it is either an adapter's own id or one of the
  // formats. AdmobNative can thus stay in the full order but falls out of the gift order, which
  // allows no formats, even while its network is on.
  std::erase_if(ids, [&](int id) { return !getAdsFromId(id) || !(registered(id) || std::ranges::count(formats, id)); });
}

void AdsHelper::initLists() {
  initListBN();
  initListNative();
  initListFull();
  initListFull2();
  initListGift();
}

void AdsHelper::reinit() {
  try {
    // Nothing is undone on an error: lists rebuilt before it stay new, and the later ones stay as
    // they were.
    checkSpecialCon(false);
    initLists();
  } catch (const std::exception& error) {
    adLog("ads helper reinit ex={0}", error.what());
  }
}

// In the order of banners, 20 stands for the adapter of the low floor, and that for AdMob's native banner.
void AdsHelper::initListBN() {
  // As long as no network is enabled, being registered is enough; once one is, the disabled ones
  // drop out.
  const bool isAnyEnabled = std::ranges::any_of(listAds, [](const auto& entry) { return entry.second->isEnable; });
  const auto usable = [&](const std::vector<int>& ids) {
    std::vector<int> kept;
    for (const int id : ids) {
      if (const AdsBase* const ads = registered(id); ads && (ads->isEnable || !isAnyEnabled)) kept.push_back(id);
      // AdmobNative has no slot of its own, so AdmobLow takes its place: with both adapters
      // registered and enabled, {Admob, AdmobNative} becomes {Admob, AdmobLow}.
      if (id == AdmobNative && registered(AdmobLow)) kept.push_back(AdmobLow);
    }
    return kept;
  };
  listStepShowBNCircle = usable(currConfig.bnStepShowCircle);
  if (listStepShowBNCircle.empty()) listStepShowBNCircle = enabledMediators();
  // Last step of the fallback, after the configured ring and the enabled mediators; without
  // adsAdmob the ring stays empty.
  if (listStepShowBNCircle.empty() && adsAdmob) listStepShowBNCircle = {LastResort};
  listStepShowBNRe = usable(currConfig.bnStepShowRe);
  // The ring may now be shorter than it was, so the index is brought back into it.
  bannerOrder().wrap(idxBNShowCircle);
  logOrder("bn listbn", bannerOrder());

  std::string rules = PrefsBase::getString("cf_ads_placement", "");
  // Stored rules win over the bundled file, and a text of up to three characters, such as [],
  // isn't parsed.
  if (rules.empty()) rules = engine::Content::text("cfadsplacement.json", engine::Missing::IsFine).value_or("");
  if (rules.size() > 3) parserConfigAdsPlacement(rules);
}

void AdsHelper::initListNative() {
  listStepShowNative.clear();
  if (registered(Admob)) listStepShowNative.emplace_back(registered(Admob));
}

void AdsHelper::initListFull() {
  // A reference, so the filter changes currConfig itself: an id dropped here is missing from the
  // next initLists too, unless the configuration is filled again.
  std::vector<int>& ring = currConfig.fullStepShowCircle;
  for (auto* ids : {&ring, &currConfig.fullStepShowRe}) {
    keepUsable(*ids, {AdmobNative, AdmobRwInter, AdmobRwRw, MetaNative, MetaNative2});
  }
  if (ring.empty()) ring = enabledMediators();
  // Put in without asking whether AdMob is enabled, so whoever walks the ring still has to check
  // what getAdsFromId returns.
  if (ring.empty()) ring = {Admob};
  logOrder("full helper listfull", fullOrder());
  fullOrder().wrap(idxFullShowCircle);
}

// Has no fallback: when nothing is usable, both lists stay empty, unlike the rings of the first
// full ad and the gift.
void AdsHelper::initListFull2() {
  for (auto* ids : {&currConfig.full2StepShowCircle, &currConfig.full2StepShowRe}) {
    keepUsable(*ids, {AdmobNative, AdmobOpen, MetaNative, MetaNative2, MaxMyOpen});
  }
  logOrder("full helper init ListFull323", full2Order());
  full2Order().wrap(idxFull2ShowCircle);
}

void AdsHelper::initListGift() {
  std::vector<int>& ring = currConfig.giftStepShowCircle;
  keepUsable(ring, {});
  keepUsable(currConfig.giftStepShowRe, {});
  if (ring.empty()) ring = enabledMediators();
  if (ring.empty()) ring = {Admob};
  logOrder("gift helper listgift", giftOrder());
  giftOrder().wrap(idxGiftShowCircle);
}

// A level with a ring of its own brings its tail too, even an empty one; the two sources are never
// mixed. If its ring is empty, its tail is ignored and the configuration's order counts.
AdOrder AdsHelper::fullOrder(const StepLevelShowfull* slvf) const {
  if (slvf && !slvf->fullStepShowCircle.empty()) return {slvf->fullStepShowCircle, slvf->fullStepShowRe};
  return {currConfig.fullStepShowCircle, currConfig.fullStepShowRe};
}
