// The remote keys that rewrite the ad manager's policy, by country and by campaign. A member that can't be used costs
// only itself.
#include <nlohmann/json.hpp>

#include "engine/Text.h"
#include "sdk/ads/admob/AdsAdmobMy.h"
#include "sdk/ads/admob/AdsAdmobMyLow.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/networks/InGameAds.h"
#include "sdk/ads/networks/OtherNetworks.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/analytics/LogEventManager.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/remote/RemoteKey.h"

using engine::format;
using engine::Json;

namespace {

using P = ObjectAdsCf;

// ---- Members

int NumberOf(const Json& value) {
  // An explicit null resets a number to 0, unlike a member that is absent, which IfThere skips so
  // that the old value stays.
  return value.is_null() ? 0 : engine::wholeOf(value);
}

// Null gives an empty text. A JSON number such as 5 isn't turned into "5": get throws, and the
// member is given up.
std::string TextOf(const Json& value) {
  return value.is_null() ? "" : value.get<std::string>();
}

// Hands the same reference back, so that callers can check and use a value in one expression.
const Json& ObjectOf(const Json& value) {
  if (value.is_object()) return value;
  throw std::invalid_argument("it is no object");
}

// The check with contains has to come first, because operator[] on a const JSON object must not be
// asked for a name that it lacks. Without the member, read isn't called and the target keeps its
// value.
void IfThere(const Json& object, const char* name, const std::function<void(const Json&)>& read) {
  if (object.contains(name)) RemoteKey::Try(name, [&] { read(object[name]); });
}

// The check by ObjectOf is outside Try: a value that is no object ends the whole call, while a
// failure inside read is caught for its one member and the loop goes on.
void ForEach(const Json& object, const std::function<void(const std::string& name, const Json&)>& read) {
  for (const auto& member : ObjectOf(object).items()) {
    RemoteKey::Try(member.key(), [&] { read(member.key(), member.value()); });
  }
}

constexpr int InMilliseconds = 1000;  // it comes in seconds

// Binds a JSON member to an int of the policy. The factor turns the unit of the remote value into
// that of the field.
struct Number {
  const char* name;
  int P::* field;
  int factor = 1;
};

// Binds a JSON member to a string of the policy. With parse set, the policy also works the stored
// string up into whatever form it uses; without it, the string is all that is kept.
struct Text {
  const char* name;
  std::string P::* field;
  void (P::*parse)(std::string_view) = nullptr;
};

// The clamp comes before the multiplication, so the product can't overflow: 45 with the factor
// 1000 gives 45,000, and 3,000,000 is first cut to 2,000,000 and gives 2,000,000,000, still below
// the 2,147,483,647 of an int. Members with factor 1 have the same limits.
void Read(P& policy, const Json& object, std::span<const Number> members) {
  constexpr int Largest = 2'000'000;  // as good as never, and still an int when it is turned into milliseconds
  for (const Number& member : members) {
    IfThere(object, member.name, [&](const Json& value) {
      policy.*member.field = std::clamp(NumberOf(value), -Largest, Largest) * member.factor;
    });
  }
}

// The text is stored first and parsed from the field itself. A parser gets a view of that field,
// so it must not assign to the field while it still reads the view. If it throws, the new text
// stays.
void Read(P& policy, const Json& object, std::span<const Text> members) {
  for (const Text& member : members) {
    IfThere(object, member.name, [&](const Json& value) {
      policy.*member.field = TextOf(value);
      if (member.parse) (policy.*member.parse)(policy.*member.field);
    });
  }
}

// ---- A policy

constexpr Number PolicyNumbers[]{
    {"maskAdsStatus", &P::maskAdsStatus},
    {"bnReload", &P::timeReloadBanner},
    {"bnChangeCl", &P::timeChangeCl2Banner},
    {"bnAutoReload", &P::timeAutoReloadBanner},
    {"bnclAutoReload", &P::timeAutoReloadBannerCl},
    {"bnclTypeAutoReload", &P::typeAutoReloadBannerCl},
    {"Sdk_version_show_banner", &P::verShowBanner},
    {"bn_session_start", &P::bnSessionShow},
    {"bn_time_start", &P::bnTimeStartShow},
    {"fullTotalOfday", &P::fullTotalOfday},
    {"fullLevelStart", &P::fullLevelStart},
    {"fullSessionStart", &P::fullSessionStart},
    {"fullTimeStart", &P::fullTimeStart},
    {"fullFlagFor2vscl", &P::fullFlagFor2vscl},
    {"fullNtIsIc", &P::fullNtIsIc},
    {"defaultFullNumover", &P::fullDefaultNumover},
    {"fullShowPlaying", &P::fullShowPlaying},
    {"fullDeltatime", &P::fullDeltatime, InMilliseconds},
    {"fullImgDeltatime", &P::fullImgDeltatime, InMilliseconds},
    {"loadMaxLow", &P::isLoadMaxLow},
    {"deltaLose", &P::fullDeltaLose},
    {"deltaTimeFullGift", &P::fullDeltaTime4Gift, InMilliseconds},
    {"giftTotalOfday", &P::giftTotalOfday},
    {"giftDeltatime", &P::giftDeltatime, InMilliseconds},
    {"cf_open_ad_typen", &P::OpenAdShowtype},
    {"cf_open_ad_showat", &P::OpenAdShowat},
    {"cf_open_ad_show_firstopen", &P::OpenAdIsShowFirstOpen},
    {"cf_open_ad_deltime", &P::OpenAdDelTimeOpen},
    {"cf_open_ad_timestart", &P::OpenAdTimeShowStart},
    {"cf_open_ad_level_show", &P::OpenadLvshow},
    {"cf_open_ad_wait_first", &P::OpenAdTimeWaitShowFirst},
    {"cf_open_ad_timebg", &P::OpenAdTimeBg},
    {"cf_type_myopenad", &P::typeMyopenAd},
};

// These parsers take nothing but the text. Those that need a flag or a JSON object don't fit into
// the table and are called one by one in ReadPolicy.
constexpr Text PolicyTexts[]{
    {"step_show_banner", &P::stepShowBanner, &P::parSerStepBN},
    {"fullExcluseRun", &P::excluseFullrunning, &P::parSerExcluseFull},
    {"steplevel_showfull", &P::fullStepLevel, &P::parserFullStepLevelShow},
    {"step_show_full", &P::stepShowFull, &P::parSerStepFull},
    {"logic_fullrw", &P::cfFullRw, &P::parserFullRw},
    {"step_show_gift", &P::stepShowGift, &P::parSerStepGift},
};

// Conditions that break off in the middle leave the earlier ones in force.
void ReadConditions(P& policy, const Json& object, const char* name, void (P::*parse)(const Json&)) {
  // The parser works on a full copy, and the assignment below is reached only if it returns
  // normally. Null is handed on to the parser as it is; any other value that is no object throws
  // before the parser starts.
  IfThere(object, name, [&](const Json& value) {
    P trial = policy;
    (trial.*parse)(value.is_null() ? value : ObjectOf(value));
    policy = std::move(trial);
  });
}

// Lays an entry over the policy: what the entry doesn't mention stays as earlier entries left it.
// The conditions come last, so the copy on which they are tried already holds this entry's numbers
// and texts.
void ReadPolicy(P& policy, const Json& object) {
  Read(policy, object, PolicyNumbers);
  Read(policy, object, PolicyTexts);
  // No field is assigned here, unlike with the rows of PolicyTexts: the parser gets the text
  // directly.
  IfThere(object, "step_show_native", [&](const Json& value) { policy.parSerStepNative(TextOf(value)); });
  // One parser serves both interval texts, and its flag tells them apart: false for
  // clIntervalnumover, true for fullIntervalnumover. The inner assignment stores the text before
  // it is parsed.
  IfThere(object, "interval_showcl", [&](const Json& value) {
    policy.parserIntervalnumoverShow(policy.clIntervalnumover = TextOf(value), false);
  });
  IfThere(object, "interval_showfull", [&](const Json& value) {
    policy.parserIntervalnumoverShow(policy.fullIntervalnumover = TextOf(value), true);
  });
  ReadConditions(policy, object, "cf_day_active", &P::parserDayActive);
  ReadConditions(policy, object, "special_con", &P::parSerSpecial);
}

// Without an attribution object the answer is no, so whatever is tied to a source stays off until
// the source can be checked.
bool CameFrom(std::string_view sourceCode) {
  const auto attribution = AppsFlyerHelperScript::Instance();
  return attribution && attribution->checkSameSource(sourceCode);
}

// These members are read after the entry's orders, which were therefore read under the IronSource logic as it stood
// before.
void ReadManagersMembers(AdsHelper& ads, const Json& object) {
  // The value is stored under a name without the final "n" of the remote key. Whoever looks for
  // the stored setting must use the shorter name.
  IfThere(object, "cf_open_newlogicn",
          [&](const Json& value) { PrefsBase::setInt("cf_open_newlogic", ads.isNewlogFirtOpen = NumberOf(value)); });
  // The remote value counts only for players from the source "ir". For others a 2, for example,
  // becomes 0, in the manager and in the stored copy alike, so an earlier value doesn't survive.
  IfThere(object, "cf_logic_iron", [&](const Json& value) {
    ads.statusLogicIron() = CameFrom("ir") ? NumberOf(value) : 0;
    PrefsBase::setInt("mem_cf_login_iron", ads.statusLogicIron());
  });
}

void ReadRevenueMembers(const Json& object) {
  for (const char* name : {"is_log_admob_va2af", "is_log_admob_va2af_me"}) {
    IfThere(object, name, [name](const Json& value) { PrefsBase::setInt(name, NumberOf(value)); });
  }
  // A divisor below 1 is refused before it is stored, so the last usable one stays in force.
  IfThere(object, "ad_va_divide", [](const Json& value) {
    if (NumberOf(value) < 1) throw std::invalid_argument("it is no divisor");
    PrefsBase::setInt("ad_va_divide", NumberOf(value));
  });
}

// ---- Whose entry it is

// An item is a prefix, a second part or "any", and the short code of a source. The prefix "cany" fits all campaigns.
bool FitsCampaign(const std::string& item, const std::string& campaign) {
  // For "us_any_ir" the prefix is "us" and the source "ir"; for "us_t1" the prefix is "us_t1" and
  // no source is asked for. The wildcard needs "any" before a source, as in "cany_any_ir", since
  // "cany_ir" would give the prefix "cany_ir".
  const auto parts = engine::fieldsOf(engine::lowerCase(item), '_');
  const std::string prefix = parts.size() > 1 && parts[1] != "any" ? parts[0] + "_" + parts[1] : parts[0];
  // The underscore that is added makes the prefix end at a whole part: "us_t1" fits "us_t1_x" but
  // not "us_t10_x". The source is compared only if the item has a third part.
  return (campaign.starts_with(prefix + "_") || prefix == "cany") && (parts.size() < 3 || CameFrom(parts[2]));
}

// The policy remembers the country by which it was chosen. An unknown country is a part of every key.
bool IsForThisCountry(P& policy, const std::string& key) {
  // The test looks for the country anywhere in the key, so "vn,th" serves both "vn" and "th". The
  // default entry returns before countrycode is touched, so the policy goes on naming the country
  // that was matched last.
  const std::string& country = GameHelper::Instance().countryCode;
  if (key == "default") return true;
  if (!engine::contains(key, country)) return false;
  policy.countrycode = country;
  return true;
}

bool IsForThisRegion(P& policy, const std::string& key) {
  const std::string& country = GameHelper::Instance().countryCode;
  const bool isDefault = key == "default";
  // An unknown country is turned away here, before IsForThisCountry, which would accept every key
  // for it and also overwrite the policy's countrycode with an empty text. Only "default" gets
  // through.
  if ((country.empty() && !isDefault) || !IsForThisCountry(policy, key)) return false;
  SdkUtil::logd(isDefault
                    ? "fir parserConfig ads curr cf country1=" + key
                    : format("fir parserConfig ads curr cf country2={0} GameHelper_countryCode={1}", key, country));
  return true;
}

// The key is a list with commas, and its first fitting item decides. On a match the policy notes
// the campaign; without a known campaign nothing can fit.
bool IsForThisCampaign(P& policy, const std::string& key) {
  const auto sdk = SDKManager::Instance();
  if (!sdk || sdk->mediaCampain.empty()) return false;
  for (const std::string& item : engine::itemsOf(key, ',')) {
    if (!FitsCampaign(item, sdk->mediaCampain)) continue;
    policy.mediaCampain = sdk->mediaCampain;
    SdkUtil::logd(format("fir parserConfig ads curr cf country3={0} campar={1}", key, item));
    return true;
  }
  return false;
}

// ---- The second ad

constexpr Number SecondAdNumbers[]{
    {"full2LevelStartn", &P::full2LevelStart},
    {"full2StartTime", &P::full2Starttime},
    {"full2SessionTime", &P::full2Sessiontime},
    {"full2CountFull", &P::full2CountFull},
    {"full2Deltatime", &P::full2Deltatime, InMilliseconds},
    {"full2TypeShow", &P::full2TypeShow},
    {"full2FlagVn", &P::full2Flag4VN},
    {"full2Numover", &P::full2Numover},
};
constexpr Text SecondAdTexts[]{{"full2Step", &P::full2StepShow, &P::parSerStepFull2}};

// Each text goes to the preferences first and then to the networks that are there, so it is kept
// even if no network object can take it. The first rule goes to two networks, the others to one
// each.
void ReadClickRules(const AdsHelper& ads, const Json& object) {
  const auto admob = ads.adsAdmobMy.as<AdsAdmobMy>();
  IfThere(object, "cf_ntfull_click", [&](const Json& value) {
    PrefsBase::setString("mem_cf_ntfull_lic", TextOf(value));
    if (admob) admob->setCfNtFull(TextOf(value));
    if (const auto max = ads.adsApplovinMaxMy.as<AdsMaxMy>()) max->setCfNtFull(TextOf(value));
  });
  IfThere(object, "cf_ntfbfull_click", [&](const Json& value) {
    PrefsBase::setString("mem_cf_ntfbfull_lic", TextOf(value));
    if (const auto meta = ads.adsFb.as<AdsAFbMy>()) meta->setCfNtFull(TextOf(value));
  });
  IfThere(object, "cf_nt_dayclick", [&](const Json& value) {
    PrefsBase::setString("mem_cf_nt_dayflic", TextOf(value));
    if (admob) admob->setCfNtdayClick(TextOf(value));
  });
}

// ---- Ad units

void SetDefaultId(AdsBase& network, const std::string& name, const std::string& id) {
  // The kind is looked for inside the name, so the order of the tests matters. A name without a
  // known kind is passed over silently.
  const auto isFor = [&name](std::string_view kind) { return engine::contains(name, kind); };
  if (isFor("cf_banner")) return network.setBannerId(id);
  if (isFor("cf_open")) return PrefsBase::setString(format("mem_df{0}_open_id", network.adsType), id);
  // Has to stand before the test for "cf_full", which the same name also contains. Otherwise
  // AdMob's image id would replace its id for full ads.
  if (isFor("cf_full_img") && network.adsType == AdNetwork::Admob)
    return PrefsBase::setString("mem_df_full_img_id", id);
  if (isFor("cf_full")) return network.setFullId(id);
  if (isFor("cf_gift")) return network.setGiftId(id);
}

// Names are compared whole here, so "cf_native" and "cf_native_bn" can't be confused and the order
// of the rows is free. No row has a parser, because ReadPlacements uses only the field.
constexpr Text PlacementKinds[]{
    {"cf_openad", &P::adCfPlacementOpen},
    {"cf_banner", &P::adCfPlacementBanner},
    {"cf_native_bn", &P::adCfPlacementBnNt},
    {"cf_native_cl", &P::adCfPlacementNattiveCl},
    {"cf_banner_collapse", &P::adCfPlacementCollapse},
    {"cf_banner_rect", &P::adCfPlacementRect},
    {"cf_rect_native", &P::adCfPlacementRectNt},
    {"cf_native", &P::adCfPlacementNative},
    {"cf_nativefull", &P::adCfPlacementNtFull},
    {"cf_nativeicfull", &P::adCfPlacementNtIcFull},
    {"cf_full", &P::adCfPlacementFull},
    {"cf_fullRwInter", &P::adCfPlacementFullRwInter},
    {"cf_fullRwRw", &P::adCfPlacementFullRwRw},
    {"cf_gift", &P::adCfPlacementGift},
};

// { "full_default;full_win": { "idx_high_priority": 1, "list": "a1;a2" } } becomes "full_default;full_win,1,a1;a2".
struct Placements {
  // The joined text covers all entries. lastList holds only the list of the last one, for the
  // kinds that keep a single list of ids.
  std::string text, lastList;

