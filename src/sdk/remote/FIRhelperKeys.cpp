// The remote keys of the app's own services. A JSON text is read whole before anything of it is stored.
#include <nlohmann/json.hpp>

#include "engine/Files.h"
#include "engine/Json.h"
#include "platform/Device.h"
#include "sdk/ads/admob/AdsAdmobMy.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/networks/InGameAds.h"
#include "sdk/ads/networks/OtherNetworks.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/app/GameHelper.h"
#include "sdk/app/GameHelperAndroid.h"
#include "sdk/app/PrefsBase.h"
#include "sdk/app/SDKManager.h"
#include "sdk/app/SdkUtil.h"
#include "sdk/promotion/DownLoadUtil.h"
#include "sdk/prompts/SplashLoadingCtr.h"
#include "sdk/remote/RemoteKey.h"

using engine::Json;
using engine::valueAt;

namespace {

// Nothing stored counts as 2, so the first remote value is accepted. Once a 0 is stored, this
// function changes it no more: a later "3" is ignored.
void SetTrackingLevel(const std::string& text) {
  constexpr char Key[] = "lv_show_request_idfa";
  const bool isStillToAsk = PrefsBase::getInt(Key, 2) >= 1;
  if (isStillToAsk) PrefsBase::setInt(Key, RemoteKey::Whole(text));
}

void SetSplashTime(const std::string& text) {
  constexpr int Longest = 600;  // seconds
  const int seconds = RemoteKey::Whole(text);
  // Thrown before the splash screen or the preferences are touched, so with 601 the earlier time
  // stays in both.
  if (seconds > Longest) throw std::invalid_argument("the game would seem to hang");
  if (const auto sdk = SDKManager::Instance()) sdk->updateTimeSplash(static_cast<float>(seconds));
  PrefsBase::setInt("time_splash_scr", seconds);
}

// A share, which comes in percent and is stored as a fraction.
RemoteKey Share(std::string_view name, double most) {
  // The limit applies to the fraction, after the division. With most at 1, "150" becomes 1.5 and
  // is cut to 1; with most at 100 it stays 1.5. Negative shares become 0.
  return {name, [name, most](const std::string& text) {
            PrefsBase::setFloat(name, static_cast<float>(std::clamp(RemoteKey::Fraction(text) / 100, 0.0, most)));
          }};
}

// A text that holds no rules would hide the built-in ones at every later start, so it isn't stored.
void SetPlacementRules(const std::string& text) {
  // Called only for its exception: a text that is no JSON object ends the function before the
  // stored rules are replaced.
  RemoteKey::Object(text);
  PrefsBase::setString("cf_ads_placement", text);
  if (const auto ads = AdsHelper::Instance()) ads->parserConfigAdsPlacement(text);
}

// Makes a setter for one int of the ad manager. The manager is looked up when a value arrives, not
// when the table of keys is built, and without one the value is dropped here.
std::function<void(int)> ToAds(int AdsHelper::* field) {
  return [field](int value) {
    if (const auto ads = AdsHelper::Instance()) (*ads).*field = value;
  };
}

// Null if there is no ad manager or if its AdMob slot holds no AdsAdmobMy, so callers have to
// check.
engine::Ref<AdsAdmobMy> Admob() {
  return AdsHelper::Instance() ? AdsHelper::Instance()->adsAdmobMy.as<AdsAdmobMy>() : nullptr;
}

// Value is taken from the setter's own parameter, so one template serves the setters for numbers
// and those for texts.
template <class Value>
std::function<void(Value)> ToAdmob(void (AdsAdmobMy::*set)(Value)) {
  return [set](Value value) {
    if (const auto admob = Admob()) ((*admob).*set)(value);
  };
}

void SetDelayOfLaterIds(int seconds) {
  if (const auto admob = Admob()) admob->timeDeltaLoad = seconds;
}

void SetAudioAdCount(int count) {
  if (const auto audio = AdAudioHelper::Instance()) audio->CfCountShowAudioMob = count;
}

// Whole minutes, the unit of both "update_memtime_show" and the pause in checkUpdate. The three
// have to change together.
int MinutesNow() {
  return static_cast<int>(GameHelper::CurrentTimeMilisReal() / engine::Millis::Minute);
}

// The offset from UTC is added first, so that the day changes at local midnight. The first call
// stores today as the day of installation and returns 0.
int DaysSinceInstall() {
  const int today = SdkUtil::dayNumber(SdkUtil::CurrentTimeMilis() + engine::Device::current().fromUtc());
  if (PrefsBase::getInt("update_day_install", -1) < 0) PrefsBase::setInt("update_day_install", today);
  return today - PrefsBase::getInt("update_day_install", today);
}

}

