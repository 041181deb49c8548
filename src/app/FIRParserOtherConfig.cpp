/*
 * Hands remote values to the game's settings and managers. onStarted subscribes parserInGameConfig
 * to the fetch callback and also runs it at once if a fetch is done already. That function builds
 * a list of RemoteKey entries and passes it to RemoteKey::ApplyAll. The helpers above it make
 * entries whose function turns a text into a setting, and a few handlers also load a record or
 * refresh the interface.
 */
#include "app/FIRParserOtherConfig.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelSO.h"
#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/FIRhelper.h"
#include "sdk/remote/RemoteKey.h"
#include "social/chat/ChatManager.h"
#include "social/guild/GuildManager.h"

DESCRIBE(FIRParserOtherConfig, engine::Component)

namespace {

// The function in the key holds a reference to the setting, not a copy, so the setting must
// outlive the key.
RemoteKey Key(std::string_view name, const Setting<int>& setting) {
  return {name, [&setting](const std::string& text) { setting = RemoteKey::Whole(text); }};
}
RemoteKey Key(std::string_view name, const Setting<bool>& setting) {
  // Only 1 switches the setting on: 0, 2 or another number gives false.
  return {name, [&setting](const std::string& text) { setting = RemoteKey::Whole(text) == 1; }};
}
RemoteKey Key(std::string_view name, const Setting<std::string>& setting) {
  return {name, [&setting](const std::string& text) { setting = text; }};
}

// A factor of the battle. Below `least`, or far above 100, no battle could be fought.
RemoteKey Percent(std::string_view name, const Setting<int>& setting, int least) {
  // Read as a percentage, this is a hundredfold.
  constexpr int Most = 10'000;
  return {name, [&setting, least](const std::string& text) { setting = RemoteKey::Whole(text, least, Most); }};
}

RemoteKey Logged(RemoteKey key) {
  // The inner key is captured by value, because the parameter is gone by the time the function
  // runs. The text is logged before it is applied, so the log has it even when applying fails.
  return {key.name, [key](const std::string& text) {
            engine::Log::information(engine::format("CheckErr {0}: {1}", key.name, text));
            key.apply(text);
          }};
}

void SetLevelSet(const std::string& text) {
  const int set = RemoteKey::Whole(text);
  // An unchanged set ends here, so a repeated fetch doesn't ask for the level record again.
  if (set == ConfigStats::cfDB_Level) return;
  // Stored before the path is asked for, so that a path chosen by this number belongs to the new
  // set.
  ConfigStats::cfDB_Level = set;
  const std::string path = ConfigStats::Instance()->GetDbLevelCampain();
  LevelManager::Instance()->SetDbLevelCampain(engine::Content::record<LevelSO>(path));
}

// A number above all ranks closes the guilds.
void SetGuildRank(const std::string& text) {
  // The cast also takes a number without an enumerator, and closing the guilds relies on that.
  ConfigStats::cfRpMilitaryRankUnlockGuild = static_cast<EMilitaryRank>(RemoteKey::Whole(text));
  UIManager::Instance()->RefreshUI();
}

void SetChat(const std::string& text) {
  ChatManager::SetCfEnableChat(RemoteKey::Whole(text) == 1);
  UIManager::Instance()->RefreshUI();
}

}

void FIRParserOtherConfig::onStarted() {
  // Subscribing comes before the check: a fetch that is done is caught by the check, a later one
  // by the callback.
  FIRhelper::CBGetconfig->add(this, parserInGameConfig);
  if (FIRhelper::isFetchConfig()) parserInGameConfig();
}

// Each run goes through the whole list again, so its handlers must bear the same text twice.
void FIRParserOtherConfig::parserInGameConfig() {
  RemoteKey::ApplyAll({
      Key("cf_use_time_online", ConfigStats::cfUseTimeOnline),
      Logged(Key("limit_back", ConfigStats::limitBack)),
      RemoteKey::Int("cf_state_request_local_event"),
      Key("cf_time_request_event", ConfigStats::cfTimeRequestEvent),
      Logged(Key("sound_enable", ConfigStats::soundEnable)),
      Key("cf_rate_drop_ticket_dungeon", ConfigStats::RateDropTicketDungeon),
      Key("cf_rate_drop_ticket_secret_treasure", ConfigStats::RateDropTicketSecretTreasure),
      Key("cf_increase_rate_drop_red_crystal", ConfigStats::IncreaseRateDropRedCrystal),
      {"cf_db_level", SetLevelSet},
      Key("cf_data_promo", ConfigStats::promoData),
      Key("cf_noti_gamemode", ConfigStats::NotiGameMode),
      Key("cf_state_request_pvp", ConfigStats::StateRequestPVP),
      {"cf_ver_guild", [](const std::string& text) { GuildManager::Instance()->RequestPermission(text); }},
      {"cf_military_rank_guild", SetGuildRank},
      Key("cf_military_rank_pvp", ConfigStats::cfRpMilitaryRankUnlockPVP),
      {"cf_enable_chat", SetChat},
      Key("cf_chat_amount", ChatManager::cfLimitChatAmount),
      {"cf_ver_chat", [](const std::string& text) { ChatManager::Instance()->SetCfVersionChat(text); }},
      Percent("cf_move_forward_rate", ConfigStats::cfMoveForwardRate, 1),
      Percent("cf_move_backward_rate", ConfigStats::cfMoveBackwardRate, 1),
      {"cf_price_unit", [](const std::string& text) { DataManager::Instance()->GetDataPriceUnitPlayerConfig(text); }},
      Key("cf_tutorial", ConfigStats::cfTutorial),
      Percent("cf_rate_hp_atk", ConfigStats::cfRateHpNAtk, 0),
      Key("cf_show_banner", ConfigStats::cfShowBanner),
      Key("cf_level_show_ads_full", ConfigStats::cfLevelShowAdsFull),
      Key("cf_tank_card_per_gacha", ConfigStats::cfTankCardPerGacha),
      Key("cf_enable_tank3d", ConfigStats::cfEnableTank3D),
      Key("cf_timeout_level", ConfigStats::cfTimeOutLevel),
      Key("cf_timeout_limit", ConfigStats::cfTimeOutLimit),
  });
}
