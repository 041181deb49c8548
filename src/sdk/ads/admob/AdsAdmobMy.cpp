// The placements of the AdMob adapter and the settings of its plugin.
#include "sdk/ads/admob/AdsAdmobMy.h"

#include "engine/Text.h"
#include "sdk/ads/AdLog.h"
#include "sdk/ads/admob/AdsAdmobMyBridge.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/networks/NetworkBridges.h"
#include "sdk/ads/policy/AdTexts.h"
#include "sdk/app/PrefsBase.h"

DESCRIBE(AdsAdmobMy, AdsOverPlugin)

using adtext::numbersOr;
using enum AdKind;

namespace {

// What the log says of a kind: before its placement string, before an error, and when its ids are new.
constexpr struct Lines {
  AdKind kind;
  std::string_view input, error, renewed;
} AllLines[]{
    {OpenAd, "full admobmy init adCfPlacementOpen", "full openad admobmy initopenad", "open"},
    {Banner, "bn admobmy adCfPlacementBanner", "bn admobmy initBanner", "bn"},
    {BnNt, "bnnt admobmy adCfPlacementBnNt", "bnnt admobmy initBnNt", "bnnt"},
    {NativeCl, "ntcl admobmy init stepFloorECPMNativeCl", "ntcl admobmy initNativeCl", "ntcl"},
    {BannerCl, "bncl admobmy adCfPlacementCollapse", "bncl admobmy initBanner collapse", "open cl"},
    {BannerRect, "rect admobmy adCfPlacementRect", "rect admobmy initBanner Rect", "rect"},
    {RectNt, "rect nt admobmy initRectNt adCfPlacementRectNt", "rect nt admobmy initRectNt", "rect native"},
    {Native, "native admobmy init stepFloorECPMNative", "native admobmy initBanner", ""},
    {NativeFull, "full nt admobmy init adCfPlacementNtFull", "full nt admobmy initNativeFull", "ntfull"},
    {NativeIcFull, "full nt admobmy init adCfPlacementNtIcFull", "full nt admobmy initNativeFull", "nticfull"},
    {Full, "full admobmy init adCfPlacementFull", "full admobmy initFull", "full"},
    {FullRwInter, "full admobmy init adCfPlacementFullRwInter", "full admobmy initFullRwInter", "full Rw Inter"},
    {FullRwRw, "full admobmy init adCfPlacementFullRwRw", "full admobmy initFullRwRw", "full Rw Rw"},
    {Gift, "gift admobmy init adCfPlacementGift", "gift admobmy initGift", "gift"},
};

const Lines& linesOf(AdKind kind) {
  // The result is dereferenced unchecked, so a new kind needs its row in AllLines before it is set
  // up or logged.
  return *std::ranges::find(AllLines, kind, &Lines::kind);
}

}

AdsAdmobMy::AdsAdmobMy() {
  // Until remote configuration has been checked, isRenewed answers yes for the kinds listed here,
  // all but Native.
  for (const AdKindNames& names : allAdKinds()) renewed.insert(names.kind);
  renewed.erase(Native);
}

void AdsAdmobMy::InitAds() {
  isEnable = true;
  // A later call only enables the adapter again; the placements and settings below are set up
  // once.
  if (!std::exchange(isdoinit, false)) return;
  AdsAdmobMyBridge::Instance()->setLog(SdkUtil::isLog());
  targetTing(PrefsBase::getString("cf_admob_targeting", "0,0,3"));
  for (const AdKindNames& names : allAdKinds()) {
    // Emptied first, so that the placements come solely from the policy and the built-in entries
    // read by init.
    dicPL(names.kind).clear();
    init(names.kind);
  }
  setNetName("admob");
  timeDeltaLoad = PrefsBase::getInt("cf_deltime_load_admob2id", 1);
}

