// An interstitial that may show: the walk to the first network that has one, and what its beginning and end change.
#include "engine/At.h"
#include "engine/Object.h"
#include "engine/Owned.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

using namespace AdNetwork;

namespace {

// By typeShowImg, from 1.
const std::vector<int> FixedLists[]{{AdmobNative},
                                    {AdmobLow},
                                    {MaxMy},
                                    {AdmobNative, MetaNative, AdmobLow, MaxMy},
                                    {Admob, AdmobNative, MetaNative, AdmobLow, MaxMy},
                                    {MetaNative},
                                    {MetaNative, AdmobNative}};
// What is tried before the policy's order, by typeShowImg, from RewardedFirst. One more value stands for the rewarded
// ads of all networks.
const std::vector<int> RewardedOfAdmob[]{
    {AdmobRwInter}, {AdmobRwRw}, {AdmobRwInter, AdmobRwRw}, {AdmobRwRw, AdmobRwInter}};
// The four lists above take the values from RewardedFirst to RewardedFirst + 3, so a fifth list
// would have to push this one up.
constexpr int RewardedOfAll = AdsHelper::RewardedFirst + 4;

// What follows "show_ads_full_" in the event of a format.
const std::map<int, std::string> FormatEvents{
    {AdmobNative, "nt"}, {AdmobRwInter, "rwinter0"}, {AdmobRwRw, "rwrw0"}, {IronGift, "rwrw3"},
    {MaxMy, "nt6"},      {MaxGift, "rwrw6"},         {MetaNative, "nt1"},  {MetaNative2, "nt1"}};

const std::vector TestDeviceRing{Iron, AdmobNative};

// With this value neither the beginning nor the close of the interstitial stamps tFullShow or
// tFullImgShow, so the intervals run on as if it had not been shown.
constexpr int LeavesClocksAlone = 2;  // typeShowOnPlaying

}

// A new range of levels begins at the start of its ring.
std::vector<int> AdsHelper::ringOrder(const StepLevelShowfull* slvf) {
  // The index goes back to 0 only if both ends of the range differ from the remembered ones: from
  // levels 1-5 to 6-10 it does, from 1-5 to 1-8 it stays. Since this changes fields, even
  // fullWillShow, which only asks for a name, can start a ring anew.
  if (slvf && !slvf->fullStepShowCircle.empty() && slvf->startlevel != lvFullStepStart &&
      slvf->endLevel != lvFullStepEnd) {
    idxFullShowCircle = 0;
    lvFullStepStart = slvf->startlevel;
    lvFullStepEnd = slvf->endLevel;
  }
  return fullOrder(slvf).from(idxFullShowCircle);
}

// A negative idxFullShowCircle4Skip means that this order has not been used yet. Then both indexes
// become 0; otherwise the ordinary index takes over the value of the other, say 1. From then on
// showFullCircle moves the two together.
std::vector<int> AdsHelper::testDeviceOrder() {
  adLog("ads full adshelper isChangeLogicShowfullwhenSkip idxFullShowCircle={0} idxFullShowCircle4Skip={1}",
        idxFullShowCircle, idxFullShowCircle4Skip);
  idxFullShowCircle = idxFullShowCircle4Skip = std::max(idxFullShowCircle4Skip, 0);
  return AdOrder{TestDeviceRing, currConfig.fullStepShowRe}.from(idxFullShowCircle);
}

// Values below RewardedFirst give a negative index and, like those above RewardedOfAll, end in an
// empty list. For RewardedOfAll, the formats of Iron and Max join only if the network has an
// adapter and stands in the policy's fullStepShowCircle; the two of AdMob come last without such a
// test.
std::vector<int> AdsHelper::rewardedFirst(int typeShowImg) const {
  const int list = typeShowImg - RewardedFirst;
  if (engine::hasIndex(RewardedOfAdmob, list)) return engine::at(RewardedOfAdmob, list);
  if (typeShowImg != RewardedOfAll) return {};
  std::vector<int> ids;
  for (const auto [network, format] : {std::pair{Iron, IronGift}, {Max, MaxGift}}) {
    if (getAdsFromId(network) && std::ranges::count(currConfig.fullStepShowCircle, network)) ids.push_back(format);
  }
  ids.insert(ids.end(), {AdmobRwRw, AdmobRwInter});
  return ids;
}

// Names the first loaded network of the ring without moving the index past it. Fixed lists and
// rewarded ads put in front by typeShowImg are not considered.
std::string AdsHelper::fullWillShow(const std::string& placement, const StepLevelShowfull* slvf) {
  for (const int id : ringOrder(slvf)) {
    if (!isLoaded(id, placement)) continue;
    if (!isNativeFull(kindOf(id))) return getAdsFromId(id)->getFullNetName();
    return id == AdmobNative ? "" : id == MaxMy ? "max" : "fb";
  }
  return "";
}

