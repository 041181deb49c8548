// Loading, saving and copying: each goes through the same table of stored fields.
#include "sdk/ads/policy/ObjectAdsCf.h"

#include "sdk/ads/AdKinds.h"
#include "sdk/ads/AdLog.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"

namespace {

using P = ObjectAdsCf;

// The part of the policy that a row belongs to. Saving and copying go group by group, so that the
// interstitial settings can be copied without the rest.
enum class Group { General, Banner, Full, Full2, Gift };
using enum Group;

// Each of these serves twice: as the value of a key that isn't stored, and as the order to fall
// back on when the stored text names no network at all.
constexpr char BannerOrder[] = "cir:3#re:0", FullOrder[] = "cir:3#re:0,10,20", GiftOrder[] = "cir:3#re:0";

// A row is all that a new number needs to be loaded, saved and copied. Its last column is what
// counts when the key isn't stored, not the initial value in the class: OpenAdShowtype starts as 4
// there, but is loaded as 3.
constexpr struct {
  Group group;
  const char* key;
  int P::* field;
  int otherwise;
} Numbers[]{
    {General, "cf_mask_ads_status", &P::maskAdsStatus, 15},
    {General, "cf_open_ad_type", &P::OpenAdShowtype, 3},
    {General, "cf_open_ad_showat", &P::OpenAdShowat, 1},
    {General, "cf_open_ad_show_firstopen", &P::OpenAdIsShowFirstOpen, 1},
    {General, "cf_open_ad_deltime", &P::OpenAdDelTimeOpen, 30},
    {General, "cf_open_ad_timestart", &P::OpenAdTimeShowStart, 0},
    {General, "cf_open_ad_level_show", &P::OpenadLvshow, 1},
    {General, "cf_open_ad_wait_first", &P::OpenAdTimeWaitShowFirst, 60},
    {General, "cf_open_ad_tbg", &P::OpenAdTimeBg, 20},
    {General, "cf_type_myopenad", &P::typeMyopenAd, 0},
    {General, "cf_special_type", &P::specialType, 0},
    {Banner, "cf_bn_sesion_show", &P::bnSessionShow, 1},
    {Banner, "cf_bn_tstart_show", &P::bnTimeStartShow, 0},
    {Banner, "cf_time_reload_banner", &P::timeReloadBanner, 36000},
    {Banner, "cf_time_change_banner", &P::timeChangeCl2Banner, 15},
    {Banner, "cf_time_autoreload_banner", &P::timeAutoReloadBanner, -1},
    {Banner, "cf_time_autoreload_bannercl", &P::timeAutoReloadBannerCl, -1},
    {Banner, "cf_type_autoreload_bannercl", &P::typeAutoReloadBannerCl, 0},
    {Full, "cf_fullTotalOfday", &P::fullTotalOfday, 200},
    {Full, "cf_fullLevelStart", &P::fullLevelStart, 1},
    {Full, "cf_fullSessionStart", &P::fullSessionStart, 1},
    {Full, "cf_fullFlagFor2vscl", &P::fullFlagFor2vscl, 7},
    {Full, "cf_fullNtIsIc", &P::fullNtIsIc, 1},
    {Full, "cf_fullTimeStart", &P::fullTimeStart, 0},
    {Full, "cf_fulldefaultnumover", &P::fullDefaultNumover, 1},
    {Full, "cf_fullDeltatime", &P::fullDeltatime, 30000},
    {Full, "cf_fullImgDeltatime", &P::fullImgDeltatime, 90000},
    {Full, "cf_type_full_start", &P::typeLoadStart, 1},
    {Full, "cf_fullShowPlaying", &P::fullShowPlaying, 0},
    {Full, "cf_load_maxlow", &P::isLoadMaxLow, 0},
    {Full, "cf_full_deltalose", &P::fullDeltaLose, 1},
    {Full, "cf_full_deltatfugift", &P::fullDeltaTime4Gift, 0},
    {Full2, "cf_full2LevelStart", &P::full2LevelStart, 1},
    {Full2, "cf_full2numover", &P::full2Numover, 1},
    {Full2, "cf_full2Deltatime", &P::full2Deltatime, 30000},
    {Full2, "cf_full2TypeShow", &P::full2TypeShow, 3},
    {Full2, "cf_full2Starttime", &P::full2Starttime, 0},
    {Full2, "cf_full2Sessiontime", &P::full2Sessiontime, 3600},
    {Full2, "cf_full2CountFull", &P::full2CountFull, 0},
    {Full2, "cf_full2Flag4VN", &P::full2Flag4VN, 0},
    {Gift, "cf_giftTotalOfday", &P::giftTotalOfday, 200},
    {Gift, "cf_giftDeltatime", &P::giftDeltatime, 5000},
};

// The built-in ids of the networks without placements are settings under the same keys.
constexpr struct {
  Group group;
  const char* key;
  // Only the raw text is stored and copied. Whoever sets it through this table must run its parser
  // afterwards, or the parsed twin still holds the earlier list.
  std::string P::* field;
  const char* otherwise;
} Texts[]{
    {General, "mytarget_banner_floor_ecpm", &P::mytargetStepFloorECPMBanner, ""},
    {General, "mytarget_full_floor_ecpm", &P::mytargetStepFloorECPMFull, ""},
    {General, "mytarget_gift_floor_ecpm", &P::mytargetStepFloorECPMGift, ""},
    {General, "yandex_banner_floor_ecpm", &P::yandexStepFloorECPMBanner, ""},
    {General, "yandex_full_floor_ecpm", &P::yandexStepFloorECPMFull, ""},
    {General, "yandex_gift_floor_ecpm", &P::yandexStepFloorECPMGift, ""},
    {General, "cf_special_data", &P::specialData, ""},
    {Banner, "cf_clNumover", &P::clIntervalnumover, ""},
    {Banner, "cf_step_banner", &P::stepShowBanner, BannerOrder},
    {Full, "cf_fullNumover", &P::fullIntervalnumover, ""},
    {Full, "cf_fullsteplevel", &P::fullStepLevel, ""},
    {Full, "cf_step_full", &P::stepShowFull, FullOrder},
    {Full, "cf_full_excluse_run", &P::excluseFullrunning, ""},
    {Full, "cf_fullrw", &P::cfFullRw, "-1,2,5,90,90,240"},
    {Full2, "cf_full2StepShow", &P::full2StepShow, "cir:20#re:60,61,21,10"},
    {Gift, "cf_step_gift", &P::stepShowGift, GiftOrder},
};

// No column for a default, since builtInPlacements gives it by kind, and none for a group, since
// the placements are saved and copied all together. The struct has a name because placementsOf
// searches by its kind.
constexpr struct Placements {
  AdKind kind;
  const char* key;
  std::string P::* field;
} AllPlacements[]{
    {AdKind::OpenAd, "cf_placement_openad", &P::adCfPlacementOpen},
    {AdKind::Native, "cf_placement_native", &P::adCfPlacementNative},
    {AdKind::Banner, "cf_placement_banner", &P::adCfPlacementBanner},
    {AdKind::BnNt, "cf_placement_bnnt", &P::adCfPlacementBnNt},
    {AdKind::RectNt, "cf_placement_rectnt", &P::adCfPlacementRectNt},
    {AdKind::NativeCl, "cf_placement_ntcl", &P::adCfPlacementNattiveCl},
    {AdKind::BannerCl, "cf_placement_collapse", &P::adCfPlacementCollapse},
    {AdKind::BannerRect, "cf_placement_rect", &P::adCfPlacementRect},
    {AdKind::NativeFull, "cf_placement_ntfull", &P::adCfPlacementNtFull},
    {AdKind::NativeIcFull, "cf_placement_nticfull", &P::adCfPlacementNtIcFull},
    {AdKind::Full, "cf_placement_full", &P::adCfPlacementFull},
    {AdKind::FullRwInter, "cf_placement_fullrwinter", &P::adCfPlacementFullRwInter},
    {AdKind::FullRwRw, "cf_placement_fullrwrw", &P::adCfPlacementFullRwRw},
    {AdKind::Gift, "cf_placement_gift", &P::adCfPlacementGift},
};

// Not a row of Texts, because the policy keeps no raw text for it: the list of conditions is read
// from this key and written back to it.
constexpr char KeyDayActive[] = "cf_full_dayactive";

// Writes values that equal their default too, so after a save a new default in the tables no
// longer reaches this player.
void save(const P& policy, Group group) {
  for (const auto& row : Numbers) {
    if (row.group == group) PrefsBase::setInt(row.key, policy.*row.field);
  }
  for (const auto& row : Texts) {
    if (row.group == group) PrefsBase::setString(row.key, policy.*row.field);
  }
}

// Raw fields only; the callers bring the parsed lists up to date.
void copy(P& to, const P& from, Group group) {
  for (const auto& row : Numbers) {
    if (row.group == group) to.*row.field = from.*row.field;
  }
  for (const auto& row : Texts) {
    if (row.group == group) to.*row.field = from.*row.field;
  }
}

}

