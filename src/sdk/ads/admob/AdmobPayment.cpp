/*
 * Counts an impression, then sends the payment to analytics and to the ad manager. Both get the
 * posted amount, which can be smaller than the paid one, next to the full value.
 */
#include "sdk/ads/admob/AdmobPayment.h"

#include "sdk/ads/AdsHelper.h"
#include "sdk/analytics/FIRhelper.h"

namespace {

void countImpression(AdKind kind) {
  if (coversScreen(kind)) FIRhelper::logEvent("show_ads_total_imp");
  FIRhelper::logEvent(namesOf(kind).impression);
  if (kind == AdKind::NativeFull) FIRhelper::logEvent("show_ads_full_imp_0_nt");
}

// Of some native ads only a share of the payment is posted.
float postedShare(AdKind kind, const std::string& placement, bool isShow2) {
  if (kind != AdKind::NativeFull) return 1;
  // Tested before the placement, so a second ad on the splash takes the share of second ads.
  if (isShow2) return FIRhelper::perPostAdsNtFull2();
  return placement == PLFullSplash ? FIRhelper::perPostAdsNtSplash() : 1;
}

}

void reportAdmobPayment(AdKind kind, const std::string& placement, const AdReport& report, bool isShow2) {
  if (!isShow2) countImpression(kind);
  const double share = postedShare(kind, placement, isShow2);
  // The fraction is cut off: 2,001 millionths at a share of 0.5 are posted as 1,000.
  const auto posted = static_cast<std::int64_t>(static_cast<double>(report.valueMicros) * share);
  const std::string format = formatOf(kind), source = FIRhelper::getAdsourceAdmob(report.adnet);
  FIRhelper::logEventAdsPaidAdmob(placement, format, source, report.adsId, posted, report.valueMicros,
                                  report.currencyCode);
  AdsHelper::onAdImpresstion({placement, format, report.adsId, "admob", source}, static_cast<float>(posted) / 1e9f,
                             report.valueMicros);
}
