// Every remote key, and every member of those that rewrite the ad policy, with the place where it acts.
#include <nlohmann/json.hpp>

#include "battle/levels/LevelManager.h"
#include "commander/CommanderManager.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/modes/GachaConfig.h"
#include "engine/Time.h"
#include "framework/audio/AudioManager.h"
#include "platform/local/LocalDevice.h"
#include "platform/Utilities.h"
#include "quests/events/EventCalendar.h"
#include "quests/events/EventManager.h"
#include "sdk/ads/admob/AdsAdmobMy.h"
#include "sdk/ads/AdsHelper.h"
#include "sdk/ads/networks/InGameAds.h"
#include "sdk/ads/networks/OtherNetworks.h"
#include "sdk/analytics/AppsFlyerHelperScript.h"
#include "sdk/analytics/LogEventManager.h"
#include "sdk/promotion/PromoGameOb.h"
#include "sdk/prompts/SplashLoadingCtr.h"
#include "sdk/ServicesTest.h"
#include "social/chat/ChatManager.h"
#include "support/WatchLog.h"

namespace {

using engine::Json;
using P = ObjectAdsCf;
using Holds = std::function<bool()>;
using Ids = std::vector<int>;

// Turns an expression into a check that is made later. It takes any number of arguments so that
// commas in the expression survive, and the inner brackets make a comma at the top level an
// operator: the left side is carried out, the right side is the answer. The capture is by
// reference and the rows outlive the function that builds them, so the expression must not use
// that function's local variables; members of the fixture are fine.
#define HOLDS(...) Holds([&] { return bool((__VA_ARGS__)); })

// One remote key with a value that differs from the normal state, and a check that tells whether
// the value has taken effect. The check must fail without the key, hold once it has arrived, and
// after a failed fetch hold exactly when isStored says so.
struct Row {
  std::string key;  // "ads_region_android/default/bnReload" is a member inside a key
  Json value;
  Holds holds;
  bool isStored = true;  // else it counts for this run only
};

// Looked up at every call and not kept, because the same rows are asked again after the game has
// been started anew.
AdsHelper& ads() {
  return *AdsHelper::Instance();
}
P& policy() {
  return ads().currConfig;
}

// Compares as int, so it serves switches and numbers alike. The setting is held by reference and
// must live as long as the program, as the static ones given here do.
template <class T>
Row game(const char* key, int value, const Setting<T>& setting) {
  return {key, value, [&setting, value] { return static_cast<int>(setting()) == value; }};
}
// Looks for the value in the preferences, as text or as a whole number depending on its JSON type.
// The defaults "" and -1 stand for a missing entry, so neither can serve as the value. A member
// inside a key needs storeKey, since otherwise the whole path would be looked up.
Row stored(const std::string& key, Json value, std::string storeKey = "") {
  return {key, value, [value, at = storeKey.empty() ? key : storeKey] {
            return value.is_string() ? value == PrefsBase::getString(at, "") : value == PrefsBase::getInt(at, -1);
          }};
}
// The measured value is not that of the first look, which is the one without the key.
Row changes(const std::string& key, Json value, std::function<int()> measure) {
  return {key, value, [measure, first = std::optional<int>()]() mutable {
            // The first call only remembers and answers false. A copy of the row made before that
            // call has a memory of its own, so both looks must go to the same row.
            if (!first) first = measure();
            return measure() != first;
          }};
}
// Reads a number from the ad policy. The factor covers settings given in seconds but held in
// milliseconds: a fullImgDeltatime of 112 with a factor of 1000 must arrive as 112000.
Row number(const std::string& key, int value, int P::* field, int factor = 1) {
  return {key, value, [=] { return policy().*field == value * factor; }};
}
// Holds when any placement of this kind in the given network has the id in its list. The network
// is named by a pointer to member, so it is fetched from the helper of the running game at the
// moment of the check.
Row slots(const std::string& key, const std::string& id, engine::Ref<AdsBase> AdsHelper::* network, AdKind kind) {
  return {key, id, [=] {
            const auto& placements = (ads().*network)->dicPL(kind);
            return std::ranges::any_of(placements, [&](const auto& each) { return each.second->adECPM.isContain(id); });
          }};
}
// The id is made from the member's name, cf_gift giving local/cf_gift, so a list that lands under
// another kind of ad is noticed.
Row units(const std::string& member, AdKind kind) {
  return slots("cf_ids_placement/" + member + "/mine/list", "local/" + member, &AdsHelper::adsAdmobMy, kind);
}

class RemoteKeysTest : public ServicesTest {
 protected:
  RemoteKeysTest() {
    // Some rows act only for a certain player: the country picks the parts named "at,de" and "de",
    // and the media source is the one that map_media_source has to match.
    PrefsBase::setString("mem_af_media_source", "ironsource_int");
    PrefsBase::setString("mem_countryCode", "de");
    PrefsBase::setInt("mem_gl_count_play", 5);  // the first visit has a splash of its own length
  }

