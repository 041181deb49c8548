// What changes the policy while the game runs: rules of single placements, campaigns, special conditions, the region.
#include <nlohmann/json.hpp>

#include "engine/Owned.h"
#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/admob/AdsAdmobMy.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/AdsProcessCB.h"
#include "sdk/ads/networks/AdsSlotNetwork.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameRes.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"

namespace {

// Changes the policy in currConfig and the placements' rules in listAdCf while the game runs.
// Rules arrive as JSON, and policies of campaigns wait until checkCampain compares their patterns
// with the player's campaign. A policy that fits is copied over currConfig and saved; then
// checkSpecialCon may put in the orders of a special condition, and only after that are the lists
// of networks built from them. configWithRegion keeps the same sequence, which matters because the
// lists follow whatever orders were parsed last.
void readRule(AdCfPlacement& rule, const engine::Json& values) {
  using R = AdCfPlacement;
  constexpr std::pair<std::string_view, int R::*> Keys[]{{"flag", &R::flagShow}, {"lv", &R::lvStart},
                                                         {"num", &R::maxShow},   {"del_time", &R::delTime},
                                                         {"over", &R::numOver},  {"apply_interval", &R::apply_interval},
                                                         {"type_ad", &R::typeAd}};
  if (!values.is_object()) throw engine::JsonError("a rule must be an object");
  for (const auto& [name, value] : values.items()) {
    for (const auto& [key, field] : Keys) {
      // Unknown names are passed over and absent ones leave their field as it was, so a later rule
      // may change a single value.
      if (name == key) rule.*field = engine::wholeOf(value);
    }
  }
}

// How an entry of a pattern fits a campaign. The numbers stand in the log.
enum class Fit { None, ByName, BySource, ByThirdPart };

// An entry is a prefix, a second part or "any", and the short code of a source. The prefix "cany" fits all.
Fit fitOf(const std::string& entry, const std::string& campaign) {
  const auto parts = engine::fieldsOf(engine::lowerCase(entry), '_');
  // The entry "Abc_Def_xy" gives the key "abc_def", and "abc_any_xy" gives "abc".
  const std::string key = parts.size() > 1 && parts[1] != "any" ? parts[0] + "_" + parts[1] : parts[0];
  // The added underscore makes whole parts match: "abc" fits "abc_1" but not "abcd_1". The
  // campaign must be in lower case already, as checkWaitCampain passes it.
  if (!campaign.starts_with(key + "_") && key != "cany") return Fit::None;
  // Without a source code of at least two characters the name alone decides.
  if (parts.size() < 3 || parts[2].size() < 2) return Fit::ByName;
  adSetUpLog("ads {0} source={1}", entry, parts[2]);
  const auto attribution = AppsFlyerHelperScript::Instance();
  if (attribution && attribution->checkSameSource(parts[2])) return Fit::BySource;
  // When the attribution doesn't confirm the source, the campaign's own third part may still do
  // so.
  const auto own = engine::fieldsOf(campaign, '_');
  return own.size() >= 3 && own[2] == parts[2] ? Fit::ByThirdPart : Fit::None;
}

const SpecialConditionShow* specialThatHolds(const ObjectAdsCf& policy) {
  const auto sdk = SDKManager::Instance();
  if (!sdk) return nullptr;
  const int value = policy.specialType == 0 ? sdk->counSessionGame : sdk->totalTimePlayGame;
  for (const SpecialConditionShow& condition : policy.listSpecialShow) {
    // The start belongs to the range and the end doesn't: with 0 to 5 and 5 to 10, the value 5
    // takes the second. Where ranges overlap, the first in the list wins.
    if (condition.startCon <= value && value < condition.endCon) return &condition;
  }
  return nullptr;
}

}

// The values go to the first name of a member. The other names get a copy, unless they have a rule already.
void AdsHelper::parserConfigAdsPlacement(std::string_view data) {
  try {
    const engine::Json rules = engine::parseJson(data, "the rules of placements");
    if (!rules.is_object()) throw engine::JsonError("the rules must be an object");
    for (const auto& [member, values] : rules.items()) {
      const auto names = engine::itemsOf(member, ',');
      if (names.empty()) continue;
      // A rule that exists is changed in place and keeps its countshow.
      readRule(listAdCf[names.front()], values);
      AdCfPlacement copy = listAdCf[names.front()];
      // The type of ad stays with the first name; the copies go without it.
      copy.typeAd = 0;
      for (const std::string& name : names) listAdCf.emplace(name, copy);
    }
  } catch (const engine::JsonError& error) {
    // Rules read before the bad one stay in force, since each is stored as soon as it is read.
    SdkUtil::logE(std::string("ads helper parserConfigAdsPlacement ex=") + error.what());
  }
}

