// What ads have paid, as events: each impression, the sums that campaigns are steered by, and milestones of the total.
#include <cmath>

#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

using engine::format;
using enum AFMediationNetwork;

namespace {

// ---- Settings

// Where ads pay best, and where they pay well.
constexpr std::string_view GroupTier1Code = ",AT,AU,CA,CH,DE,DK,FR,GB,JP,KR,NO,NZ,SE,TW,US,";
// The commas keep neighbours apart. Without them the end of one code and the start of the next
// would read as a country, as "EB" would from AE and BE.
constexpr std::string_view GroupTier2Code = ",AE,BE,CN,CZ,ES,FI,HK,IE,IL,IS,IT,KW,LU,NL,PL,PR,SA,ZA,";

int perPostAdVa() {
  return PrefsBase::getInt("mem_va_of_ad_postfir", 100);  // percent
}

// AdMob's units in a dollar.
int AdmobRevenewDivide() {
  constexpr int Usual = 1'000'000'000;
  // The result is a divisor, so a stored value below 1 gives way to the usual one and no division
  // by zero can follow.
  const int stored = PrefsBase::getInt("ad_va_divide", Usual);
  return stored >= 1 ? stored : Usual;
}

// Settings come as whole numbers: 40 is 0.004 dollars and 470 is 0.047.
float Dollars(int hundredthsOfACent) {
  return static_cast<float>(hundredthsOfACent) / 10'000;
}

// A text with too few parts changes nothing; one with a part that is no number counts up to that.
void ReadThresholds(std::string_view text, std::span<float> thresholds, std::string_view name) {
  const auto parts = engine::itemsOf(text, ',');
  if (parts.size() < thresholds.size()) return;
  for (std::size_t i = 0; i < thresholds.size(); ++i) {
    const auto number = engine::readWhole(parts[i]);
    // Values already written stay: "1000,x,10" sets the first threshold to 0.1 and leaves the
    // other two as they were. Such a text is not logged either.
    if (!number) return;
    thresholds[i] = Dollars(*number);
  }
  SdkUtil::logd(format("fir {0} data={1}", name, text));
}

// In dollars.
struct Thresholds {
  // Read when the thresholds are first used in a run. Later only SetDailyThreshold and
  // checkGroupTier change it; reading new group values does not.
  float ValueDailyAdRevenew = Dollars(PrefsBase::getInt("cf_threshold_troas", 40));  // the one in force
  std::array<float, 3> TroasTier{0.1f, 0.04f, 0.01f};                                // by the group of the country
  // Counts from 0, so the middle group holds until checkGroupTier has been told a country.
  std::size_t IdxTier = 1;
  std::array<float, 5> AdTopThreshold{0.047f, 0.066f, 0.097f, 0.135f, 0.234f};  // milestones

  Thresholds() {
    ReadGroups(PrefsBase::getString("cf_threshold_troasgr", "1000,40,10"));
    ReadMilestones(PrefsBase::getString("cf_threshold_top", "470,660,920,1350,2340"));
  }
  void ReadGroups(std::string_view text) { ReadThresholds(text, TroasTier, "parThresholdGroup"); }
  void ReadMilestones(std::string_view text) { ReadThresholds(text, AdTopThreshold, "parThresholdTop"); }
};
engine::PerRun<Thresholds> thresholds;

// ---- One impression

// A family of networks keeps its own part of the daily sum.
struct Family {
  int typeAd;
  const char* adPlatform;
  const char* keySum;
};
constexpr Family Admob{1, "admob", "mem_paid_admob_ltv"}, Meta{2, "facebook", "mem_paid_fb_ltv"};
constexpr Family Max{3, "AppLovin", "mem_paid_max_ltv"}, Iron{4, "ironSource", "mem_paid_iron_ltv"};
constexpr std::array Families{Admob, Meta, Max, Iron};

// Holds views and owns no text, so it must not outlive the call that built it. Whatever has to
// last longer is copied, as getParamAdrevenue does.
struct Impression {
  Family family;
  std::string_view placement, adformat, adSource, adunitId, countrycode;
  double value;  // the share that is posted
  std::string_view currency = "USD";