  // The plugin has been called with these values.
  Row plugin(const std::string& key, Json value, std::string call) {
    // Only the end of a call is compared, so a row can give the arguments without the method. The
    // space at their start matters: without it a call ending in 121 22 23 would pass for 21 22 23.
    return {key, value, [this, call] {
              return std::ranges::any_of(pluginCalls, [&](const std::string& made) { return made.ends_with(call); });
            }};
  }
  // An ad that pays so much leaves an event that begins so.
  bool pays(double dollars, std::string_view event, const char* country = nullptr) {
    if (country) FIRhelper::checkGroupTier(country);
    // Earlier payments would bring a sum closer to its threshold, so both sums begin at nothing
    // each time. The first newEvents() then clears away what was logged before, and the second
    // returns only what this payment caused.
    for (const char* sum : {"mem_paid_iron_ltv", "mem_tcpa_ltv_top"}) PrefsBase::setFloat(sum, 0);
    newEvents();
    FIRhelper::logEventAdsPaidIron("here", "banner", "owls", "unit", dollars, "");
    // Just the beginning is compared, so "Daily_Ads_Revenue" also finds "Daily_Ads_Revenue_2".
    return std::ranges::any_of(newEvents(), [&](const std::string& logged) { return logged.starts_with(event); });
  }

  bool hasTournament() {
    // The callback is of no interest; the answer is read from TournamentInfo once the game has run
    // for a moment. A start time above 0 means that a tournament came in.
    CommanderManager::Instance()->GetTournamentInfo([](auto) {});
    run(0.1f);
    return CommanderManager::Instance()->TournamentInfo().startTime > 0;
  }
  // They read their settings when they are made.
  static const AdCanvasHelper& billboards() { return engine::World::create("Billboards").add<AdCanvasHelper>(); }
  static const AdAudioHelper& audioAds() { return engine::World::create("AudioAds").add<AdAudioHelper>(); }

  // The keys of the game itself. Many values are numbers used for no other key nearby, 61 to 69
  // here, 70 to 90 in serviceKeys and from 101 on in policyKeys, so a value that ends up in the
  // wrong setting makes its row fail.
  std::vector<Row> gameKeys() {
    // Several values are changed on their way. The two move rates are percentages, 200 becoming 2
    // and 300 becoming 3. Of the three versions in cf_ver_chat the guild's chat uses the second,
    // hence Chat_Guild/b/4. A rank of 99 lies beyond the last one and so closes the guild. A
    // sound_enable of 2 silences the music without leaving an entry under that name, and two drop
    // rates are stored under a spelling that differs from the key's.
    return {
        game("cf_use_time_online", 0, ConfigStats::cfUseTimeOnline),
        game("limit_back", 1, ConfigStats::limitBack),
        {"cf_state_request_local_event", 1,
         HOLDS(std::ranges::any_of(EventManager::Instance()->listEvent, EventCalendar::IsLocal))},
        game("cf_time_request_event", 61, ConfigStats::cfTimeRequestEvent),
        {"sound_enable", 2, HOLDS(!AudioManager::musicEnable() && !PrefsBase::HasKey("sound_enable"))},
        game("cf_rate_drop_ticket_dungeon", 62, ConfigStats::RateDropTicketDungeon),
        stored("cf_rate_drop_ticket_secret_treasure", 63, "cf_rate_drop_ticket_secrettreasure"),
        stored("cf_increase_rate_drop_red_crystal", 64, "cf_increase_rate_drop_redcystal"),
        game("cf_db_level", 7, ConfigStats::cfDB_Level),
        {"cf_data_promo", "[]", HOLDS(ConfigStats::promoData() == "[]")},
        game("cf_noti_gamemode", 0, ConfigStats::NotiGameMode),
        {"cf_state_request_pvp", 0, HOLDS(!hasTournament())},
        {"cf_ver_guild", "5", HOLDS(ConfigStats::cfVerGuild() == "5")},  // once the server has sent the rights
        {"cf_military_rank_guild", 99,                                   // closed
         HOLDS(ConfigStats::cfRpMilitaryRankUnlockGuild() > engine::allOf<EMilitaryRank>().back())},
        {"cf_military_rank_pvp", 1, HOLDS(shows("Tournament/Open"))},
        {"cf_enable_chat", 0, HOLDS(!shows("Small/Chat"))},
        game("cf_chat_amount", 65, ChatManager::cfLimitChatAmount),
        {"cf_ver_chat", "a,b,c", HOLDS(ChatManager::Instance()->getDatabaseGuildChatName(4) == "Chat_Guild/b/4")},
        {"cf_move_forward_rate", 200, HOLDS(ConfigStats::GetConfig().MoveForwardRate == 2)},
        {"cf_move_backward_rate", 300, HOLDS(ConfigStats::GetConfig().MoveBackwardRate == 3)},
        {"cf_price_unit", R"({"verapp": 21, "ver": "b", "data": []})",
         HOLDS(DataManager::Instance()->dataPriceUnitPlayer)},
        game("cf_tutorial", 2, ConfigStats::cfTutorial),
        changes("cf_rate_hp_atk", 66,
                [] { return ConfigStats::GetUnitStats({.type = {RES_type::Char_Enemy, 0}, .level = 1}).health; }),
        {"cf_show_banner", 0, HOLDS(!ConfigStats::GetConfig().CfShowBanner)},
        {"cf_level_show_ads_full", 67, HOLDS(ConfigStats::GetConfig().CfLevelShowAdsFull == 67)},
        {"cf_tank_card_per_gacha", "[9,8]", HOLDS(GachaConfig().FixedTankCardByRarityPerGacha() == Ids{9, 8})},
        game("cf_enable_tank3d", 1, ConfigStats::cfEnableTank3D),
        game("cf_timeout_level", 68, ConfigStats::cfTimeOutLevel),
        game("cf_timeout_limit", 69, ConfigStats::cfTimeOutLimit),
    };
  }

