/*
 * Pins down the exact event names that LogEvent, LogServer and LogFirebase make from the game's
 * modes, boosters, towers and events. Each row pairs a finished name with the text it must equal.
 */
#include <gtest/gtest.h>

#include "sdk/analytics/LogEvent.h"
#include "sdk/analytics/LogFirebase.h"
#include "sdk/analytics/LogServer.h"

namespace {

// Each builder has its own way with letter case; reports rely on it.
TEST(LogNamesTest, BuildersKeepTheirWriting) {
  // One booster is written buy_BoostDmg, ads_boostdmg or click_ads_BoostDmg, depending on the
  // builder. WinGameMode gives an empty name for TowerOfTrials. The tower values 0 and 5 just lose
  // their suffix, whereas an event that WinEventBossSecret does not serve yields a text beginning
  // with GameError.
  const std::pair<std::string, const char*> cases[] = {
      {LogEvent::PlayTank(GameMode::Campain, 12), "play_campain_12"},
      {LogEvent::PlayHalloween(3, "lose_boss"), "play_halloween_3_lose_boss"},
      {LogServer::BuyBooster(EBoostType::BoostDmg), "buy_BoostDmg"},
      {LogServer::AdsBooster(EBoostType::BoostDmg), "ads_boostdmg"},
      {LogFirebase::ClickWatchAdsBooster(EBoostType::BoostDmg), "click_ads_BoostDmg"},
      {LogServer::BuyTicket(GameMode::Dungeon), "buy_ticket_dungeon"},
      {LogFirebase::ClickWatchAdsTicket(GameMode::Dungeon), "click_ads_ticket_Dungeon"},
      {LogServer::WinGameMode(GameMode::TowerOfTrials), ""},
      {LogServer::WinGameMode(GameMode::GuildBoss), "win_guild_boss"},
      {LogServer::WinTowerOfTrials(ETowerType::TowerDark), "win_tower_of_trials_dark"},
      {LogServer::LoseTowerOfTrials(static_cast<ETowerType>(0)), "lose_tower_of_trials"},
      {LogServer::LoseTowerOfTrials(static_cast<ETowerType>(5)), "lose_tower_of_trials"},
      {LogServer::WinEventBossSecret(EEventName::Halloween, 3), "win_halloween_progress3"},
      {LogServer::WinEventBossSecret(EEventName::GuildBoss, 3), "GameError GuildBoss: 3"},
  };
  for (const auto& [name, expected] : cases) EXPECT_EQ(name, expected);
}

}