bool AdsHelper::showFullCircle(const FullRequest& request, const StepLevelShowfull* slvf) {
  const int typeShowImg = request.options.typeShowImg;
  adLog(
      "ads full {0} helper showFullCircle idxFullShowCircle={1}, typeShowImg={2} isAllowShow2={3} "
      "isReplaceimgtime={4}, isDelayShow={5} isHideBtClose={6}",
      request.placement, idxFullShowCircle, typeShowImg, request.options.isAllowShow2, request.isReplaceimgtime,
      request.isDelayShow, request.options.isHideBtClose);
  setIsAdsShowing(false);

  std::vector<int> ids;
  // Stays 0 for a fixed list. The loop then leaves both indexes alone and does not reach the
  // division by ringLength.
  int ringLength = 0;
  if (typeShowImg > 0 && engine::hasIndex(FixedLists, typeShowImg - 1)) {
    ids = engine::at(FixedLists, typeShowImg - 1);
  } else if (skipsForTestAds()) {
    ids = testDeviceOrder();
    ringLength = engine::countOf(TestDeviceRing);
  } else {
    ids = ringOrder(slvf);
    ringLength = engine::countOf(fullOrder(slvf).ring);
  }
  if (slvf) {
    adLog("ads full {0} helper showFullCircle step=lv{1}-{2}:{3}", request.placement, slvf->startlevel, slvf->endLevel,
          adtext::listed(ids));
  }
  const std::vector<int> first = rewardedFirst(typeShowImg);
  ids.insert(ids.begin(), first.begin(), first.end());

  for (int tried = 0; const int id : ids) {
    if (tried++ < ringLength) {
      // Moved before the try, so the next request starts behind the ad that shows: in a ring of 3,
      // index 2 becomes 0. What counts is the position in the whole list, with the rewarded ids in
      // front included.
      idxFullShowCircle = (idxFullShowCircle + 1) % ringLength;
      if (idxFullShowCircle4Skip >= 0) idxFullShowCircle4Skip = (idxFullShowCircle4Skip + 1) % ringLength;
    }
    adLog("ads full {0} helper showFullCircle adshow={1} ii={2} idxFullShowCircle={3} count4Circle={4}",
          request.placement, id, tried - 1, idxFullShowCircle, ringLength);
    if (tryShowFull(request, id)) return true;
  }
  return false;
}

bool AdsHelper::tryShowFull(const FullRequest& request, int id) {
  const auto& [placement, caller, options, isReplaceimgtime, isDelayShow] = request;
  const AdKind kind = id == IronGift || id == MaxGift ? AdKind::Gift : kindOf(id);
  AdsBase* const ads = getAdsFromId(id);
  if (!ads || ads->getLoaded(kind, placement) <= 0) return false;

  const bool isNative = isNativeFull(kind);
  // A delayed show reaches the two kinds of ad by different fields: a native ad gets 100 ms in
  // timeNtDl, any other 0.1 s in timeDelay. With isWaitAd as well, the latter adds up to 1.1 s.
  const AdShow how{.timeDelay = (options.isWaitAd ? 1.f : 0.f) + (isDelayShow && !isNative ? 0.1f : 0.f),
                   .timeNtDl = isDelayShow ? 100 : 0,
                   .isHideBtClose = options.isHideBtClose,
                   .timeClose = placement == PLFullSplash ? 3 : PrefsBase::getInt("cf_time_close_ntfull", 5),
                   .isAutoCloseWhenClick = true};
  const auto onState = [this, request, isNative, network = ads->adsType](AD_State state) {
    adLog(isNative ? "ads full nt {0} helper showFullCircle callback state={2}"
                   : "ads full {0} helper showFullCircle callback ads={1}, state={2}",
          request.placement, network, engine::nameOf(state));
    onFullState(request, isNative, state);
  };
  // showFull2Circle compares this name with AdMob's when a second ad is to join this one.
  nameShowFullGift = ads->getNetName(kind);
  // Counts, clocks and events are touched only below this line, so a network that refuses leaves
  // them as they were for the next id.
  if (!ads->show(kind, placement, how, engine::owned(this, onState))) return false;

  if (!isNative) statuschekAdsFullCloseErr = AdIsOpen;
  if (isRewarded(kind)) {
    fullRwTimeShow = now();
    ++fullRwNumSession;
    PrefsBase::setInt("mem_num_fullrw", ++fullRwNumTotal);
    PrefsBase::setInt("mem_fullrw_tshow", static_cast<int>(fullRwTimeShow / 1000));
  }
  subCountShowFull();
  whenShowFullOk(options.isWaitAd, options.typeShowOnPlaying != LeavesClocksAlone, isReplaceimgtime);
  FIRhelper::logEvent("show_ads_total");
  FIRhelper::logEvent("show_ads_full");
  // at() throws for an unknown id, so an id whose kind is not AdKind::Full needs an entry in
  // FormatEvents before it joins a list.
  if (kind != AdKind::Full) FIRhelper::logEvent("show_ads_full_" + FormatEvents.at(id));
  if (kind == AdKind::Full && ads->adsType >= 1) FIRhelper::logEvent("show_ads_full_" + std::to_string(ads->adsType));
  logCountTotal();
  if (placement == PLFullSplash || placement == PLFullResume) FIRhelper::logEvent("show_ads_full_resume");
  return true;
}

