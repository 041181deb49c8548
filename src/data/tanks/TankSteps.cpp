/*
 * Decides a tank's next step and what it costs, from the rules in ConfigStats and the player's
 * data in DataManager. For an owned tank, Next picks the step, Price turns it into resources, and
 * CanGrow puts both together with the wallet. For a tank still to be won, WayTo picks the route
 * and CanUnlock adds ownership and the price. Nothing is stored here, so each answer holds just
 * for the moment of the question.
 */
#include "data/tanks/TankSteps.h"

#include "data/ConfigStats.h"
#include "data/DataManager.h"
#include "data/tanks/DatabaseCharacterSO.h"
#include "data/Wallet.h"
#include "engine/Numbers.h"

// The order of the tests is the priority: a possible merge hides an evolution, and an evolution
// hides an upgrade. The level limit matters when neither of the first two applies.
TankSteps::Growth TankSteps::Next(const DataUnit& tank) {
  if (ConfigStats::CheckCanMerge(tank, DataManager::Instance()->dbCharacter().GetTargetMerge(tank)))
    return Growth::Merge;
  if (ConfigStats::CheckEvolution(tank)) return Growth::Evolution;
  return tank.level < ConfigStats::MAX_LEVEL_PLAYER ? Growth::Upgrade : Growth::AtTop;
}

std::vector<DataResource> TankSteps::Price(const DataUnit& tank) {
  const DataResource gold = ConfigStats::GetPriceUpgrade(tank);
  if (Next(tank) != Growth::Evolution) return {gold};
  const DataManager& hub = *DataManager::Instance();
  const DataTypeResource& own = hub.dbCharacter().GetDatabaseCharacter(tank.type).evoType;
  // With a price of 30 cards and 12 of its own, the tank pays 12 and the shared cards pay 18. With
  // 50 of its own it pays 30, and the shared entry stays in the list with amount 0.
  const int cards = ConfigStats::GetPriceEvolution(tank), ownCards = std::min(hub.GetRes(own), cards);
  return {{own, ownCards}, {{RES_type::Evolution, 0}, cards - ownCards}, gold};
}

bool TankSteps::CanGrow(const DataUnit& tank) {
  const Growth next = Next(tank);
  // Merge and AtTop are ruled out before Price is asked, since it would answer with the gold price
  // for them too.
  return (next == Growth::Upgrade || next == Growth::Evolution) && Wallet::CanPay(Price(tank));
}

TankSteps::Unlock TankSteps::WayTo(const DataBaseCharacter& tank) {
  constexpr std::array Elsewhere{EUnlockUnit::DailyGift, EUnlockUnit::FirstInapp, EUnlockUnit::Event, EUnlockUnit::PVP};
  // Tested first, so a tank tied to a campaign level or a special offer counts as Elsewhere even
  // if it also has a mix or a price.
  if (tank.passLevelCamnpain >= 1 || std::ranges::count(Elsewhere, tank.typeUnlock) > 0) return Unlock::Elsewhere;
  if (tank.resMix.size() > 1) return Unlock::Merge;
  if (tank.price.type.resType == RES_type::Evolution_Player) return Unlock::Cards;
  return tank.price.type.resType == RES_type::AdsUnlockUnit ? Unlock::Ads : Unlock::Gems;
}

bool TankSteps::CanUnlock(const DataBaseCharacter& tank) {
  const Unlock way = WayTo(tank);
  const bool isSold = way == Unlock::Gems || way == Unlock::Cards;
  return isSold && !DataManager::Instance()->IsOwned(tank.resType) && Wallet::CanPay(tank.price);
}

int TankSteps::CardsAsked(const DataUnit& tank) {
  const DataManager& hub = *DataManager::Instance();
  // An owned tank needs cards for its next evolution, one not owned needs them as its purchase
  // price.
  if (hub.IsOwned(tank.type)) return ConfigStats::HasEvolutionAhead(tank) ? ConfigStats::GetPriceEvolution(tank) : 0;
  const DataBaseCharacter& character = hub.dbCharacter().GetDatabaseCharacter(tank.type);
  return WayTo(character) == Unlock::Cards ? character.price.amount : 0;
}

int TankSteps::CardsHeld(const DataUnit& tank) {
  const DataManager& hub = *DataManager::Instance();
  const DataTypeResource& own = hub.dbCharacter().GetDatabaseCharacter(tank.type).evoType;
  return engine::addSaturated(hub.GetRes(own), hub.GetRes(RES_type::Evolution));
}

bool TankSteps::HasStoryGift(const DataBaseCharacter& tank) {
  const DataManager& hub = *DataManager::Instance();
  // Ownership is tested first because the owned record is dereferenced right after.
  return hub.IsOwned(tank.resType) && hub.GetOwned(tank.resType)->stateStory == 0;
}