  // Entries are joined by "#", and a missing priority becomes -1, whereas null becomes 0. So "a"
  // with the list "x" and "b" with priority 2 and the list "y;z" give "a,-1,x#b,2,y;z", and
  // lastList is "y;z".
  explicit Placements(const Json& object) {
    for (const auto& [names, entry] : ObjectOf(object).items()) {
      lastList = engine::valueAt<std::string>(entry, "list");
      const int lastHigh = NumberOf(entry.value("idx_high_priority", Json(-1)));
      text += format("{0}{1},{2},{3}", text.empty() ? "" : "#", names, lastHigh, lastList);
    }
  }
};

constexpr Text MyTargetSlots[]{{"cf_banner", &P::mytargetStepFloorECPMBanner},
                               {"cf_full", &P::mytargetStepFloorECPMFull},
                               {"cf_gift", &P::mytargetStepFloorECPMGift}};
constexpr Text YandexSlots[]{{"cf_banner", &P::yandexStepFloorECPMBanner},
                             {"cf_full", &P::yandexStepFloorECPMFull},
                             {"cf_gift", &P::yandexStepFloorECPMGift}};

// ---- The keys

// Each key is an object of entries. They all go into the live policy, a later one over an earlier one.
class PolicyPass {
 public:
  // live is the manager's own currConfig and no copy, so every field that is read takes effect
  // there at once, even if a later member fails.
  explicit PolicyPass(AdsHelper& ads) : ads(ads), live(ads.currConfig) {}