  // The keys of the services around the game: promotion, prompts, ads and analytics. Most checks
  // read a preference or a field, but those with pays() or logEvent4CheckErr cause an event first
  // and then look for it.
  std::vector<Row> serviceKeys() {
    const Json promoted{{"name", "Owls"}, {"pkg", "game.owls"}, {"appid", "1"},
                        {"icon", ""},     {"link", ""},         {"des", ""}};
    const Json more{{"name", "Larks"}, {"icon", "none"},  {"gameId", "game.larks"},
                    {"isStatic", 0},   {"linkStore", ""}, {"playAbleAds", ""}};
    // Percentages act on what is reported: at 50 an ad worth 0.2 is logged as 0.1, 250 becomes a
    // factor of 2.5, and a negative share counts as 0. A cf_threshold_troas of 9000 puts the limit
    // between 1.7 and 1.9. Two rows need each other: cf_log_ab_test_key names the experiment
    // "hats", and the key "hats" gives its group. The row of time_splash_scr also wants less than
    // two seconds on the clock when it is asked, so the rows before it may run the game only
    // briefly.
    return {
        {"cf_game_promo_android/games", Json::array({promoted}), HOLDS(FIRhelper::getGamePromo())},
        {"cf_game_update_android/status", 0, HOLDS(PrefsBase::HasKey("update_status"))},
        stored("cf_game_update_android/version", 25, "update_ver"),
        stored("cf_more_game_android/id", 6, "my_more_game_id_mem"),
        {"cf_more_game_android/games", Json::array({more}), HOLDS(SDKManager::Instance()->listMoreGame.size() == 1)},
        stored("level_show_request_IDFA_iOS", 70, "lv_show_request_idfa"),
        stored("cf_lv_ktro", 71),
        {"cf_ads_placement/full_mine/lv", 9,
         HOLDS(ads().getCfAdsPlacement("full_mine", -1) && ads().getCfAdsPlacement("full_mine", -1)->lvStart == 9)},
        stored("cf_ver_os_show_idfa", 72),
        stored("cf_ver_game_show_idfa", 73),
        {"LvShowRate", "7,9", HOLDS(SDKManager::Instance()->isShowRate(9))},
        stored("cf_count_open_checkcon", 74),
        stored("cf_lv_checkcon", 75),
        stored("cf_trathai_xadu", 76),
        stored("cf_adcanvas_CMP", 77),
        {"cf_adcanvas_enable", 1, HOLDS(billboards().isEnable)},
        {"cf_adcanvas_alshow", 1, HOLDS(billboards().isAlwaysShow)},
        {"cf_adcanvas_click", 1, HOLDS(billboards().isClickable)},
        {"cf_adaudio_enable", 1, HOLDS(audioAds().isEnable)},
        stored("cf_adaudio_CMP", 78),
        {"cf_adaudio_deltatime", 79, HOLDS(audioAds().deltaTime == 79)},
        {"cf_adaudio_cofull", 80, HOLDS(audioAds().countFull == 80)},
        stored("cf_flag_mylog", 0, "mem_flag_log"),
        stored("cf_url_mylog", "https://other.invalid", "mem_url_log"),
        stored("is_unload_when_lowmem", 81),
        {"cf_per_post_adva", 50, HOLDS(pays(0.2, "ad_impression ironSource banner owls unit 0.1 "))},
        {"time_splash_scr", 0, HOLDS(PrefsBase::getInt("time_splash_scr", 8) == 0 && engine::Time::real() < 2)},
        stored("cf_show_first_open", 82),
        {"cf_count_show_aodiomob", 83, HOLDS(AdAudioHelper::Instance()->CfCountShowAudioMob == 83)},
        stored("cf_time_close_ntfull", 84),
        stored("cf_time_close_ntfull2", 85),
        stored("cf_show_langage", 4),
        stored("cf_per_post_iap", 86),
        {"cf_use_native_cl", 0, HOLDS(ads().useNativeCollapse == 0)},
        stored("cf_bnnt_refresh", 87),
        {"cf_ntcl_closeclick", 1, HOLDS(ads().isNtclCloseWhenClick == 1)},
        stored("cf_ss_show2_first", 88),
        plugin("cf_ntfull_fb_excluse", "21;22;23", " 21 22 23"),
        plugin("cf_ntcl_fb_excluse", "31;32;33;34", " 31 32 33 34"),
        plugin("cf_bnnt_showmedia", 1, "setTypeBnnt True"),
        stored("cf_check_ad_err", 1),
        {"flag_log_4check_err", 101,
         HOLDS(FIRhelper::logEvent4CheckErr("why"), std::ranges::count(newEvents(), "why"))},
        {"cf_threshold_troas", 9000, HOLDS(!pays(1.7, "Daily_Ads_Revenue") && pays(1.9, "Daily_Ads_Revenue"))},
        {"cf_threshold_troasgr", "7,8,9", HOLDS(PrefsBase::getString("cf_threshold_troasgr", "") == "7,8,9")},
        {"cf_threshold_top", "1,2,3,4,5", HOLDS(pays(0.002, "AdLTV_OnDay_Top10Peercent"))},
        {"cf_splash_vn", 89, HOLDS(SplashLoadingCtr::CFShowSplashVN() == 89)},
        {"cf_post_ad_ntsplash", 250, HOLDS(FIRhelper::perPostAdsNtSplash() == 2.5f)},
        {"cf_post_ad_ntfull2", -5, HOLDS(FIRhelper::perPostAdsNtFull2() == 0)},
        plugin("cf_ntcl_flic", "41,42,43,44", " 41 42 43 44"),
        plugin("cf_admob_targeting", "1,1,2", " True True 2"),
        {"cf_fb_per_post_ads", 90, HOLDS(AdsAFbMy::FbPerPost == 90)},
        {"cf_logic_skip", 1, HOLDS(ads().isApplyLogicSkip == 1)},
        {"cf_deltatime_nextloadid", 9, HOLDS(ads().adsAdmobMy.as<AdsAdmobMy>()->timeDeltaLoad == 9)},
        {"map_media_source", "mine,source_int", HOLDS(AppsFlyerHelperScript::Instance()->checkSameSource("mine")),
         false},
        {"cf_log_ab_test_key", R"(["hats"])", HOLDS(LogEventManager::Instance()->ABTestKeys.size() == 1)},
        {"hats", "tall", HOLDS(LogEventManager::Instance()->GetLogABTest() == "tall")},
    };
  }