void AdsHelper::onFullState(const FullRequest& request, bool isNative, AD_State state) {
  if (state == AD_State::AD_SHOW) hideCover();
  // A final state can come without AD_SHOW before it, when the show fails, and the waiting screen
  // has to go then too.
  if (state == AD_State::AD_SHOW || IsFinal(state)) SDKManager::closeWaitShowFull();
  if (!IsFinal(state)) return tell(request.caller->cb, state);
  isFullCallMissCB = true;
  statuschekAdsFullOpenErr = 0;
  if (!isNative) statuschekAdsFullCloseErr = 0;
  onclickCloseFullGift(true, false, request.options.typeShowOnPlaying != LeavesClocksAlone, request.isReplaceimgtime);
  // Has to run before tellEnd. If a second ad begins here, it raises statusAds2, and the tellEnd
  // below holds the end back until that ad is over as well. The other way round, the caller would
  // hear of the end while another ad is opening.
  addSecondAd({request.placement, request.caller, levelCurr4Full, true, true, request.options});
  if (request.caller->statusAds2 < 2) {
    adLog("ads full {0} helper showFullCircle callback call close = {1}", request.placement, bool(request.caller->cb));
  }
  tellEnd(*request.caller, state);
}

// The intervals run from the close. isFull says whether the request was for an interstitial or for a rewarded ad.
void AdsHelper::onclickCloseFullGift(bool isFull, bool isFull2, bool isSetTimeFull, bool isfullImgrebytime) {
  hideCover();
  if (isFull && !isSetTimeFull) return;
  // The end of a second ad also restarts the clocks of the first: tGiftShow after a rewarded ad,
  // those of the interstitials otherwise. For it isfullImgrebytime is ignored, so tFullShow is
  // stamped in full.
  isFull ? stampFull(isfullImgrebytime && !isFull2) : void(tGiftShow = now());
  if (isFull2) tFull2Show = now();
}

// Of the ads of one request, only the one that ends last tells the caller.
void AdsHelper::tellEnd(Caller& caller, AD_State state) {
  if (--caller.statusAds2 > 0) return;
  // Reached once per request, to match the single mark that its ads share: showFull2Circle gives
  // back the first ad's mark before it sets its own.
  setIsAdsShowing(false);
  tell(caller.cb, state);
}

void AdsHelper::whenShowFullOk(bool isWaitAd, bool isSetTimeFull, bool isFullImgReTime) {
  isShowFulled = true;
  setIsAdsShowing(true);
  showTransFullGift();
  if (isSetTimeFull) {
    stampFull(isFullImgReTime);
    tShowAdsCheckContinue = now();
  }
  if (isWaitAd) SDKManager::showWait4ShowFull();
}

// An image ad that comes before the interval is over leaves that interval running.
void AdsHelper::stampFull(bool isFullImgReTime) {
  tFullImgShow = now();
  if (!isFullImgReTime) tFullShow = now();
}

void AdsHelper::logCountTotal() {
  const int count = ++countTotalShowAds;
  PrefsBase::setInt("mem_count_to_show", count);
  const std::string event = engine::format("show_ads_total_{0:000}", count);
  FIRhelper::logEvent(event);
  // Counts 3, 5, 10, 15, 20, 30 and so on go to AppsFlyer too; 4 or 25 goes to FIRhelper alone.
  if (count == 3 || count == 5 || count == 15 || count % 10 == 0) AppsFlyerHelperScript::logEvent(event);
}

void AdsHelper::hideCover() {
  if (bgFullGift) bgFullGift->hide();
}

void AdsHelper::showTransFullGift() {
  hideCover();
  const auto content = bgFullGift ? bgFullGift->child(std::size_t{0}) : nullptr;
  if (!content) return;
  content->hide();
  const auto showAgain = [content, cover = bgFullGift] {
    // Checked when the delay is over, not now: if the ad has ended by then, hideCover has hidden
    // the cover, and its content must not come back.
    if (content && cover->activeInTree()) content->show();
  };
  AdsProcessCB::Enqueue(showAgain, 1);
}
