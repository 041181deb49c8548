// The second ad, which the policy may put after an interstitial or a rewarded ad.
#include "engine/Owned.h"
#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

using engine::format;
using enum AD_State;
using namespace AdNetwork;

namespace {

// checkShowFull2 gives these or a refusal of 0, -1 or -2. The order of the numbers counts:
// loadFull2 goes on with any answer from MayShow upwards, while showFull2 shows on MayShow alone
// and answers WorthLoading with a load. A new refusal that should start neither has to stay below
// 1.
constexpr int MayShow = 1, WorthLoading = 2;

// What follows "show_ads_full2_" in the event of an id.
const std::map<int, std::string> Events{{AdmobLow, "10"},     {AdmobNative, "nt"}, {AdmobOpen, "open"}, {MaxMy, "nt6"},
                                        {MaxMyOpen, "open6"}, {MetaNative, "nt1"}, {MetaNative2, "nt1"}};

// "gift_end", "full_end" and "end" all become "full_2_end". The test for "full_2_" has to come
// first, since such a name also starts with "full_" and would turn into "full_2_2_end". showFull2
// hands its converted name to loadFull2, which converts once more, so a second pass must change
// nothing.
std::string asSecond(const std::string& placement) {
  if (placement.starts_with("full_2_")) return placement;
  if (placement.starts_with("gift_")) return engine::replaced(placement, "gift_", "full_2_");
  return placement.starts_with("full_") ? engine::replaced(placement, "full_", "full_2_") : "full_2_" + placement;
}

// Says why no second ad came, by a short code.
template <class... Values>
void report(std::string_view code, const Values&... values) {
  FIRhelper::logEvent4CheckErr("check_full_2_" + format(code, values...));
}

}

// Lets an id through if Events knows it and its network has an adapter. showFull2Circle relies on
// both: it reads Events.at(id), which throws for a missing id, and uses the adapter without a null
// test. A further network for second ads therefore needs its entry in Events.
std::optional<AdKind> AdsHelper::secondKindOf(int id) const {
  if (!Events.contains(id) || !getAdsFromId(id)) return std::nullopt;
  return id == AdmobOpen || id == MaxMyOpen ? AdKind::OpenAd : kindOf(id);
}

// The first test that fails decides both the answer and the code in the reported event. No field
// of the helper changes here, but a refusal is reported even when full2WillShow is merely asking.
int AdsHelper::checkShowFull2(const std::string& placement, int level, bool is4Load) const {
  constexpr float StillNew = 20;  // seconds
  const ObjectAdsCf& policy = currConfig;
  const auto refuse = [&](int answer, const std::string& code, const std::string& why) {
    adLog("ads full {0} helper checkShowFull2 {1}", placement, why);
    report(code);
    return answer;
  };
  if (is4Load) ++level;
  // Either bit is enough at this point. Whether it fits the kind of the first ad is tested in
  // followsSecondAd.
  if (!(policy.fullFlagFor2vscl & (ObjectAdsCf::SecondAfterFull | ObjectAdsCf::SecondAfterGift))) {
    return refuse(-2, format("f31_{0}", policy.fullFlagFor2vscl),
                  format("not meet fullFlagFor2vscl={0}", policy.fullFlagFor2vscl));
  }
  if (level < policy.full2LevelStart) {
    return refuse(0, format("f32_{0}_{1}", policy.full2LevelStart, level),
                  format("not meet lv={0} cflv={1}", level, policy.full2LevelStart));
  }
  if (countFullShowOfDay < 1) {
    return refuse(-1, format("f33_{0}_{1}", countFullShowOfDay, policy.fullTotalOfday),
                  format("over num show of day, to={0}", policy.fullTotalOfday));
  }
  if (const int shown = PrefsBase::getInt("count_full_4_point", 0); shown < policy.full2CountFull) {
    return refuse(0, format("f34_{0}_{1}", shown, policy.full2CountFull),
                  format("not meet count full: cfcount={0}, count={1}", policy.full2CountFull, shown));
  }
  const auto [session, inGame, inSession] = visit();
  if (inGame < static_cast<float>(policy.full2Starttime) || inSession < static_cast<float>(policy.full2Sessiontime)) {
    // With 60 s asked of both times, a player at 10 s in each gets WorthLoading, so showFull2
    // starts a load. At 30 s the answer is 0 and no load starts.
    const bool isNew = inGame < StillNew && inSession < StillNew;
    return refuse(
        isNew ? WorthLoading : 0, isNew ? "f35" : "f36",
        format("not meet start time or session time: cfssart={0}, sst={1}", policy.full2Sessiontime, inSession));
  }
  // tFull2Show is set when a second ad begins and again when it ends, so the interval runs from
  // the end. With an interval of 30000 and 20000 gone, the ad is refused but may already be
  // loaded.
  if (now() - tFull2Show >= policy.full2Deltatime) return MayShow;
  return refuse(WorthLoading, format("f37_{0}", policy.full2Deltatime),
                format("+ d:{0} dt:{1}", policy.full2Deltatime, now() - tFull2Show));
}