  // The keys that rewrite the ad policy. They are large objects, so nearly every row names one
  // member by its path, and valuesOf puts the members of a key together again.
  std::vector<Row> policyKeys() {
    using enum AdKind;
    // The first part applies to everyone through "default". The second names a list of countries
    // and is reached because the fixture's player is in "de".
    const std::string all = "ads_region_android/default/", second = "ads_region2_android/at,de/";
    const std::string ids = "admob_defaultid_android/";
    // Some texts are taken apart: in "cir:9,8#re:0" the numbers after cir form the list {9, 8},
    // and "1,9,2;10,19,3" makes two intervals, split at the semicolon. A member that is null reads
    // as 0. The placements of cf_full are joined into one text, with # between them and -1 where
    // idx_high_priority is absent. The native steps are the one policy row that is not stored, so
    // they are gone after a failed fetch.
    return {
        {all + "maskAdsStatus", 6, HOLDS(!ads().isDisableAds(AdSwitch::Full))},
        number(all + "bnReload", 101, &P::timeReloadBanner),
        number(all + "bnChangeCl", 102, &P::timeChangeCl2Banner),
        number(all + "bnAutoReload", 103, &P::timeAutoReloadBanner),
        number(all + "bnclAutoReload", 104, &P::timeAutoReloadBannerCl),
        number(all + "bnclTypeAutoReload", 1, &P::typeAutoReloadBannerCl),
        stored(all + "Sdk_version_show_banner", 7, "android_build_ver_show_bn"),
        {all + "step_show_banner", "cir:9,8#re:0", HOLDS(ads().listStepShowBNCircle == Ids{9, 8})},
        number(all + "bn_session_start", 105, &P::bnSessionShow),
        number(all + "bn_time_start", 106, &P::bnTimeStartShow),
        {all + "interval_showcl", "1,9,2", HOLDS(policy().clListIntervalShow.size() == 1)},
        {all + "step_show_native", "10", HOLDS(policy().nativeStepShow == Ids{10}), false},
        number(all + "fullTotalOfday", 107, &P::fullTotalOfday),
        number(all + "fullLevelStart", 108, &P::fullLevelStart),
        number(all + "fullSessionStart", 109, &P::fullSessionStart),
        number(all + "fullTimeStart", 110, &P::fullTimeStart),
        number(all + "fullFlagFor2vscl", 3, &P::fullFlagFor2vscl),
        {all + "fullNtIsIc", nullptr, HOLDS(policy().fullNtIsIc == 0)},
        {all + "defaultFullNumover", "111", HOLDS(policy().fullDefaultNumover == 111)},
        number(all + "fullShowPlaying", 1, &P::fullShowPlaying),
        {all + "fullExcluseRun", "8,9", HOLDS(policy().fullExcluseShowRunning == Ids{8, 9})},
        {all + "fullDeltatime", 20, HOLDS(ads().fullDeltalTimeCurr == 20'000)},
        number(all + "fullImgDeltatime", 112, &P::fullImgDeltatime, 1000),
        number(all + "loadMaxLow", 1, &P::isLoadMaxLow),
        {all + "interval_showfull", "1,9,2;10,19,3", HOLDS(policy().fullListIntervalShow.size() == 2)},
        {all + "steplevel_showfull", "1;5;cir:8#re:0", HOLDS(policy().GetStepLevelShowfull(5))},
        {all + "step_show_full", "cir:9#re:0", HOLDS(policy().fullStepShowCircle == Ids{9})},
        {all + "logic_fullrw", "1,2,113,4,5,6", HOLDS(policy().fullRwNumTotal == 113)},
        number(all + "deltaLose", 114, &P::fullDeltaLose),
        number(all + "deltaTimeFullGift", 115, &P::fullDeltaTime4Gift, 1000),
        {all + "cf_day_active/1,9/dCall", 3, HOLDS(policy().getDayImpact())},
        number(all + "giftTotalOfday", 116, &P::giftTotalOfday),
        number(all + "giftDeltatime", 117, &P::giftDeltatime, 1000),
        {all + "step_show_gift", "cir:9#re:0", HOLDS(policy().giftStepShowCircle == Ids{9})},
        {all + "special_con/data", Json::parse(R"([{"start": 90, "end": 99}])"),
         HOLDS(policy().listSpecialShow.size())},
        number(all + "cf_open_ad_typen", 2, &P::OpenAdShowtype),
        number(all + "cf_open_ad_showat", 118, &P::OpenAdShowat),
        number(all + "cf_open_ad_show_firstopen", 0, &P::OpenAdIsShowFirstOpen),
        number(all + "cf_open_ad_deltime", 119, &P::OpenAdDelTimeOpen),
        number(all + "cf_open_ad_timestart", 120, &P::OpenAdTimeShowStart),
        number(all + "cf_open_ad_level_show", 121, &P::OpenadLvshow),
        number(all + "cf_open_ad_wait_first", 122, &P::OpenAdTimeWaitShowFirst),
        number(all + "cf_open_ad_timebg", 123, &P::OpenAdTimeBg),
        {all + "cf_open_newlogicn", 8, HOLDS(ads().isNewlogFirtOpen == 8)},
        number(all + "cf_type_myopenad", 1, &P::typeMyopenAd),
        {all + "cf_logic_iron", 1, HOLDS(ads().statusLogicIron() == 1)},
        stored(all + "is_log_admob_va2af", 0, "is_log_admob_va2af"),
        stored(all + "is_log_admob_va2af_me", 1, "is_log_admob_va2af_me"),
        stored(all + "ad_va_divide", 1000, "ad_va_divide"),

        number(second + "full2LevelStartn", 131, &P::full2LevelStart),
        number(second + "full2StartTime", 132, &P::full2Starttime),
        number(second + "full2SessionTime", 133, &P::full2Sessiontime),
        number(second + "full2CountFull", 134, &P::full2CountFull),
        number(second + "full2Deltatime", 135, &P::full2Deltatime, 1000),
        number(second + "full2TypeShow", 5, &P::full2TypeShow),
        number(second + "full2FlagVn", 4, &P::full2Flag4VN),
        number(second + "full2Numover", 136, &P::full2Numover),
        {second + "full2Step", "cir:21#re:10", HOLDS(policy().full2StepShowCircle == Ids{21})},
        plugin(second + "cf_ntfull_click", "51,52,53,54,55,0", " 51 52 53 54 55 False"),
        stored(second + "cf_ntfbfull_click", "1,2,3,4,5", "mem_cf_ntfbfull_lic"),
        plugin(second + "cf_nt_dayclick", "6,61,6", " 6,61,6"),

        stored(ids + "admob/cf_banner", "banner", "mem_df0_bn_id"),
        stored(ids + "admob/cf_open_2", "open", "mem_df0_open_id"),
        stored(ids + "admob/cf_full_img", "img", "mem_df_full_img_id"),
        {ids + "admob/cf_full", "full", HOLDS(ads().adsAdmobMy->getFullId() == "full")},
        {ids + "applovin/cf_full_img", "image", HOLDS(ads().adsApplovinMax->getFullId() == "image")},
        stored(ids + "applovin/cf_open", "open", "mem_df6_open_id"),
        {ids + "iron/cf_gift", "gift", HOLDS(ads().adsIron->getGiftId() == "gift")},

        units("cf_openad", OpenAd),
        units("cf_banner", Banner),
        units("cf_native_bn", BnNt),
        units("cf_native_cl", NativeCl),
        units("cf_banner_collapse", BannerCl),
        units("cf_banner_rect", BannerRect),
        units("cf_rect_native", RectNt),
        units("cf_native", Native),
        units("cf_nativefull", NativeFull),
        units("cf_nativeicfull", NativeIcFull),
        units("cf_fullRwInter", FullRwInter),
        units("cf_fullRwRw", FullRwRw),
        units("cf_gift", Gift),
        {"cf_ids_placement/cf_full",
         Json::parse(
             R"({"full_default;full_win": {"idx_high_priority": 1, "list": "a1;a2"}, "full_lose": {"list": "b1"}})"),
         HOLDS(policy().adCfPlacementFull == "full_default;full_win,1,a1;a2#full_lose,-1,b1")},
        slots("cf_ids_placement/cf_full_img/full_default/list", "local/lower", &AdsHelper::adsAdmobMyLower, Full),
        {"cf_ids_placement/cf_immersive/any/list", "x;y",
         HOLDS(GoogleHelper::Instance()->listIds == std::vector<Texts>{{"x", "y"}})},

        slots("mytarget_ad_placement/default/cf_banner", "target/1", &AdsHelper::adsMyTarget, Banner),
        slots("mytarget_ad_placement/default/cf_full", "target/2", &AdsHelper::adsMyTarget, Full),
        slots("mytarget_ad_placement/de/cf_gift", "target/3", &AdsHelper::adsMyTarget, Gift),
        slots("yandex_ad_placement/default/cf_banner", "yandex/1", &AdsHelper::adsMyYandex, Banner),
        slots("yandex_ad_placement/default/cf_full", "yandex/2", &AdsHelper::adsMyYandex, Full),
        slots("yandex_ad_placement/de/cf_gift", "yandex/3", &AdsHelper::adsMyYandex, Gift),
    };
  }

  // Builds new rows at every call, so the checks made by changes() start without a memory.
  std::vector<Row> allKeys() {
    std::vector<Row> rows;
    for (const auto& some : {gameKeys(), serviceKeys(), policyKeys()})
      rows.insert(rows.end(), some.begin(), some.end());
    return rows;
  }

  // Makes the answer of the server out of the rows. Each path is a JSON pointer that creates the
  // objects on its way, so rows with the same first part end up in one value: status and version
  // become a single object under cf_game_update_android. A part made of digits alone would create
  // an array instead.
  static Values valuesOf(const std::vector<Row>& rows) {
    Json tree;
    for (const Row& row : rows) tree[Json::json_pointer("/" + row.key)] = row.value;
    Values values;
    // Texts are passed on as they are, since dump() would put them in quotes. Everything else
    // becomes its JSON text, so the number 65 arrives as "65".
    for (const auto& [key, value] : tree.items())
      values[key] = value.is_string() ? value.get<std::string>() : value.dump();
    return values;
  }

  // The answer is quicker than the game's scene. The ads inside the battle stand in no scene, so they are added.
  void startWith(const std::optional<Values>& answer) {
    // Opens the game anew while the preferences of earlier starts remain. No answer at all,
    // std::nullopt, stands for a fetch that failed.
    HeldFetch& fetch = open();
    // Makes sure that the game's scene is not there yet; otherwise this would no longer test an
    // early answer.
    ASSERT_FALSE(ConfigStats::Instance());
    // Both helpers must exist before the answer comes, as rows ask them for what they took from
    // it.
    SDKManager::Instance()->object().add<GoogleHelper>();
    SDKManager::Instance()->object().add<AdAudioHelper>();
    fetch.answer(answer);
    reachHome();
    run(0.1f);
  }
};

TEST_F(RemoteKeysTest, EveryKeyArrivesWhereItActsAndStays) {
  const std::vector<Row> rows = allKeys();
  // A start without keys comes first. It proves that no row holds by itself, and it gives the rows
  // made by changes() their first measurement.
  startWith(Values());
  for (const Row& row : rows) EXPECT_FALSE(row.holds()) << row.key << " holds without the key";

  startWith(valuesOf(rows));
  for (const Row& row : rows) EXPECT_TRUE(row.holds()) << row.key;
  EXPECT_EQ(FIRhelper::FirConfigGet("cf_chat_amount", std::int64_t{9}), 65);

  // Now only the preferences can speak. Rows that are stored must still hold and the others must
  // not.
  startWith(std::nullopt);
  for (const Row& row : rows) EXPECT_EQ(row.holds(), row.isStored) << row.key << " after a fetch that failed";
  // The fetched value itself is gone, so the caller's default of 9 comes back, although the game
  // has kept the 65 in its own setting.
  EXPECT_EQ(FIRhelper::FirConfigGet("cf_chat_amount", std::int64_t{9}), 9);
}

TEST_F(RemoteKeysTest, TheFetchMayComeAtAnyMomentOfTheStartOrInABattle) {
  const Values values = valuesOf(allKeys());
  const auto answer = [&](HeldFetch& fetch) {
    // Earlier rounds have left 69 in the preferences. Setting another number first makes sure that
    // the 69 below comes from this answer.
    ConfigStats::cfTimeOutLimit = 100;
    fetch.answer(values);
    run(1.5f);
    EXPECT_EQ(ConfigStats::cfTimeOutLimit(), 69);
    // The answer has just set the splash to 0. Putting 1 back gives the next start a splash again,
    // during which an answer can arrive.
    PrefsBase::setInt("time_splash_scr", 1);
  };
  // Sixteen starts, with the answer after 0, 5 and so on up to 75 frames. Each of them must be at
  // home 1.5 seconds later.
  for (int frames = 0; frames < 80; frames += 5) {
    SCOPED_TRACE(frames);
    HeldFetch& fetch = open();
    for (int i = 0; i < frames; ++i) frame();
    answer(fetch);
    ASSERT_TRUE(shows("UiMain"));
  }

  // In the middle of a battle the answer must take effect without throwing the player out, so the
  // button to shoot has to be there still.
  HeldFetch& fetch = open();
  reachHome();
  LevelManager::Instance()->StartLevel(5, ELevelDiff::Easy);
  run(1);
  answer(fetch);
  EXPECT_TRUE(shows("Shoot"));
}

// The next ones follow keys that the table finds only in the preferences to where the player meets them.

TEST_F(RemoteKeysTest, ABattleIsFoughtByTheKeys) {
  // Level 2 is the one named by cf_timeout_level, so its battle runs against a clock: 69 seconds
  // are shown as 01:09. The rate of 250 percent reaches the battle as 2.5.
  startWith(Values{{"cf_timeout_level", "2"}, {"cf_timeout_limit", "69"}, {"cf_move_forward_rate", "250"}});
  LevelManager::Instance()->StartLevel(2, ELevelDiff::Easy);
  EXPECT_TRUE(runUntil([this] { return shows("01:09"); }, 10));
  EXPECT_EQ(LevelManager::Instance()->MoveForwardRate, 2.5f);

  // The same first level is played with and without its introduction: 1 asks for it, 2 does not.
  for (const bool isWanted : {false, true}) {
    startWith(Values{{"cf_tutorial", isWanted ? "1" : "2"}});
    LevelManager::Instance()->StartLevel(1, ELevelDiff::Easy);
    EXPECT_EQ(LevelManager::Instance()->IsLevelIntroTut(), isWanted);
  }
}

TEST_F(RemoteKeysTest, ThePromptsComeWhenTheKeysSay) {
  struct OfflineDevice : engine::LocalDevice {
    Reach reach() const override { return Reach::Nothing; }
  };
  // The rows build on each other because the keys are stored. The 99 of the third replaces the 3
  // of the second and is still in force in the fourth, where the prompt comes by the level alone.
  const std::pair<Values, bool> starts[]{{{}, false},
                                         {{{"cf_count_open_checkcon", "3"}}, true},
                                         {{{"cf_count_open_checkcon", "99"}}, false},
                                         {{{"cf_lv_checkcon", "1"}}, true}};
  for (const auto& [values, isTold] : starts) {
    startWith(values);
    // The connection is taken away only after the start, so the prompt can come from nothing but
    // the call that follows.
    install<OfflineDevice>();
    SDKManager::Instance()->checkConnection("", "");
    EXPECT_EQ(shows("PopupNotConnection"), isTold) << testing::PrintToString(values);
  }

  // Clears what the earlier starts have noted, so that the question can be asked again.
  PrefsBase::setInt("mem_show_langage", 0);
  open().answer(Values{{"cf_show_langage", "2"}});
  EXPECT_TRUE(runUntil([this] { return shows("ChooseAge"); }, 5));
}

TEST_F(RemoteKeysTest, AdsAreShownByTheKeys) {
  // The limits on level and time are set to 0, and "cir:20" serves as the step for the banner, the
  // first ad and the second, so that none of them is held back in this short run.
  const Values values{{"ads_region_android", R"({"default": {"maskAdsStatus": 15, "fullNtIsIc": 0, "fullLevelStart": 0,
                          "fullTimeStart": 0, "step_show_banner": "cir:20", "step_show_full": "cir:20"}})"},
                      {"ads_region2_android", R"({"default": {"full2SessionTime": 0, "full2Step": "cir:20"}})"},
                      {"cf_bnnt_refresh", "87"},
                      {"cf_time_close_ntfull", "84"},
                      {"cf_time_close_ntfull2", "85"}};
  startWith(values);
  run(8);
  ads().showBanner("bn_home", {});
  ads().loadFull4ThisTurn("win", true, 5, 0, false);
  run(1);
  // The permission for a second ad matters here: 84 belongs to the first full ad and 85 to the one
  // that follows after it is closed.
  EXPECT_TRUE(ads().showFull("win", 5, {.isAllowShow2 = true}, {}));
  run(8);
  press("Ad/Close");
  run(3);
  for (const char* call : {"showBnNt.* 87", "showNativeFull.* 84", "showNativeFull.* 85"}) {
    EXPECT_THAT(pluginCalls, testing::Contains(testing::ContainsRegex(call)));
  }
}

TEST_F(RemoteKeysTest, EachGroupOfCountriesGetsItsDailyThreshold) {
  startWith(Values{{"cf_threshold_troasgr", "7000,8000,9000"}});
  // The same 0.85 is too little for the group of VN but enough for that of IT, whose event ends in
  // _2. As only the beginning is compared, the first line also rules out the events of the other
  // groups.
  EXPECT_FALSE(pays(0.85, "Daily_Ads_Revenue", "VN"));
  EXPECT_TRUE(pays(0.85, "Daily_Ads_Revenue_2", "IT"));
}

TEST_F(RemoteKeysTest, TheDeviceAndTheFirstOpenAdHearOfTheirKeys) {
  // Listens for one call alone and answers all of them with an empty value.
  struct Plugin : engine::Utilities {
    Value call(std::string_view method, const Values& arguments) override {
      if (method == "cfCheckAdErr") watchesErrors = std::get<bool>(arguments.at(0));
      return {};
    }
    bool watchesErrors = false;
  };
  HeldFetch& fetch = open();
  // Put in place after the opening and before the answer, since the call is made when the key
  // arrives.
  const Plugin& plugin = *install<Plugin>();
  fetch.answer(Values{{"cf_check_ad_err", "1"},
                      {"cf_ss_show2_first", "2"},
                      {"ads_region_android", R"({"default": {"cf_open_newlogicn": 4}})"}});
  EXPECT_TRUE(plugin.watchesErrors);
  reachHome();
  // Two keys meet in this line: flagShow is the 4 of cf_open_newlogicn, and low2 is true through
  // cf_ss_show2_first.
  EXPECT_THAT(writtenLines(), testing::Contains(testing::EndsWith("flagShow=4 low2=True")));  // a second ad may follow
}

TEST_F(RemoteKeysTest, AnotherSetOfLevelsIsPlayedAtOnce) {
  HeldFetch& fetch = open();
  reachHome();
  const auto before = LevelManager::Instance()->_dataLevel;
  // Emptied as a mark: if it is filled again, the levels have been loaded anew. The key 1 leaves
  // it empty, the key 0 fills it with the same data as before.
  LevelManager::Instance()->_dataLevel = nullptr;
  fetch.answer(Values{{"cf_db_level", "1"}});
  EXPECT_FALSE(LevelManager::Instance()->_dataLevel);  // it is the set in force
  fetch.answer(Values{{"cf_db_level", "0"}});
  EXPECT_EQ(LevelManager::Instance()->_dataLevel, before);
}

// The parameter is a JSON text that takes the place of every value in the table.
class BadKeysTest : public RemoteKeysTest, public testing::WithParamInterface<const char*> {};

// Every key and every member is given this value, but for one that is read near the end.
TEST_P(BadKeysTest, TheGameStartsAndFightsNowAndTheNextTime) {
  // Spoils the answer at two depths. In members the objects stay whole and each member inside is
  // bad; in keys the path is cut at its first slash and the entire value is bad. A key without a
  // slash stays as it is, because substr then takes everything. These shortened rows have no check
  // and serve only for valuesOf.
  std::vector<Row> members = allKeys(), keys = members;
  for (Row& row : members) row.value = Json::parse(GetParam());
  for (Row& row : keys) row = {row.key.substr(0, row.key.find('/')), Json::parse(GetParam())};
  for (const auto& rows : {members, keys}) {
    Values values = valuesOf(rows);
    values.erase("cf_show_langage");  // nearly any number asks the player something
    for (const char* key : {"cf_price_unit", "cf_ads_placement"}) values.erase(key);  // their readers write error lines
    // One good value among the bad ones, which shows that reading went on to the end and was not
    // broken off.
    values["cf_timeout_level"] = "2";
    // The second start gets no answer, so it has to live with whatever the first one left in the
    // preferences.
    for (const std::optional<Values>& answer : {std::optional(values), std::optional<Values>()}) {
      open().answer(answer);
      shortcuts::waitForPlayer(*this);
      shortcuts::skipTutorial();
      reachHome();
      EXPECT_EQ(ConfigStats::cfTimeOutLevel(), 2);
      LevelManager::Instance()->StartLevel(5, ELevelDiff::Easy);
      run(2);
    }
    // Overwrites the stored 2, so that in the next round it must come from the new answer again.
    PrefsBase::setInt("cf_timeout_level", 9);
  }
}

// Each entry must be valid JSON itself, since Json::parse would throw otherwise: "[1" is a proper
// string whose content is a broken list. The others cover wrong types, the two ends of int, a
// number far beyond it, empty and unexpected containers, and a text full of the separators that
// the readers split at.
INSTANTIATE_TEST_SUITE_P(Of, BadKeysTest,
                         testing::Values(R"("")", R"("soon")", R"("[1")", "null", "true", "0", "-1", "0.5",
                                         "2147483647", "-2147483648", "1e30", "[]", R"({"a": {"b": []}})",
                                         R"("0,0,0;0;0#0:0&0")"));

}