  // Whether anything has changed.
  bool Run() {
    // The readers capture this pass and set its flag, so they have to run before ApplyAll returns.
    RemoteKey::ApplyAll({
        Key("ads_region_android", &PolicyPass::ReadRegion),
        Key("ads_region2_android", &PolicyPass::ReadSecondAd),
        Key("admob_defaultid_android", &PolicyPass::ReadDefaultIds),
        Key("cf_ids_placement", &PolicyPass::ReadPlacements),
        Key("mytarget_ad_placement", &PolicyPass::ReadMyTarget),
        Key("yandex_ad_placement", &PolicyPass::ReadYandex),
    });
    return changed;
  }

 private:
  // Wraps a member function as the reader of one remote key: the text is parsed as an object, and
  // the function is called with the name and value of each entry.
  RemoteKey Key(std::string_view name, void (PolicyPass::*read)(const std::string&, const Json&)) {
    return {name,
            [=, this](const std::string& text) { ForEach(RemoteKey::Object(text), std::bind_front(read, this)); }};
  }

  // Until the attribution service has said from which campaign the player came, every entry may still turn out to be
  // his, and waits with the ad manager.
  void ReadRegion(const std::string& key, const Json& entry) {
    // Once the attributed campaign has found its entry, the remaining ones are skipped, "default"
    // among them if it comes later.
    if (hasCampaignsEntry) return;
    const Json& members = ObjectOf(entry);
    const bool isAttributed = AppsFlyerHelperScript::Instance() && AppsFlyerHelperScript::Instance()->isGetData;
    // Both questions are asked before either answer is used. Joined directly by ||, a fitting
    // region would keep the campaign from being noted in the policy.
    const bool byRegion = IsForThisRegion(live, key), byCampaign = IsForThisCampaign(live, key);
    if (byRegion || byCampaign) {
      ReadPolicy(live, members);
      ReadManagersMembers(ads, members);
      if (key == "default") ReadRevenueMembers(members);
      changed = true;
      // Before attribution this stays false even if the campaign fits, so the later entries are
      // still read and parked.
      hasCampaignsEntry = byCampaign && isAttributed;
      // The pointer shares no ownership and shows currConfig itself. What later entries change
      // there is therefore seen through this parked entry too, and it is valid only as long as the
      // manager's policy is.
      if (!isAttributed) Park(key, std::shared_ptr<P>(std::shared_ptr<void>(), &live));  // which doesn't own it
    } else if (!isAttributed) {
      // The copy starts from the live policy as it is now, so a parked entry also holds what the
      // fitting entries before it have set. Its members for the manager and for revenue are not
      // read here.
      const auto copy = std::make_shared<P>();
      copy->coppyFromOther(&live);
      SdkUtil::logd(format("fir parserConfig ads curr cf country4={0} obads=null", key));
      ReadPolicy(*copy, members);
      Park(key, copy);
    }
  }