// ---- Showing

bool AdsHelper::followsSecondAd(const Full2Request& request) const {
  const int after = request.isFull ? ObjectAdsCf::SecondAfterFull : ObjectAdsCf::SecondAfterGift;
  return request.options.isAllowShow2 && currConfig.hasSecondAd(after, request.isAtClose) &&
         (currConfig.fullFlagFor2vscl & after);
}

void AdsHelper::addSecondAd(const Full2Request& request) {
  if (followsSecondAd(request)) {
    // Once the second ad has begun, tellEnd has to wait for one more end. A count of 1 for the
    // first ad becomes 2; the end of one ad brings it to 1 in silence, the end of the other to 0,
    // and then the caller is told.
    if (showFull2(request)) ++request.caller->statusAds2;
    return;
  }
  // A rewarded ad comes through here at its beginning and at its close. Leaving at the close keeps
  // the report below from being sent twice for one request.
  if (request.isAtClose) return;
  const bool isAllowed = request.options.isAllowShow2;
  const int type = currConfig.full2TypeShow;
  report("{0}{1}{2}_{3}", request.isFull ? "f0" : "f9", isAllowed, type, currConfig.fullFlagFor2vscl);
  if (request.isFull) {
    adLog("ads full {0} helper showFull2 isAllowShow2={1} type2={2}", request.placement, isAllowed, type);
  }
}

bool AdsHelper::showFull2(Full2Request request) {
  const std::string& placement = request.placement = asSecond(request.placement);
  const auto refuse = [&](const std::string& code, const std::string& why) {
    report(code);
    return adRefusal("ads full {0} helper showFull2 {1}", placement, why);
  };
  if (isOff(AdSwitch::Full) || isRemoveAdsInterval()) return refuse("f1", "is removed ads");
  if (request.options.typeShowOnPlaying >= 1) return refuse("f2", "typeShowOnPlaying>0");
  levelCurr4Full = request.level;
  if (const int verdict = checkShowFull2(placement, request.level, false); verdict != MayShow) {
    if (verdict == WorthLoading) loadFull2(placement, request.level);
    return refuse("f3", format("checkShowFull2={0}", verdict));
  }
  // Has to stay behind the other tests: passesNumover2 counts its calls, and requests refused
  // above must not count.
  if (request.options.ischecknumover && !passesNumover2(placement)) return false;

  full2Order().wrap(idxFull2ShowCircle);
  FIRhelper::logEvent("show_ads_full2_call");
  adLog("ads full helper showFull2 call isHideBtClose={0}", request.options.isHideBtClose);
  adLog("ads full {0} helper showFull2 show", placement);
  if (!showFull2Circle(request)) {
    if (isOffline()) FIRhelper::logEvent("show_ads_full2_fail_not_con");
    loadFull2(placement, levelCurr4Full);
    return false;
  }
  isFullCallMissCB = false;
  deltaloverCountFull = deltaloverCountFull2 = 0;
  CBShowFullGift(1);
  return true;
}