void FIRhelper::parserCfGame() {
  const auto Int = [](std::string_view name, std::string_view key = {}) { return RemoteKey::Int(name, key); };
  const auto Text = [](std::string_view name, std::string_view key = {}) { return RemoteKey::Text(name, key); };
  // A row with a function of its own gets the raw text and does its own checking, as SetSplashTime
  // does. Then adds a step that receives the value already read, which is how running objects
  // learn of it at once.
  RemoteKey::ApplyAll({
      {"level_show_request_IDFA_iOS", SetTrackingLevel},
      Int("cf_lv_ktro"),
      {"cf_ads_placement", SetPlacementRules},
      Int("cf_ver_os_show_idfa"),
      Int("cf_ver_game_show_idfa"),
      Text("LvShowRate", "mem_lv_showrate"),
      Int("cf_count_open_checkcon"),
      Int("cf_lv_checkcon"),
      Int("cf_trathai_xadu").Then([](int value) { SdkUtil::logd(engine::format("fir cf_trathai_xadu={0}", value)); }),
      Int("cf_adcanvas_CMP"),
      Int("cf_adcanvas_enable"),
      Int("cf_adcanvas_alshow"),
      Int("cf_adcanvas_click"),
      Int("cf_adaudio_enable"),
      Int("cf_adaudio_CMP"),
      Int("cf_adaudio_deltatime"),
      Int("cf_adaudio_cofull"),
      Int("cf_flag_mylog", "mem_flag_log"),
      Text("cf_url_mylog", "mem_url_log"),
      Int("is_unload_when_lowmem"),
      Int("cf_per_post_adva", "mem_va_of_ad_postfir"),
      {"time_splash_scr", SetSplashTime},
      Int("cf_show_first_open"),
      Int("cf_count_show_aodiomob").Then(SetAudioAdCount),
      Int("cf_time_close_ntfull"),
      Int("cf_time_close_ntfull2"),
      Int("cf_show_langage"),
      Int("cf_per_post_iap"),
      Int("cf_use_native_cl").Then(ToAds(&AdsHelper::useNativeCollapse)),
      Int("cf_bnnt_refresh"),
      Int("cf_ntcl_closeclick", "cf_ntcl_clos_w_click").Then(ToAds(&AdsHelper::isNtclCloseWhenClick)),
      Int("cf_ss_show2_first"),
      Text("cf_ntfull_fb_excluse").Then(ToAdmob(&AdsAdmobMy::setCfNtFullFbExcluse)),  // which tells Meta too
      Text("cf_ntcl_fb_excluse").Then(ToAdmob(&AdsAdmobMy::setCfNtClFbExcluse)),
      Int("cf_bnnt_showmedia").Then(ToAdmob(&AdsAdmobMy::setTypeBnnt)),
      Int("cf_check_ad_err").Then([](int value) { GameHelperAndroid::cfCheckAdErr(value == 1); }),
      Int("flag_log_4check_err"),
      Int("cf_threshold_troas").Then(SetDailyThreshold),
      Text("cf_threshold_troasgr").Then(parThresholdTroas),
      Text("cf_threshold_top").Then(parThresholdTop),
      {"cf_splash_vn", [](const std::string& text) { SplashLoadingCtr::SetCFShowSplashVN(RemoteKey::Whole(text)); }},
      Share("cf_post_ad_ntsplash", 100),
      Share("cf_post_ad_ntfull2", 1),
      Text("cf_ntcl_flic", "mem_cf_ntcl_flic").Then(ToAdmob(&AdsAdmobMy::setCfNtCl)),
      Text("cf_admob_targeting").Then(ToAdmob(&AdsAdmobMy::targetTing)),
      Int("cf_fb_per_post_ads", "fb_mem_per_post").Then([](int percent) {
        // Kept as a percentage, so 40 stays 40.0, unlike the values of Share, which are divided by
        // 100.
        AdsAFbMy::FbPerPost = static_cast<float>(percent);
      }),
      Int("cf_logic_skip").Then(ToAds(&AdsHelper::isApplyLogicSkip)),
      Int("cf_deltatime_nextloadid", "cf_deltime_load_admob2id").Then(SetDelayOfLaterIds),
  });
}

// "version" is the new one, which the prompt announces: whoever has it already is not asked again.
void FIRhelper::parserUpdateGame(const std::string& text) {
  // Everything is read into locals before the first preference is written. A member of the wrong
  // type throws here and leaves the former announcement complete.
  const Json json = RemoteKey::Object(text);
  const int status = valueAt<int>(json, "status"), version = valueAt<int>(json, "version");
  const int day = json.contains("day") ? valueAt<int>(json, "day") : 0;
  const std::string gameid = json.value("gameid", AppId()), link = json.value("link", ""),
                    title = json.value("title", ""), des = json.value("des", "");
  PrefsBase::setInt("update_ver", version);
  PrefsBase::setInt("update_status", status);
  PrefsBase::setInt("update_day_cf", day);
  PrefsBase::setString("update_gameid", gameid);
  PrefsBase::setString("update_link", link);
  PrefsBase::setString("update_title", title);
  PrefsBase::setString("update_des", des);
  // checkUpdate takes its data from the preferences alone, so it must come after all of them are
  // written. For the same reason it also works without a fetch.
  checkUpdate();
}