// An empty campaign counts as "default", and any other is put in lower case. The country code
// stays as it is given, and forCountry compares it with a lower-case "ru".
ObjectAdsCf::ObjectAdsCf(std::string code, std::string_view media)
    : countrycode(std::move(code)), mediaCampain(media.empty() ? "default" : engine::lowerCase(media)) {}

// Types 4 to 6 are types 1 to 3 moved up by Both, which is 3. At the close, 5 becomes 2 and so
// matches SecondAfterGift, while 3 becomes 0 and matches neither.
bool ObjectAdsCf::hasSecondAd(int after, bool isAtClose) const {
  constexpr int Both = SecondAfterFull | SecondAfterGift;
  const int type = isAtClose ? full2TypeShow - Both : full2TypeShow;
  return type == after || type == Both;
}

const std::string& ObjectAdsCf::placementsOf(AdKind kind) const {
  // Each kind that is asked for must have a row in AllPlacements, because the result of the search
  // is used without a look at the end of the table.
  return this->*std::ranges::find(AllPlacements, kind, &Placements::kind)->field;
}

void ObjectAdsCf::loadFromStore() {
  verShowBanner = PrefsBase::getInt("android_build_ver_show_bn", 0);  // or the saving at each start would forget it
  for (const auto& row : Numbers) this->*row.field = PrefsBase::getInt(row.key, row.otherwise);
  for (const auto& row : Texts) this->*row.field = PrefsBase::getString(row.key, row.otherwise);
  for (const auto& row : AllPlacements) this->*row.field = PrefsBase::getString(row.key, builtInPlacements(row.kind));
  // The parsers come after the tables, since they work on the raw fields that were just filled.
  parseFullTexts();
  parserFullRw(cfFullRw);
  parserDayActive(PrefsBase::getString(KeyDayActive, ""));
  parseOtherTexts();
}