// With full2Numover at 3, the first two requests are refused and the third passes. showFull2 sets
// the count back to 0 only when an ad has begun, so if the third finds no ad, the fourth passes as
// well.
bool AdsHelper::passesNumover2(const std::string& placement) {
  // The count goes up inside the arguments of this log call, and the test below reads the result,
  // so the call cannot be dropped as mere logging.
  adLog("ads full {0} helper showFull2 count4ShowFull2 = {1}; numOverShowFull2 = {2}", placement,
        ++deltaloverCountFull2, currConfig.full2Numover);
  if (deltaloverCountFull2 >= currConfig.full2Numover) return true;
  report("f4_{0}", currConfig.full2Numover);
  return false;
}

bool AdsHelper::showFull2Circle(const Full2Request& request) {
  const int timeNtdl = request.isAtClose ? 0 : 2;  // seconds
  // nameShowFullGift names the network of the first ad, which is still open unless this is its
  // close. In that case AdmobLow is passed over below if the open ad belongs to the same family.
  const bool isAfterAdmob = !request.isAtClose && checkAdShowIsSame("admob", nameShowFullGift);
  adLog(
      "ads full {0} helper showFull2Circle idxFull2ShowCircle={1}-type={2} isadmob={3}-autoclose={4} "
      "isShowWait={5} timeNtdl={6} isHideBtClose={7}",
      request.placement, idxFull2ShowCircle, currConfig.full2TypeShow, isAfterAdmob, request.isautoClosentfullwhenClick,
      request.options.isWaitAd, timeNtdl, request.options.isHideBtClose);
  if (!adsAdmobMy) return false;
  std::vector<int> ids = full2Order().from(idxFull2ShowCircle);
  for (const int native : {AdmobNative, MaxMy}) {  // they get a second chance
    // {MaxMy, AdmobLow, AdmobNative} becomes {MaxMy, AdmobLow, AdmobNative, AdmobNative, MaxMy}.
    // The additions lie behind the ring, so trying them does not move the index.
    if (std::ranges::count(ids, native)) ids.push_back(native);
  }
  const AdShow how{.timeDelay = request.options.isWaitAd ? 1.f : 0.f,
                   .isShow2 = true,
                   .timeNtDl = timeNtdl * 1000,
                   .isHideBtClose = request.options.isHideBtClose,
                   .timeClose = PrefsBase::getInt("cf_time_close_ntfull2", 3),
                   .isAutoCloseWhenClick = request.isautoClosentfullwhenClick};
  const auto onState = engine::owned(this, [this, request](AD_State state) { onFull2State(request, state); });

  for (std::size_t tried = 0; const int id : ids) {
    // The index moves for each ring id tried, the one that shows included, so the next request
    // starts behind it. In a ring of 4, from index 1, one failure and then a success move it to 3.
    if (tried++ < full2Order().ring.size()) full2Order().advance(idxFull2ShowCircle);
    const auto kind = secondKindOf(id);
    if (!kind || (id == AdmobLow && isAfterAdmob)) continue;
    if (!getAdsFromId(id)->show(*kind, request.placement, how, onState)) continue;
    setIsAdsShowing(false);  // it takes over the first ad's mark
    whenShowFullOk(request.options.isWaitAd, true, false);
    tFull2Show = now();
    FIRhelper::logEvent("show_ads_full2");
    FIRhelper::logEvent("show_ads_full2_" + Events.at(id));
    return true;
  }
  return false;
}

// The caller gets values of their own for the second ad: AD_SHOW becomes AD_SHOW2, a close
// AD_CLOSE2, and any other final state AD_SHOW_FAIL2. The remaining states are logged but not
// passed on.
void AdsHelper::onFull2State(const Full2Request& request, AD_State state) {
  adLog("ads full {0} helper showFull2Circle ads=openad state={1}", request.placement, engine::nameOf(state));
  if (state == AD_SHOW) tell(request.caller->cb, AD_SHOW2);
  if (!IsFinal(state)) return;
  isFullCallMissCB = true;
  SDKManager::closeWaitShowFull();
  onclickCloseFullGift(request.isFull, true, true, false);
  adLog("ads full {0} helper showFull2Circle callback call close = {1}", request.placement, bool(request.caller->cb));
  tellEnd(*request.caller, state == AD_CLOSE ? AD_CLOSE2 : AD_SHOW_FAIL2);
}

