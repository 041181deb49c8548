/*
 * Settles the trips of the ship mode: both ways take the entry, let DroneManager draw the stones
 * and hand them to DataManager under the same reason.
 */
#include "progression/drones/ShipTrips.h"

#include "data/DataManager.h"
#include "progression/drones/DroneManager.h"
#include "sdk/analytics/LogServer.h"

namespace {

std::string reason() {
  return LogServer::WinGameMode(GameMode::Battleship);
}

}

int ShipTrips::Tickets() {
  return DataManager::Instance()->GetRes(Ticket);
}

std::vector<DataResource> ShipTrips::End(int stages) {
  DroneManager& drones = *DroneManager::Instance();
  const std::vector<DataResource> stones = drones.GetRewardEndGame(stages);
  // The free trip goes first; a ticket is taken only when none is left.
  if (drones.IsFreePlayBattleship()) {
    drones.SetFreePlayBattleship(false);
  } else {
    DataManager::Instance()->AddRes(Ticket, -1, reason());
  }
  if (stages > drones.MaxStageBattleShip()) drones.SetMaxStageBattleShip(stages);
  DataManager::Instance()->Grant(reason(), stones);
  return stones;
}

Receipt ShipTrips::Sweep(int trips) {
  const DroneManager& drones = *DroneManager::Instance();
  DataManager::Instance()->AddRes(Ticket, -trips, reason());
  std::vector<DataResource> stones;
  // Each trip draws its own limits, so a sweep isn't held to those of a single battle.
  for (int trip = 0; trip < trips; ++trip)
    std::ranges::copy(drones.GetRewardEndGame(drones.MaxStageBattleShip()), std::back_inserter(stones));
  return DataManager::Instance()->Grant(reason(), stones);
}