  // A default that comes while nothing waits isn't parked. Under any other key a new policy
  // replaces the one that waited there.
  void Park(const std::string& key, std::shared_ptr<P> policy) {
    auto& waiting = ads.dicRegionWait4Campain;
    if (key != "default" || !waiting.empty()) waiting[key] = std::move(policy);
  }

  // Goes by country alone, without campaigns or waiting. It also uses the looser test, so with an
  // unknown country every entry is read, each over the one before.
  void ReadSecondAd(const std::string& key, const Json& entry) {
    if (!IsForThisCountry(live, key)) return;
    SdkUtil::logd("fir parserfull2 country=" + key);
    // ObjectOf throws here if the entry is no object, so the lines below can use it unchecked, and
    // changed isn't set for such an entry.
    Read(live, ObjectOf(entry), SecondAdNumbers);
    Read(live, entry, SecondAdTexts);
    ReadClickRules(ads, entry);
    changed = true;
  }

  void ReadDefaultIds(const std::string& name, const Json& ids) {
    const std::pair<std::string_view, engine::Ref<AdsBase>> networks[]{
        {"admob", ads.adsAdmobMy}, {"applovin", ads.adsApplovinMax}, {"iron", ads.adsIron}};
    for (const auto& network : networks) {
      if (network.first != name) continue;
      // The inner ForEach confines a bad id to itself: the other ids of the same network are still
      // set.
      ForEach(ids, [&](const std::string& kind, const Json& id) { SetDefaultId(*network.second, kind, TextOf(id)); });
      changed = true;
    }
  }