AdCfPlacement* AdsHelper::getCfAdsPlacement(const std::string& pl, int dfValue) {
  // A negative default only looks and may return null. Any other default creates the missing rule
  // and keeps it, so a later call with a different default gets the first one's flag.
  if (dfValue < 0 && !listAdCf.contains(pl)) return nullptr;
  return &listAdCf.emplace(pl, AdCfPlacement{.flagShow = dfValue}).first->second;
}

void AdsHelper::resetCfAdsPlacement() {
  for (auto& [name, rule] : listAdCf) rule.countshow = 0;
}

// ---- Campaigns

void AdsHelper::checkCampain(bool isCheck) {
  // Emptied in both cases, so waiting policies are compared at most once and are dropped when
  // isCheck is false.
  const auto waiting = std::exchange(dicRegionWait4Campain, {});
  isCheck ? checkWaitCampain(waiting) : adSetUpLog("ads full helper checkCampain not check");
}

// The last policy that fits stays in force.
void AdsHelper::checkWaitCampain(const decltype(dicRegionWait4Campain)& waiting) {
  constexpr std::size_t ShortestCampaign = 4;
  const auto sdk = SDKManager::Instance();
  if (!sdk || sdk->mediaCampain.size() < ShortestCampaign) return;
  const std::string campaign = engine::lowerCase(sdk->mediaCampain);
  for (const auto& [pattern, policy] : waiting) {
    for (const std::string& entry : engine::itemsOf(pattern, ',')) {
      const Fit fit = fitOf(entry, campaign);
      if (fit != Fit::None) applyCampaign(*policy, campaign, static_cast<int>(fit));
      // Leaves only this pattern; the next ones are still compared. A fit by the third part goes
      // on to further entries, which may apply the same policy again.
      if (fit == Fit::ByName || fit == Fit::BySource) break;
    }
  }
}

void AdsHelper::applyCampaign(const ObjectAdsCf& policy, const std::string& campaign, int tag) {
  adSetUpLog("ads region helper checkCampain{0}={1}", tag, campaign);
  currConfig.mediaCampain = campaign;
  currConfig.coppyFromOther(&policy);
  currConfig.saveAllConfig();
  // Forced, because the new policy may have other orders for the same range of values.
  checkSpecialCon(true);
  initListBN();
  initListFull();
  initListGift();
}

// ---- Special conditions

bool AdsHelper::checkSpecialCon(bool isForceNew) {
  // Forgetting the last range makes a condition that holds count as new, so its orders are parsed
  // again. The result tells whether orders were parsed and the lists need building.
  if (isForceNew) specialStartCurr = specialEndCurr = 0;
  const bool wasApplied = std::exchange(isApplySpec, false);
  fullDeltalTimeCurr = currConfig.fullDeltatime;
  bool isParsed = false;
  if (const SpecialConditionShow* const special = specialThatHolds(currConfig)) {
    // The same condition holds over many checks; its orders are parsed only when the range
    // changes.
    const bool isNew = special->startCon != specialStartCurr || special->endCon != specialEndCurr;
    specialStartCurr = special->startCon;
    specialEndCurr = special->endCon;
    if (special->deltal4Show > 1) fullDeltalTimeCurr = special->deltal4Show;
    const bool hasFull = special->stepFull.size() >= SpecialConditionShow::ShortestOrder;
    const bool hasGift = special->stepGift.size() >= SpecialConditionShow::ShortestOrder;
    if (isNew && hasFull) currConfig.parSerStepFull(special->stepFull);
    if (isNew && hasGift) currConfig.parSerStepGift(special->stepGift);
    isApplySpec = hasFull || hasGift;
    isParsed = isNew && isApplySpec;
  }

  if (wasApplied == isApplySpec) {
    adLog("ads helper change spec logic isApplySpec={0}, type={1}", isApplySpec, currConfig.specialType);
    return isParsed;
  }
  if (isApplySpec) {
    adLog("ads helper change to spec cf from common type={0}", currConfig.specialType);
    return isParsed;
  }
  adLog("ads helper change to common cf from spec type={0}", currConfig.specialType);
  // The condition has ended, so the common orders are parsed again over the special ones.
  currConfig.parSerStepFull(currConfig.stepShowFull);
  currConfig.parSerStepGift(currConfig.stepShowGift);
  return true;
}