// Empty for none and for the native ads of AdMob and MAX.
std::string AdsHelper::full2WillShow(const std::string& placement, int lv) const {
  if (checkShowFull2(placement, lv, false) != MayShow || !adsAdmobMy || currConfig.full2TypeShow < 1) return "";
  for (const int id : full2Order().from(idxFull2ShowCircle)) {
    const auto kind = secondKindOf(id);
    if (!kind || getAdsFromId(id)->getLoaded(*kind, placement) <= 0) continue;
    // Has to come before the test for native ads, which would return the empty name for these two.
    if (id == MetaNative || id == MetaNative2) return "fb";
    return isNativeFull(*kind) ? "" : getAdsFromId(id)->getFullNetName();
  }
  return "";
}

// Names match if both contain a word of the same family, whatever the case of their letters:
// "AdMob" and "Google" do, "max" and "fb" do not. The first family that fits fullgiftadnet decides
// alone.
bool AdsHelper::checkAdShowIsSame(std::string_view namefg1, std::string_view fullgiftadnet) {
  static const std::vector<std::string_view> Families[]{{"google", "admob", "admanager"}, {"applovin", "max"},
                                                        {"fb", "facebook", "meta"},       {"mintegral"},
                                                        {"pangle", "bytedance"},          {"vungle", "liftoff"}};
  for (const auto& family : Families) {
    const auto belongs = [&family](std::string_view name) {
      return std::ranges::any_of(family, [&](auto word) { return engine::contains(engine::lowerCase(name), word); });
    };
    if (!belongs(fullgiftadnet)) continue;
    if (belongs(namefg1)) adLog("ads fullgift checkAdShowIsSame is same {0} and {1}", namefg1, fullgiftadnet);
    return belongs(namefg1);
  }
  return false;
}

// ---- Loading

void AdsHelper::loadFull2(std::string placement, int level, const AdCallBack& cb) {
  placement = asSecond(placement);
  const auto refuse = [&](const std::string& why) {
    adLog("ads full {0} helper loadFull2 {1}", placement, why);
    tell(cb, AD_LOAD_FAIL);
  };
  if (isOff(AdSwitch::Full)) return refuse("is removee ads");
  if (level < currConfig.full2LevelStart) {
    return refuse(format("is not pass level lvcf={0}", currConfig.full2LevelStart));
  }
  if (countFullShowOfDay < 1) return refuse(format("over num show of day, to={0}", currConfig.fullTotalOfday));
  if (const int verdict = checkShowFull2(placement, level, true); verdict < MayShow) {
    return refuse(format("checkShowFull2={0}", verdict));
  }
  adLog("ads full {0} helper loadFull2 load", placement);
  if (full2Order().ring.empty()) initListFull2();
  if (full2Order().ring.empty()) return tell(cb, AD_LOAD_FAIL);
  full2Order().wrap(idxFull2ShowCircle);
  full2Turn.begin(full2Order(), idxFull2ShowCircle);
  loadFull2Circle(placement, cb);
}

// Takes one id per call and goes on by calling itself: at once if the id cannot serve as a second
// ad, or from the network's answer if the load failed. The place in the walk is kept in full2Turn,
// not in the arguments. cb hears AD_LOAD_OK from the first success, or AD_LOAD_FAIL when no id is
// left.
void AdsHelper::loadFull2Circle(const std::string& placement, const AdCallBack& cb) {
  adLog("ads full {0} helper loadFull2Circle step2load={1} idx={2}", placement, full2Turn.isInRing() ? 0 : 1,
        full2Turn.stepsTaken());
  const auto id = full2Turn.next();
  if (!id) return tell(cb, AD_LOAD_FAIL);
  const auto kind = secondKindOf(*id);
  if (!kind) return loadFull2Circle(placement, cb);
  const auto onState = [this, placement, cb](AD_State state) {
    state == AD_LOAD_OK ? tell(cb, state) : loadFull2Circle(placement, cb);
  };
  getAdsFromId(*id)->load(*kind, placement, engine::owned(this, onState));
}