  void Attribute(AFMediationNetwork mediation) const {
    AppsFlyerHelperScript::logAdRevenue(placement, mediation, adSource, adformat, adunitId, countrycode, value,
                                        currency);
  }
};

// Placement and country are left out here; they go only to the attribution service, through
// Attribute.
FIRhelper::Parameters getParamAdrevenue(const Impression& ad) {
  using Text = std::string;
  return {{"ad_platform", Text(ad.family.adPlatform)},
          {"ad_format", Text(ad.adformat)},
          {"ad_source", Text(ad.adSource)},
          {"ad_unit_name", Text(ad.adunitId)},
          {"value", ad.value},
          {"currency", Text(ad.currency)}};
}

FIRhelper::Parameters InDollars(double value) {
  return {{"value", value}, {"currency", std::string("USD")}};
}

// A sum of AdMob that is 1 or more stands in its own units.
double SumOf(const Family& family) {
  const double sum = PrefsBase::getFloat(family.keySum, 0);
  return family.typeAd == Admob.typeAd && sum >= 1 ? sum / AdmobRevenewDivide() : sum;
}

// What all families have paid since the last daily event. At the threshold they all begin again.
double calculatorDaily4Troas(const Family& family, double newrevenue) {
  // Adds the new payment to what every family has stored. With a threshold of 0.004, stored parts
  // of 0.001 and 0.002 and a payment of 0.0015 make 0.0045, so all parts return to 0. A payment of
  // 0.0005 makes 0.0035 and is only added to its own family's part.
  double total = newrevenue;
  for (const Family& each : Families) total += SumOf(each);
  if (total >= thresholds->ValueDailyAdRevenew) {
    // What exceeds the threshold is not carried over: the returned total already contains it, and
    // it is reported with the event.
    for (const Family& each : Families) PrefsBase::setFloat(each.keySum, 0);
  } else {
    // SumOf has turned an AdMob sum in its own units into dollars, so the part is written back in
    // dollars.
    PrefsBase::setFloat(family.keySum, static_cast<float>(SumOf(family) + newrevenue));
  }
  SdkUtil::logd(
      format("fir calculatorDaily4Troas typeAd={0} newrevenue={1} ltv={2}", family.typeAd, newrevenue, total));
  return total;
}

// Sends the same total twice, once under a common name and once under the country's group: group
// index 0 gives Daily_Ads_Revenue_1.
void logEventTroasAdrevenue(double total) {
  FIRhelper::logEvent("Daily_Ads_Revenue", InDollars(total));
  FIRhelper::logEvent(format("Daily_Ads_Revenue_{0}", thresholds->IdxTier + 1), InDollars(total));
}

// Reports each milestone that this payment has crossed, and one payment may cross several. With
// milestones at 0.066 and 0.092, going from 0.05 to 0.1 sends the events for Top40 and Top30.
void logCustomTcpa(float previous, float current) {
  int percentile = 50;
  for (const float milestone : thresholds->AdTopThreshold) {
    // The name is made before the test below, because the percentile must go down by ten for
    // skipped milestones too; otherwise later ones would get the wrong name.
    const std::string event = format("AdLTV_OnDay_Top{0}Peercent", std::exchange(percentile, percentile - 10));
    // A milestone equal to the previous total was reported when that total was reached, and one
    // equal to the current total counts as reached now.
    if (previous >= milestone || current < milestone) continue;
    // The value sent is the milestone itself, not the total that crossed it.
    FIRhelper::logEvent(event, InDollars(milestone));
    AppsFlyerHelperScript::logEvent(event);
  }
}

void logEventAdsPaid(const Impression& ad) {
  constexpr char KeyTotal[] = "mem_tcpa_ltv_top";
  // Both totals are taken before anything is stored, since logCustomTcpa needs the two sides of
  // this payment. This total is separate from the daily sums and is not cleared with them.
  const float previous = PrefsBase::getFloat(KeyTotal, 0), current = previous + static_cast<float>(ad.value);
  const double total = calculatorDaily4Troas(ad.family, ad.value);
  FIRhelper::logEvent("ad_impression", getParamAdrevenue(ad));
  // The same comparison as in calculatorDaily4Troas, so the daily event goes out exactly when the
  // sums were cleared. Change the two together.
  if (total >= thresholds->ValueDailyAdRevenew) logEventTroasAdrevenue(total);
  PrefsBase::setFloat(KeyTotal, current);
  logCustomTcpa(previous, current);
}

// The stored share is a percentage: at 50, a payment of 0.02 dollars is posted as 0.01.
double Posted(double revenue) {
  return perPostAdVa() * revenue / 100;
}

// For the networks that count in dollars. What AdMob pays through them may be reported as AdMob's besides.
void LogPaidInDollars(const Impression& ad, AFMediationNetwork mediation) {
  const bool isLogAdmobRevenueAppsFlyerinMe = PrefsBase::getInt("is_log_admob_va2af_me", 0) == 1;
  const bool isFromAdmob = engine::contains(ad.adSource, "google") || engine::contains(ad.adSource, "admob");
  // Tested as a float because the totals are stored as floats: a double can be finite and still
  // too large for one. The test stands before Attribute, so such a value reaches no service.
  if (!std::isfinite(static_cast<float>(ad.value))) return;  // it would stay in the total for good
  ad.Attribute(mediation);
  // The attribution service then hears of the same payment twice, under the mediator and under
  // AdMob; the sums below count it once.
  if (isLogAdmobRevenueAppsFlyerinMe && isFromAdmob) ad.Attribute(GoogleAdMob);
  logEventAdsPaid(ad);
}

// ---- Names of sources

// The first that fits counts. Only the mediators use the second spelling.
constexpr struct Source {
  // An empty spelling means that the entry has none for that kind of caller. The bigo entries
  // therefore fit only names from mediators.
  std::string_view name, spelling, mediatorsSpelling = {};
} Sources[]{{"pangle", "pangle"},
            {"applovin", "applovin"},
            {"chartboost", "chartboost"},
            {"facebook", "facebook"},
            {"fyber", "fyber", "dt exchange"},
            {"mytarget", "mytarget", "vk ad network"},
            {"unity", "unity"},
            {"vungle", "vungle", "liftoff"},
            {"ironsource", "ironsource"},
            {"mintegral", "mintegral"},
            {"gam", "google ad manager"},
            {"admob", "admob"},
            {"bigo", {}, "bigo"},
            {"bigo", {}, "bıgo"}};  // as a Turkish device writes it in lower case

std::string NameOfSource(std::string_view source, bool isMediator) {
  if (source.empty()) return "adsource_null";
  const std::string lower = engine::lowerCase(source);
  // The check for an empty part is needed because an empty text is contained in every text, and
  // such an entry would fit any source.
  const auto has = [&lower](std::string_view part) { return !part.empty() && engine::contains(lower, part); };
  for (const Source& known : Sources) {
    // A part of the name is enough: "Liftoff Monetize" from a mediator becomes "vungle", while
    // from AdMob it fits nothing and stays "liftoff monetize".
    if (has(known.spelling) || (isMediator && has(known.mediatorsSpelling))) return std::string(known.name);
  }
  return lower;
}

}