void AdsHelper::checkChangeSpecialCon() {
  if (checkSpecialCon(false)) initLists();
}

// ---- The region

void AdsHelper::configWithRegion(bool iSFromFir) {
  adLog("ads helper cf ads={0}", GameHelper::Instance().countryCode);
  // Saved before a special condition puts its orders in.
  currConfig.saveAllConfig();
  checkSpecialCon(true);
  initLists();
  initECPMFloorAdMobMy(iSFromFir);
  initECPMFloorMytarget();
  // Takes down a banner that may be showing under the former policy.
  if (isDisableAds(AdSwitch::Banner)) hideBanner(false);
  planTimedLoad();
  if (!iSFromFir) return;
  // OpenAdTimeBg is read when the queued call runs, not now.
  AdsProcessCB::Enqueue(engine::owned(this, [this] { GameHelper::configAppOpenAd(currConfig.OpenAdTimeBg); }), 1);
}

void AdsHelper::initECPMFloorAdMobMy(bool iSFromFir) {
  if (const auto admob = adsAdmobMy.as<AdsAdmobMy>(); admob && iSFromFir) admob->checkFloorInitRemote();
}

void AdsHelper::initECPMFloorMytarget() {
  for (const auto& network : {adsMyTarget.as<AdsSlotNetwork>(), adsMyYandex.as<AdsSlotNetwork>()}) {
    if (!network) continue;
    network->initBanner();
    network->initFull();
    network->initGift();
  }
}

int AdsHelper::isShowOpenAds(bool isShowFirst) const {
  if (isRemoveAds(0)) return 0;
  const ObjectAdsCf& policy = currConfig;
  const auto [session, timeEnterGame, timeEnterSession] = visit();
  const int level = GameRes::LevelCommon();
  adLog(
      "ads open helper isShowOpenAds cfcountopenshow={0}, countopenshow={1}, cflv={2}, lv={3} "
      "cfstart={4}-timestart={5}, cfshowfirst={6}, isfirst={7}",
      policy.OpenAdShowat, session, policy.OpenadLvshow, level, policy.OpenAdTimeShowStart, timeEnterGame,
      policy.OpenAdIsShowFirstOpen, isShowFirst);
  // OpenAdShowat is both switch and limit: 3 allows the ad from session 3 on, 0 or less turns it
  // off.
  if (policy.OpenAdShowat <= 0 || session < policy.OpenAdShowat || level < policy.OpenadLvshow) return 0;
  if (timeEnterGame < static_cast<float>(policy.OpenAdTimeShowStart)) return 0;
  // For the first show the answer is the policy's own number, which may be above 1; a negative one
  // becomes 0.
  const int answer = isShowFirst ? std::max(policy.OpenAdIsShowFirstOpen, 0) : 1;
  if (answer > 0) adLog("ads open helper isShowOpenAds {0}true", isShowFirst ? "first " : "");
  return answer;
}

void AdsHelper::setEcpmNtFull4Fb(std::int64_t microValue) {
  FbntFullECPMCurr = static_cast<int>(microValue);
  // Despite its name this is a sum, in whole units: 2500000 adds 2.5. getFbNtFullEcpmAverage
  // divides it by the count, so both must be saved together.
  FbntFullECPMAverage += static_cast<float>(microValue) / 1e6f;
  PrefsBase::setInt("fbntfull_ecpm_curr", FbntFullECPMCurr);
  PrefsBase::setFloat("fbntfull_ecpm_average", FbntFullECPMAverage);
  PrefsBase::setInt("fbntfull_ecpm_countaverage", ++FbntFullECPMCountAverage);
}

float AdsHelper::getFbNtFullEcpmAverage() const {
  // Until a value has been added, the default answers, given in thousandths.
  if (FbntFullECPMAverage <= 0 || FbntFullECPMCountAverage <= 0) return FbntFullECPMdefault / 1000;
  return FbntFullECPMAverage / static_cast<float>(FbntFullECPMCountAverage);
}
