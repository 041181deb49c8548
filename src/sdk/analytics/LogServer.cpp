/*
 * Builds the reason texts that depend on a value: game mode, event, tower, booster or resource
 * key. Each method is a pure function that returns a new string and touches no shared state. The
 * tower methods share one helper, while others put a prefix before the name of an enum value, some
 * of them in lower case.
 */
#include "sdk/analytics/LogServer.h"

#include "engine/Text.h"

using engine::format;
using engine::lowerCase;
using engine::nameOf;

namespace {

// Towers must list its endings in the order in which ETowerType declares them from TowerAll on.
// With "win", TowerAll itself gives place 0 and "win_tower_of_trials_all"; two values further on
// gives "win_tower_of_trials_dark".
std::string ofTower(std::string_view result, ETowerType tower) {
  constexpr std::array<std::string_view, 4> Towers{"_all", "_neutral", "_dark", "_light"};
  // The subtraction is unsigned, so a value below TowerAll wraps round to a huge number. The one
  // comparison with the size therefore catches both sides of the range, and such a tower gets no
  // ending.
  const auto place = static_cast<std::size_t>(tower) - static_cast<std::size_t>(ETowerType::TowerAll);
  return std::string(result) + "_tower_of_trials" + std::string(place < Towers.size() ? Towers[place] : "");
}

}

std::string LogServer::WinGameMode(GameMode mode) {
  switch (mode) {
    case GameMode::Campain:
      return WinCampain;
    case GameMode::Dungeon:
      return WinDungeon;
    case GameMode::SecretTreasure:
      return WinSecretTreasure;
    case GameMode::GuildBoss:
      return "win_guild_boss";
    case GameMode::Battleship:
      return "win_battleship";
    default:
      return "";
  }
}

std::string LogServer::WinEventBossSecret(EEventName event, int progress) {
  if (event == EEventName::Halloween) return format("win_halloween_progress{0}", progress);
  return format("GameError {0}: {1}", nameOf(event), progress);
}

std::string LogServer::WinTowerOfTrials(ETowerType tower) {
  return ofTower("win", tower);
}
std::string LogServer::LoseTowerOfTrials(ETowerType tower) {
  return ofTower("lose", tower);
}

std::string LogServer::BuyBooster(EBoostType booster) {
  return format("buy_{0}", nameOf(booster));
}
std::string LogServer::BuyItem(std::string_view resourceKey) {
  return format("buy_item_{0}", resourceKey);
}
std::string LogServer::BuyTicket(GameMode mode) {
  return format("buy_ticket_{0}", lowerCase(nameOf(mode)));
}
std::string LogServer::BuyItemShopPVP() {
  return "buy_item_pvp";
}
std::string LogServer::Event(EEventName event) {
  return format("event_{0}", nameOf(event));
}
std::string LogServer::AdsTicket(GameMode mode) {
  return format("ads_ticket_{0}", lowerCase(nameOf(mode)));
}
std::string LogServer::AdsBooster(EBoostType booster) {
  return format("ads_{0}", lowerCase(nameOf(booster)));
}
std::string LogServer::OpenChest(std::string_view what) {
  return format("open_{0}", what);
}
