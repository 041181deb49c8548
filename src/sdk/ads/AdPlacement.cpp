/*
 * Keeps the state of ad placements and of their ad unit ids. A list is filled from a string or
 * copied from another placement, and the result of a load goes to the entry with the same id,
 * wherever it stands. When the ids are renewed, keep carries the former entries over.
 */
#include "sdk/ads/AdPlacement.h"

#include "engine/At.h"
#include "engine/Text.h"
#include "sdk/ads/AdKinds.h"
#include "sdk/app/SdkUtil.h"

namespace {
engine::PerRun<std::int64_t> maxid;
}

void AdECPMItem::coppyFrom(const AdECPMItem& other) {
  adsId = other.adsId;
  isLoaded = other.isLoaded;
  timeShow = other.timeShow;
  time4Count = other.time4Count;
  countTimeShow = other.countTimeShow;
}

void AdECPMs::listFromDstring(std::string_view secmps) {
  constexpr std::size_t ShortestId = 4;
  for (const std::string& id : engine::itemsOf(secmps, ';')) {
    // Repeats and pieces under four characters are dropped: abcd;abc;abcd;efgh adds abcd and efgh.
    if (id.size() >= ShortestId && !isContain(id)) list.push_back({id});
  }
}

bool AdECPMs::isContain(std::string_view src) const {
  return std::ranges::find(list, src, &AdECPMItem::adsId) != list.end();
}

void AdECPMs::coppyIdSFrom(const AdECPMs& other) {
  idxHighPriority = other.idxHighPriority;
  idxCurrEcpm = other.idxCurrEcpm;
  list.clear();
  for (const AdECPMItem& item : other.list) list.push_back({item.adsId});
}

void AdECPMs::keep(const std::vector<AdECPMItem>& former) {
  for (const AdECPMItem& item : former) {
    // With a new list B;C and the former A;B, B gets its loaded mark and show times back and A
    // goes to the end: B;C;A. The index stays, so 1 now means C instead of B.
    const auto same = std::ranges::find(list, item.adsId, &AdECPMItem::adsId);
    same == list.end() ? list.push_back(item) : same->coppyFrom(item);
  }
}

AdECPMItem* AdECPMs::current() {
  return engine::hasIndex(list, idxCurrEcpm) ? &engine::at(list, idxCurrEcpm) : nullptr;
}

// Placements made in the same millisecond still differ: after 1000 the next id is 1001, even when
// the clock reads 1000 or less.
AdPlacementBase::AdPlacementBase() : idPl(*maxid = std::max(SdkUtil::CurrentTimeMilis(), *maxid + 1)) {}

void AdPlacementBase::setStateAd4Id(std::string_view idAd, bool isloading, bool isloaded, std::string_view nameNet,
                                    std::optional<double> revenue) {
  for (AdECPMItem& item : adECPM.list) {
    if (item.adsId != idAd) continue;
    item.isLoading = isloading;
    item.isLoaded = isloaded;
    item.adnetname = nameNet;
    item.revenue = revenue.value_or(item.revenue);
  }
}

void AdPlacementBase::setObjectAd4Id(std::string_view idloaded, const std::any& adOb) {
  for (AdECPMItem& item : adECPM.list) {
    if (item.adsId == idloaded) item.adObject = adOb;
  }
}

void AdPlacementBase::coppyFrom(const AdPlacementBase& other) {
  placement = other.placement;
  adECPM.coppyIdSFrom(other.adECPM);
}

void AdPlacementBase::answerLoad(AD_State state) {
  // Emptied before the call, so that a callback that starts another load can set a new cbLoad
  // without losing it.
  tell(std::exchange(cbLoad, {}), state);
}

void AdPlacementNative::coppyFrom(const AdPlacementBase& other) {
  AdPlacementBase::coppyFrom(other);
  // Throws std::bad_cast when other is no AdPlacementNative.
  isShow = dynamic_cast<const AdPlacementNative&>(other).isShow;
}

void AdPlacementFull::setShowing(bool isShow) {
  isShowing = isShow;
  if (isShow) tShow = SdkUtil::CurrentTimeMilis();
}

bool AdPlacementFull::getShowing() {
  constexpr std::int64_t Lapse = 11'000;  // ms
  // Shown at 5,000 ms, the mark still holds at 15,999 and falls at 16,000.
  if (SdkUtil::CurrentTimeMilis() - tShow >= Lapse) isShowing = false;
  return isShowing;
}