  void ReadPlacements(const std::string& kind, const Json& object) {
    // The object is read whole before the kind is looked up, so a broken entry throws before any
    // field or preference is touched.
    const Placements placements(object);
    const Text* const known = std::ranges::find(PlacementKinds, kind, &Text::name);
    if (known != std::end(PlacementKinds)) {
      live.*known->field = placements.text;
    } else if (kind == "cf_full_img") {
      // The two receivers get different texts: the preference keeps the bare list of the last
      // entry, while initIdLow gets the joined text with names and priorities.
      PrefsBase::setString("mem_ad_placement_low", placements.lastList);
      if (const auto low = ads.adsAdmobMyLower.as<AdsAdmobMyLow>()) low->initIdLow(placements.text);
    } else if (kind == "cf_immersive") {
      PrefsBase::setString("mem_list_ids_low", placements.lastList);
      if (const auto billboards = GoogleHelper::Instance()) billboards->initListIds(placements.lastList);
    } else {
      // An unknown kind must not reach the line that sets changed, or the manager would be
      // configured anew for nothing.
      return;
    }
    changed = true;
  }

  void ReadMyTarget(const std::string& key, const Json& entry) { ReadSlots("mytarget", MyTargetSlots, key, entry); }
  void ReadYandex(const std::string& key, const Json& entry) { ReadSlots("yandex", YandexSlots, key, entry); }