void FIRhelper::logEventAdsPaidAdmob(std::string_view placement, std::string_view adformat, std::string_view adSource,
                                     std::string_view adunitId, std::int64_t vaMicros, std::int64_t originVaM,
                                     std::string_view currencyCode) {
  // Multiplies before dividing, so that small amounts keep their share: 150 units at 50 percent
  // give 75, while dividing first would give 50. The rest of the division is dropped.
  const std::int64_t posted = engine::multiplySaturated(vaMicros, perPostAdVa()) / 100;
  const double value = static_cast<double>(posted) / AdmobRevenewDivide();
  SdkUtil::logd(
      format("fir logEventAdsPaidAdmob placement={0} adformat={1} adsource={2} adunitId={3} perpost={4} vaMicros={5} "
             "originMicros={6}, currencyCode={7}",
             placement, adformat, adSource, adunitId, perPostAdVa(), vaMicros, originVaM, currencyCode));
  // AdMob's path gives no country, and it passes the currency it was told instead of the default.
  // It needs no test for a finite value, since a whole number is divided by at least 1.
  const Impression ad{Admob, placement, adformat, adSource, adunitId, "", value, currencyCode};
  const bool isLogAdmobRevenueAppsFlyer = PrefsBase::getInt("is_log_admob_va2af", 1) == 1;
  isLogAdmobRevenueAppsFlyer ? ad.Attribute(GoogleAdMob) : SdkUtil::logd("fir logEventAdsPaidAdmob not post to AF");
  logEventAdsPaid(ad);
}

void FIRhelper::logEventAdsPaidFb(std::string_view placement, std::string_view adformat, std::string_view adunitId,
                                  double rrevenue) {
  const std::string lower = engine::lowerCase(adformat);
  SdkUtil::logd(format("fir logEventAdsPaidFb placement={0} adformat={1} adunitId={2} postValue={3} adva={4}",
                       placement, lower, adunitId, Posted(rrevenue), rrevenue));
  // Meta's ads come with neither a source nor a country, so the source is fixed and the country
  // stays empty. The lower-case text is a local that lives until this call has returned.
  LogPaidInDollars({Meta, placement, lower, "facebook", adunitId, "", Posted(rrevenue)}, Custom);
}