void ObjectAdsCf::parseFullTexts() {
  parserIntervalnumoverShow(fullIntervalnumover, true);
  parserFullStepLevelShow(fullStepLevel);
  parSerStepFull(stepShowFull);
  // An empty text leaves the lists alone, so this asks for the lists and not for the text. The
  // fallback gives the ring 3 and the tail 0, 10, 20, while stepShowFull keeps what was stored.
  if (fullStepShowCircle.empty() && fullStepShowRe.empty()) parSerStepFull(FullOrder);
  parSerExcluseFull(excluseFullrunning);
}

// Shared by loading and by copying. The interstitial texts have a function of their own, because
// copyCfFullFromOther needs them alone.
void ObjectAdsCf::parseOtherTexts() {
  parserIntervalnumoverShow(clIntervalnumover, false);
  parSerStepBN(stepShowBanner);
  if (bnStepShowCircle.empty() && bnStepShowRe.empty()) parSerStepBN(BannerOrder);
  // The native order has no raw field, so it comes straight from the store, whether the policy is
  // loaded or copied.
  parSerStepNative(PrefsBase::getString("cf_step_native", "0,10"));
  parSerStepFull2(full2StepShow);
  // Has to follow the filling of the fields, because it overrides two of them.
  checkFlagVn();
  parSerStepGift(stepShowGift);
  if (giftStepShowCircle.empty() && giftStepShowRe.empty()) parSerStepGift(GiftOrder);
  // One bad condition must not stop the loading: those read before it stay in the list, and the
  // error is only logged.
  try {
    parSerSpecialStep();
  } catch (const engine::JsonError& error) {
    adSetUpLog("parSerSpecialStep ex={0}", error.what());
  }
}

