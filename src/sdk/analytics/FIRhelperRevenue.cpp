// What ads have paid, as analytics events.
#include "engine/Numbers.h"
#include "engine/Text.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SdkUtil.h"

void FIRhelper::logEventAdsPaidAdmob(std::string_view placement, std::string_view adformat, std::string_view adSource,
                                     std::string_view adunitId, std::int64_t vaMicros, std::int64_t originVaM,
                                     std::string_view currencyCode) {
  constexpr int UsualDivisor = 1'000'000'000;
  const int percent = PrefsBase::getInt("mem_va_of_ad_postfir", 100);
  const int divisor = PrefsBase::getInt("ad_va_divide", UsualDivisor);
  const std::int64_t posted = engine::multiplySaturated(vaMicros, percent) / 100;
  SdkUtil::logd(engine::format(
      "fir logEventAdsPaidAdmob placement={0} adformat={1} adsource={2} adunitId={3} perpost={4} vaMicros={5} "
      "originMicros={6}, currencyCode={7}",
      placement, adformat, adSource, adunitId, percent, vaMicros, originVaM, currencyCode));
  logEvent("ad_impression", {{"ad_platform", std::string("admob")},
                             {"ad_format", std::string(adformat)},
                             {"ad_source", std::string(adSource)},
                             {"ad_unit_name", std::string(adunitId)},
                             {"value", static_cast<double>(posted) / (divisor >= 1 ? divisor : UsualDivisor)},
                             {"currency", std::string(currencyCode)}});
}

std::string FIRhelper::getAdsourceAdmob(std::string_view source) {
  constexpr std::string_view AdManager = "google ad manager";
  const std::string name = engine::lowerCase(source);
  for (const std::string_view known : {"pangle", "applovin", "chartboost", "facebook", "fyber", "mytarget", "unity",
                                       "vungle", "ironsource", "mintegral", AdManager.data(), "admob"}) {
    if (name.find(known) != name.npos) return std::string(known == AdManager ? "gam" : known);
  }
  return name.empty() ? "adsource_null" : name;
}