void AdsAdmobMy::init(AdKind kind) {
  if (adsType != AdNetwork::Admob) return;
  adSetUpLog("ads {0}={1}", linesOf(kind).input, advhelper->currConfig.placementsOf(kind));
  try {
    // Placements come before settings. If an entry can't be read, the exception skips the rest of
    // the entries and the settings, but what was added before it isn't taken back.
    readPlacements(kind);
    sendSettings(kind);
  } catch (const std::invalid_argument& error) {
    adSetUpLog("ads {0} ex={1}", linesOf(kind).error, error.what());
    // This kind gets its settings even when its placements couldn't be read.
    if (kind == NativeCl) sendSettings(kind);
  }
  if (kind == NativeCl) adSetUpLog("ads ntcl admobmy init dicPLNativeCl={0}", dicPL(kind).size());
  if (kind == Native) adSetUpLog("ads native admobmy init dicPLNative={0}", dicPL(kind).size());
}

void AdsAdmobMy::readPlacements(AdKind kind) {
  const std::string configured = advhelper->currConfig.placementsOf(kind);
  // The policy's entries go in before the built-in ones, and the flag tells addAdPlacement which
  // of the two it has.
  for (const std::string& entry : engine::itemsOf(configured, '#')) addAdPlacement(kind, entry, true);
  for (const std::string& entry : engine::itemsOf(builtInPlacements(kind), '#')) addAdPlacement(kind, entry, false);

  if (kind == Native) {  // each has a twin that holds the next ad
    std::vector<std::string> names;
    // The names are gathered first because copyPlacement can add to the very map that is being
    // walked.
    for (const auto& [name, adpl] : dicPL(kind)) names.push_back(name);
    for (const std::string& name : names) {
      // On a later run the twins are among the names too. "menu" gets "menu_more", and the check
      // keeps that from getting "menu_more_more".
      if (!name.ends_with("_more")) copyPlacement(kind, name, name + "_more");
    }
  } else if (isNativeFull(kind) && find(kind, PLFullDefault)) {
    // Finding the placement isn't enough, as it may be the copy from an earlier run. Only when the
    // policy's text names it as well does it keep its own ids; otherwise it follows the default
    // again.
    const bool isConfigured = find(kind, PLFull2Default) && engine::contains(configured, PLFull2Default);
    if (!isConfigured) copyPlacement(kind, PLFullDefault, PLFull2Default);
  } else if (kind == Gift) {
    for (const auto& [name, adpl] : dicPL(kind)) {
      std::string ids;
      for (const AdECPMItem& item : adpl->adECPM.list) ids += item.adsId + ",";
      adSetUpLog("ads gift admobmy init pl={0};{1}", name, ids);
    }
  }
}

void AdsAdmobMy::copyPlacement(AdKind kind, const std::string& from, const std::string& to) {
  AdPlacementBase& copy = findOrAdd(kind, to);
  // A copy, not a reference, because coppyFrom on the next line writes to the placement that owns
  // the list. The source must exist, since find is dereferenced unchecked; both callers see to
  // that.
  const std::vector<AdECPMItem> former = copy.adECPM.list;
  copy.coppyFrom(*find(kind, from));
  // Set after the copying, so that the placement goes by its own name and not by that of its
  // source.
  copy.placement = to;
  copy.adECPM.keep(former);
}

void AdsAdmobMy::sendSettings(AdKind kind) {
  // The texts are read from the preferences on each call, so building a kind again also sends
  // values stored since the last time.
  if (kind == BnNt) setTypeBnnt(PrefsBase::getInt("cf_bnnt_showmedia", 0));
  if (kind == NativeCl) setCfNtCl(PrefsBase::getString("mem_cf_ntcl_flic", "20,85,2,50"));
  if (kind == BannerCl) setCfNtClFbExcluse(PrefsBase::getString("cf_ntcl_fb_excluse", "6;5;0;2"));
  if (isNativeFull(kind)) setCfNtFull(PrefsBase::getString("mem_cf_ntfull_lic", "30,105,70,2,10"));
  if (kind == NativeFull) setCfNtdayClick(PrefsBase::getString("mem_cf_nt_dayflic", "2,10,4;3,25,4;4,40,3;5,50,2"));
  if (isNativeFull(kind)) setCfNtFullFbExcluse(PrefsBase::getString("cf_ntfull_fb_excluse", "8;8;7"));
}

// ---- After remote configuration