void ObjectAdsCf::saveAllConfig() {
  adLog("ads object adcf cam={0} country={1}", mediaCampain, countrycode);
  // Once more before saving, as the settings may have changed since they were parsed. What is
  // stored is thus the policy with the override applied.
  checkFlagVn();
  save(*this, General);
  // Has no row in Numbers, so it is saved here by hand, as loadFromStore reads it by hand.
  PrefsBase::setInt("android_build_ver_show_bn", verShowBanner);
  for (const auto& row : AllPlacements) PrefsBase::setString(row.key, this->*row.field);
  saveBNConfig();
  saveFullConfig();
  savefull2Cf();
  saveGiftConfig();
}

void ObjectAdsCf::saveBNConfig() const {
  save(*this, Banner);
  // Must come after save, which puts the raw text under the same key. The parsed list wins, so
  // entries that the parser dropped vanish from the store, and a new clIntervalnumover has to be
  // parsed before it is saved.
  PrefsBase::setString("cf_clNumover", listIntervaltoString(clListIntervalShow));
}

void ObjectAdsCf::saveFullConfig() const {
  save(*this, Full);
  PrefsBase::setString(KeyDayActive, dayActiveToString());
}

void ObjectAdsCf::savefull2Cf() const {
  save(*this, Full2);
}

void ObjectAdsCf::saveGiftConfig() const {
  save(*this, Gift);
}

// Without another policy, or with this one itself, nothing happens.
void ObjectAdsCf::coppyFromOther(const ObjectAdsCf* other) {
  if (!other || other == this) return;
  adSetUpLog("object ads coppy {0} to {1}", other->countrycode, countrycode);
  // Full is left out here because copyCfFullFromOther brings it below.
  for (const Group group : {General, Banner, Full2, Gift}) copy(*this, *other, group);
  for (const auto& row : AllPlacements) this->*row.field = other->*row.field;
  copyCfFullFromOther(other);
  // The orders are parsed again instead of copied, because forCountry may rewrite the same text
  // differently for this policy's country.
  parseOtherTexts();
}

void ObjectAdsCf::copyCfFullFromOther(const ObjectAdsCf* other) {
  if (!other || other == this) return;
  adSetUpLog("ads full coppy cf from  {0} to {1}", other->countrycode, countrycode);
  copy(*this, *other, Full);
  parseFullTexts();
  // Replaces the list but shares its conditions, so a change inside one would show in both
  // policies. The index is copied along with it, as it only means something for this list.
  fullDayActiveCon = other->fullDayActiveCon;
  // Taken as numbers; cfFullRw isn't parsed again here.
  for (const auto field : {&P::fullDayActiveIdx, &P::fullRwType, &P::fullRwNumSession, &P::fullRwNumTotal,
                           &P::fullRwTimeStart, &P::fullRwTimeSession, &P::fullRwDeltatime}) {
    this->*field = other->*field;
  }
}

// The device's flag and full2Flag4VN are sets of bits, and one common bit is enough: 2 and 6 share
// the 2, so the override holds. With the default of 0 it holds for no device.
void ObjectAdsCf::checkFlagVn() {
  const int flag = GameHelper::getFlagVn();
  if ((flag & full2Flag4VN) < 1) return;
  // Type 0 makes hasSecondAd false both with an ad and at its close.
  full2TypeShow = 0;
  full2Sessiontime = 1800;
  adSetUpLog("ads full in nc ta={0}, cf={1}", flag, full2Flag4VN);
}
