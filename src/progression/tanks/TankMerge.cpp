/*
 * Checks whether the source tanks of a merge are ready, and carries the merge out. The same check
 * serves the hint to the player and the merge itself, so both follow one rule. The sources are
 * reset, the new tank is granted and made current, all inside the payment's callback.
 */
#include "progression/tanks/TankMerge.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/Wallet.h"
#include "sdk/analytics/LogServer.h"

namespace {

// Its skins, items, drone and story stay as they are, and so do its places in the towers and the tournament.
void backToBaseLevel(const DataTypeResource& source) {
  const auto hub = DataManager::Instance();
  const DataUnitRef tank = hub->GetOwned(source);
  tank->level = hub->dbCharacter().GetDatabaseCharacter(source).baseLevel;
  // Derived from the level just set, so it must come after it.
  tank->levelEvolution = ConfigStats::ConvertLvToEvolution(tank->level);
  hub->SaveDataTank(tank);
}

}

std::optional<TankMerge::Obstacle> TankMerge::FindObstacle(const DataBaseCharacter& target) {
  const auto hub = DataManager::Instance();
  for (const DataTypeResource& type : target.resMix) {
    const DataBaseCharacter* const source = &hub->dbCharacter().GetDatabaseCharacter(type);
    // Ownership is tested first, since the next line reads the level of the player's own tank. The
    // first source that isn't ready is the one reported.
    if (!hub->IsOwned(type)) return Obstacle{"need_unlock_x_first", source};
    if (hub->GetOwned(type)->level < ConfigStats::MAX_LEVEL_PLAYER) return Obstacle{"require_x_reach_maxlevel", source};
  }
  return {};
}

bool TankMerge::CanMerge(const DataUnit& tank) {
  const DatabaseCharacterSO& tanks = DataManager::Instance()->dbCharacter();
  return std::ranges::any_of(tanks.GetTargetMerge(tank), [&](const DataTypeResource& type) {
    const DataBaseCharacter& target = tanks.GetDatabaseCharacter(type);
    return !FindObstacle(target) && Wallet::CanPay(target.price);
  });
}

std::optional<Receipt> TankMerge::Merge(const DataBaseCharacter& target, int priceMerge) {
  const auto hub = DataManager::Instance();
  // A target already owned is refused before anything is paid or any source loses its levels.
  if (hub->IsOwned(target.resType) || FindObstacle(target)) return {};
  std::optional<Receipt> receipt;
  // The receipt is filled only in the callback, so it stays empty if the payment doesn't run it.
  Wallet::Pay(Wallet::Gems(priceMerge), LogServer::Merge, [&] {
    std::ranges::for_each(target.resMix, backToBaseLevel);
    receipt = hub->Grant(LogServer::Merge, {{.type = target.resType, .amount = 1}});
    hub->SaveCurrentDataTank(target.resType);
  });
  return receipt;
}
