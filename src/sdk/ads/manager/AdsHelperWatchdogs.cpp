// A network may never report the end of its ad. The caller then hears a substitute, and perhaps the real end later.
#include "engine/Object.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/AdsHelper.h"

namespace {

// Gives a waiting caller a substitute when a network stays silent. The flag passed to tellMissing
// lets AD_SHOW_MISS_CB through once until it is cleared again; waitCheckCbFullErr and
// waitStatusAdsShowErr share one flag, so only one of them tells the caller. onPaused records that
// the app was paused while an ad was open, and waitStatusAdsCloseErr sends AD_CLOSE if no resume
// has cleared that record.
void tellMissing(bool& hasHeard, const AdCallBack& cb, std::string_view who) {
  if (std::exchange(hasHeard, true)) return;
  adLog("ads {0}: AD_SHOW_MISS_CB", who);
  tell(cb, AD_State::AD_SHOW_MISS_CB);
}

}

void AdsHelper::waitCheckCbGiftErr() {
  adLog("ads helper waitCheckCbGiftErr 0");
  tellMissing(isGiftCallMissCB, _cbGiftShow, "helper waitCheckCbGiftErr gift");
}

void AdsHelper::waitCheckCbFullErr() {
  adLog("ads full helper waitCheckCbFullErr 0");
  tellMissing(isFullCallMissCB, _cbFullShow, "full helper waitCheckCbFullErr");
}

void AdsHelper::waitStatusAdsShowErr() {
  adLog("ads helper waitStatusAdsShowErr");
  if (statuschekAdsFullOpenErr != AdIsOpen) return;
  adLog("ads helper waitStatusAdsShowErr full");
  statuschekAdsFullOpenErr = 0;
  tellMissing(isFullCallMissCB, _cbFullShow, "helper waitStatusAdsShowErr full");
}

void AdsHelper::waitStatusAdsCloseErr() {
  if (statuschekAdsFullCloseErr != PausedByAd) {
    return adLog("ads full helper waitStatusAdsCloseErr statuschekAdsFullCloseErr={0}", statuschekAdsFullCloseErr);
  }
  adLog("ads full helper waitStatusAdsCloseErr close errrrrrr");
  // Cleared before telling, so a resume that comes later is ignored by onPaused.
  statuschekAdsFullCloseErr = 0;
  tell(_cbFullShow, AD_State::AD_CLOSE);
}

void AdsHelper::onPaused(bool paused) {
  // A pause counts only while an ad is open, and a resume only after such a pause.
  if (statuschekAdsFullCloseErr != (paused ? AdIsOpen : PausedByAd)) return;
  adLog("ads full helper {0} statuschekAdsFullCloseErr={1}", paused ? "app pause" : "resume",
        statuschekAdsFullCloseErr);
  statuschekAdsFullCloseErr = paused ? PausedByAd : 0;
}