void FIRhelper::checkUpdate() {
  constexpr int NoPrompt = 0, NowAndThen = 1;  // any other status asks at every check
  constexpr int Pause = 1800;                  // minutes
  constexpr std::size_t ShortestId = 4, ShortestLink = 11;
  // With nothing stored, the version falls back to the running one and the status to NoPrompt, and
  // either is enough to end the check below.
  const int version = PrefsBase::getInt("update_ver", SDKManager::VersionCode);
  const int status = PrefsBase::getInt("update_status", NoPrompt);
  // With "update_day_cf" at 3, the prompt is held back on the day of installation and the two days
  // after it.
  const bool isTooEarly = DaysSinceInstall() < PrefsBase::getInt("update_day_cf", 0);
  if (isTooEarly || version <= SDKManager::VersionCode || status == NoPrompt) return;

  // Both parts must hold: the last prompt was shown to this version or a newer one, and at most
  // 1800 minutes, or 30 hours, ago. After an update VersionCode is higher than the stored one, so
  // the pause no longer applies.
  const bool wasAskedLately = PrefsBase::getInt("update_ver_show", 0) >= SDKManager::VersionCode &&
                              MinutesNow() - PrefsBase::getInt("update_memtime_show", 0) <= Pause;
  if (status == NowAndThen && wasAskedLately) return;
  const std::string gameid = PrefsBase::getString("update_gameid", AppId());
  const std::string link = PrefsBase::getString("update_link", "");
  // One usable target is enough. The prompt is dropped only if the id and the link are both too
  // short.
  if (gameid.size() < ShortestId && link.size() < ShortestLink) return;

  SDKManager::Instance()->showUpdate(version, status, gameid, link, PrefsBase::getString("update_title", ""),
                                     PrefsBase::getString("update_des", ""));
  // NowAndThen is used up by one prompt: the status goes back to NoPrompt, and later checks stay
  // silent until parserUpdateGame stores a 1 again. Then the version and time noted here enforce
  // the pause. Other statuses are left as they are and ask again.
  if (status != NowAndThen) return;
  PrefsBase::setInt("update_status", NoPrompt);
  PrefsBase::setInt("update_ver_show", SDKManager::VersionCode);
  PrefsBase::setInt("update_memtime_show", MinutesNow());
}

void FIRhelper::parserMoregame(const std::string& text) {
  constexpr char KeyId[] = "my_more_game_id_mem";
  const Json json = RemoteKey::Object(text);
  const int id = valueAt<int>(json, "id"), known = PrefsBase::getInt(KeyId, 0);
  SdkUtil::logd(engine::format("fir parserMoregame idcf={0}, idmem={1}", id, known));
  // Only a higher id brings a new list. With 7 stored, a text with id 7 or less is ignored,
  // whatever else it has changed.
  if (id <= known) return;

  std::vector<MoreGameOb> games;
  // The list is built apart, so a broken game throws while the old list is still in place. Without
  // "games" the loop doesn't run, and the list in memory is replaced by an empty one.
  for (const Json& game : json.value("games", Json::array())) {
    games.push_back({.gameName = valueAt<std::string>(game, "name"),
                     .icon = valueAt<std::string>(game, "icon"),
                     .gameId = valueAt<std::string>(game, "gameId"),
                     .isStatic = valueAt<int>(game, "isStatic"),
                     .playAbleAds = valueAt<std::string>(game, "playAbleAds"),
                     .linkStore = valueAt<std::string>(game, "linkStore")});
  }
  if (json.contains("btMore")) PrefsBase::setString("my_more_game_btmore_mem", valueAt<std::string>(json, "btMore"));
  const auto sdk = SDKManager::Instance();
  sdk->listMoreGame = std::move(games);
  // Without "games" the emptied list is neither saved nor followed by downloads.
  if (json.contains("games")) {
    sdk->saveMoreGame();
    sdk->downMoreGame();
  }
  // The id is stored last. If a step above throws, the id still counts as new and the same text is
  // tried again next time.
  PrefsBase::setInt(KeyId, id);
}

// The stored link begins with three characters that say how far its download is.
void FIRhelper::getListSkuApp() {
  constexpr std::string_view Done = "105";
  constexpr std::size_t ShortestText = 10;
  const std::string stored = PrefsBase::getString("mem_link_inapp", "");
  // Nothing is done for a text too short to hold a link, or for one whose download is marked as
  // finished.
  if (stored.size() < ShortestText || stored.starts_with(Done)) return;
  const std::string address = stored.substr(Done.size());
  // Holds its own copy of the finished text, so it doesn't depend on this function's locals. Only
  // state 1 replaces the three leading characters by "105"; after any other state the stored link
  // is unchanged, and the next call downloads again.
  const auto remember = [done = std::string(Done) + address](int state) {
    if (state == 1) PrefsBase::setString("mem_link_inapp", done);
  };
  DownLoadUtil::downloadText(address, engine::Files::folder() / "files/cf_ina_ga.txt", remember);
}