void FIRhelper::logEventAdsPaidMax(std::string_view placement, std::string_view adformat, std::string_view adSource,
                                   std::string_view adunitId, double rrevenue, std::string_view adUnitIdentifier,
                                   std::string_view countrycode) {
  const std::string lower = engine::lowerCase(adformat);
  SdkUtil::logd(
      format("fir logEventAdsPaidMax placement={0} adformat={1} adsource={2} adunitId={3} postValue={4} adva={5} "
             "adUnitIdentifier={6} countrycode={7}",
             placement, lower, adSource, adunitId, Posted(rrevenue), rrevenue, adUnitIdentifier, countrycode));
  LogPaidInDollars({Max, placement, lower, adSource, adunitId, countrycode, Posted(rrevenue)}, ApplovinMax);
}

void FIRhelper::logEventAdsPaidIron(std::string_view placement, std::string_view adformat, std::string_view adSource,
                                    std::string_view adunitId, double rrevenue, std::string_view countrycode) {
  SdkUtil::logd(
      format("fir logEventAdsPaidIron placement={0} adformat={1} adsource={2} adunitId={3} postValue={4} adva={5}, "
             "countrycode={6}",
             placement, adformat, adSource, adunitId, Posted(rrevenue), rrevenue, countrycode));
  LogPaidInDollars({Iron, placement, adformat, adSource, adunitId, countrycode, Posted(rrevenue)}, IronSource);
}

float FIRhelper::perPostAdsNtSplash() {
  return PrefsBase::getFloat("cf_post_ad_ntsplash", 1);
}

float FIRhelper::perPostAdsNtFull2() {
  return PrefsBase::getFloat("cf_post_ad_ntfull2", 1);
}

// A threshold of remote configuration holds for every country.
void FIRhelper::checkGroupTier(std::string_view countrycode) {
  const std::string code = engine::upperCase(countrycode);
  // The case is evened out first, so "us" is found in the first group and gets index 0. "ES" gets
  // 1, and a code in neither list, such as "BR", gets 2.
  const std::size_t tier = engine::contains(GroupTier1Code, code) ? 0 : engine::contains(GroupTier2Code, code) ? 1 : 2;
  // The default is 0 here, unlike where the threshold itself is read, so that a missing setting
  // counts as not configured.
  const bool isRemote = PrefsBase::getInt("cf_threshold_troas", 0) >= 1;
  // Set even when the threshold is remote, because the name of the daily event still carries the
  // country's group.
  thresholds->IdxTier = tier;
  if (!isRemote) thresholds->ValueDailyAdRevenew = thresholds->TroasTier[tier];
  SdkUtil::logd(format("fir check troas {0} IdxTroasTier={1} countrycode={2}",
                       isRemote ? "has va from remote" : "get from group", tier, code));
}

// Changes only the value in force and stores nothing. Unless the preference cf_threshold_troas
// holds 1 or more, the next checkGroupTier replaces it with the group's value.
void FIRhelper::SetDailyThreshold(int threshold) {
  thresholds->ValueDailyAdRevenew = Dollars(threshold);
}

// New group values take effect with the next checkGroupTier; until then the daily threshold stays
// as it was.
void FIRhelper::parThresholdTroas(std::string_view text) {
  thresholds->ReadGroups(text);
}

// Applies from the next payment on. A milestone raised above the stored total can be reported
// again, and one lowered to that total or below it is passed over.
void FIRhelper::parThresholdTop(std::string_view text) {
  thresholds->ReadMilestones(text);
}

std::string FIRhelper::getAdformatAdmob(int typeAds) {
  constexpr std::array Formats{"banner",        "banner_collapse",       "banner_rect",   "native_full", "interstitial",
                               "rewarded",      "native_collapse",       "openad",        "native_rect", "native_full",
                               "native_banner", "rewarded_interstitial", "native_custome"};
  // The position in the list is the code: 4 is "interstitial", and both 3 and 9 are "native_full".
  // The list ends at 12, so 13 gives "unknow_13". Reordering it would rename formats in the
  // reports.
  return engine::hasIndex(Formats, typeAds) ? engine::at(Formats, typeAds) : format("unknow_{0}", typeAds);
}

std::string FIRhelper::getAdsourceAdmob(std::string_view source) {
  return NameOfSource(source, false);
}

std::string FIRhelper::getAdsourceIron(std::string_view source) {
  return NameOfSource(source, true);
}