// Whether the policy has ids that the placements don't hold yet. The last name that is looked at decides.
bool AdsAdmobMy::hasNewIds(AdKind kind) {
  bool isChanged = false;
  for (const std::string& piece : engine::itemsOf(advhelper->currConfig.placementsOf(kind), '#')) {
    const auto entry = AdPlacementEntry::read(piece);
    // An entry that can't be read is passed over and leaves the result as it was.
    if (!entry) continue;
    for (const std::string& name : entry->names) {
      const AdPlacementBase* const adpl = find(kind, name);
      const auto isHeld = [adpl](const std::string& id) { return adpl->adECPM.isContain(id); };
      // A missing placement counts as new, and the test for it comes first because isHeld would
      // dereference null. If the policy lists "a;b" and the placement holds only "a", the result
      // is true.
      isChanged = !adpl || !std::ranges::all_of(engine::fieldsOf(entry->ids, ';'), isHeld);
      if (!adpl) break;
    }
  }
  return isChanged;
}

void AdsAdmobMy::checkFloorInitRemote() {
  // From here on isRenewed speaks of this round alone.
  renewed.clear();
  for (const AdKindNames& names : allAdKinds()) {
    // Has to be asked before init, which takes the new ids into the placements and would leave no
    // difference to find.
    if (names.kind != Native && hasNewIds(names.kind)) {
      renewed.insert(names.kind);
      adSetUpLog("ads admob rcv new {0}", linesOf(names.kind).renewed);
    }
    // Native is built again each time without being marked as renewed. The other kinds are touched
    // only if their ids changed, and their placements aren't cleared first.
    if (names.kind == Native || isRenewed(names.kind)) init(names.kind);
  }
  advhelper->isNtfullNewId = nativefullisnew();
}

// ---- Settings of the plugin

void AdsAdmobMy::targetTing(std::string_view cfdata) {
  const auto fields = engine::itemsOf(cfdata, ',');
  if (fields.size() != 3) return;
  const auto [child, underAge, rating] = numbersOr<3>(fields, {});
  // Only a 1 switches a flag on: "0,0,3" sends false, false and 3.
  AdsAdmobMyBridge::Instance()->targetingAdContent(child == 1, underAge == 1, rating);
}

void AdsAdmobMy::setCfNtFull(std::string_view scfntfullClick) {
  const auto numbers = adtext::nativeFullSettings(scfntfullClick);
  if (numbers) AdsAdmobMyBridge::Instance()->setCfNtFull(*numbers);
}

void AdsAdmobMy::setCfNtdayClick(const std::string& cfdayclick) {
  AdsAdmobMyBridge::Instance()->setCfNtdayClick(cfdayclick);
}

void AdsAdmobMy::setCfNtFullFbExcluse(std::string_view scf) {
  const auto fields = engine::fieldsOf(scf, ';');
  if (fields.size() < 3) return;
  const auto [rows, columns] = numbersOr<2>(fields, {4, 5});
  // The third field goes on as text: "8;8;7" becomes 8, 8 and "7". The same values go to the other
  // network's bridge if there is one.
  AdsAdmobMyBridge::Instance()->setCfNtFullFbExcluse(rows, columns, fields[2]);
  if (const auto meta = AdsFbMyBridge::Instance()) meta->setCfNtFullFbExcluse(rows, columns, fields[2]);
}

void AdsAdmobMy::setCfNtCl(std::string_view scfntclClick) {
  const auto fields = engine::fieldsOf(scfntclClick, ',');
  // Further fields are allowed and ignored; with fewer than four the plugin keeps what it has.
  if (fields.size() >= 4) AdsAdmobMyBridge::Instance()->setCfNtCl(numbersOr<4>(fields, {20, 85, 2, 50}));
}

void AdsAdmobMy::setCfNtClFbExcluse(std::string_view scf) {
  const auto fields = engine::fieldsOf(scf, ';');
  if (fields.size() < 4) return;
  // All four are read so that the last keeps its place, but the third is passed as text: "6;5;0;2"
  // becomes 6, 5, "0" and 2.
  const auto numbers = numbersOr<4>(fields, {6, 5, 0, 2});
  AdsAdmobMyBridge::Instance()->setCfNtClFbExcluse(numbers[0], numbers[1], fields[2], numbers[3]);
}

void AdsAdmobMy::setTypeBnnt(int flagShowBnntMedia) {
  AdsAdmobMyBridge::Instance()->setTypeBnnt(flagShowBnntMedia == 1);
}