  // Shared by both networks, which differ only in their table of fields and the name in the log.
  // As with the second ad, the country alone decides.
  void ReadSlots(std::string_view network, std::span<const Text> slots, const std::string& key, const Json& entry) {
    if (!IsForThisCountry(live, key)) return;
    SdkUtil::logd(format("fir parserConfig {0} ecpm floor country={1}", network, key));
    Read(live, ObjectOf(entry), slots);
    changed = true;
  }

  AdsHelper& ads;
  P& live;
  bool changed = false;
  bool hasCampaignsEntry = false;  // the player's own campaign has had its say, and no later entry counts
};

void SetSourceCodes(const std::string& text) {
  AppsFlyerHelperScript::Instance()->mapNewMediaSource(text);
}

// The records of events say in which groups of experiments the player is, also before the next run has fetched.
void KeepExperiments() {
  const auto records = LogEventManager::Instance();
  if (!records) return;
  records->SetABTestKey(FIRhelper::FirConfigGet("cf_log_ab_test_key", ""));
  for (const std::string& key : records->ABTestKeys) RemoteKey::ApplyAll({RemoteKey::Text(key)});
}

}

void FIRhelper::parserAdPolicy() {
  const auto ads = AdsHelper::Instance();
  // The source codes are set before the pass, because its checks by CameFrom put their questions
  // to the same attribution object.
  RemoteKey::ApplyAll({{"map_media_source", SetSourceCodes}});
  const bool changed = ads && PolicyPass(*ads).Run();
  KeepExperiments();
  // changed can be true only if ads was there, so the pointer needs no second check. The manager
  // is configured once, after all keys, and a failure in it doesn't keep parserConfig from going
  // on to the other keys.
  if (changed) RemoteKey::Try("the ad policy", [&] { ads->configWithRegion(true); });
}
