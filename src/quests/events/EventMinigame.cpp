/*
 * Runs two minigames with one set of methods, each game being a constant table of what sets it
 * apart. The methods follow the table's member pointers into the shared MinigameConfig and the
 * saved DataMinigame record, so a game's limits and counters are reached without asking which game
 * it is. RecordPackBought sets the flag that makes OfferPack stop putting the pack on offer.
 */
#include "quests/events/EventMinigame.h"

#include "data/DataManager.h"
#include "data/modes/MinigameDataManager.h"
#include "data/packs/AbsIAPManager.h"
#include "framework/MGTime.h"
#include "quests/events/EventManager.h"
#include "sdk/analytics/LogServer.h"

// The initializers must keep the order in which the struct declares its members. A member left out
// would be null, and the methods use these pointers without a check.
const EventMinigame EventMinigame::RollDice{
    .eventName = EEventName::RollDice,
    .eventPosition = EEventPosition::SecondWeekly,
    .ticket = {RES_type::TicketPlayMode, 5},
    .pack = PackType::RollDicePack,
    .quests = EQuestType::MinigameRollDice,
    .taskOfPack = ETaskName::BuyDailyEventRollDice,
    .place = LogServer::RollDice,
    .adsPerDay = &MinigameConfig::rollDiceAdsSpinPerDay,
    .adsWatched = &DataMinigame::rollDiceAdsWatched,
    .isPackBought = &DataMinigame::buyRollDicePack,
    .isPromoShown = &DataMinigame::showPromoRollDicePack,
    .setLastTimePurchase = MinigameDataManager::SetLastTimePurchaseRollDicePack,
};

// Both games pay with the same resource type, so the number beside it, 4 here and 5 for the dice,
// is what keeps their tickets apart.
const EventMinigame EventMinigame::SlotMachine{
    .eventName = EEventName::SlotMachine,
    .eventPosition = EEventPosition::ForthWeekly,
    .ticket = {RES_type::TicketPlayMode, 4},
    .pack = PackType::SlotMachinePack,
    .quests = EQuestType::MinigameSlotMachine,
    .taskOfPack = ETaskName::BuyDailyEventSlotMachine,
    .place = LogServer::SlotMachine,
    .adsPerDay = &MinigameConfig::slotMachineAdsSpinPerDay,
    .adsWatched = &DataMinigame::slotMachineAdsWatched,
    .isPackBought = &DataMinigame::buySlotMachinePack,
    .isPromoShown = &DataMinigame::showPromoSlotMachinePack,
    .setLastTimePurchase = MinigameDataManager::SetLastTimePurchaseSlotMachinePack,
};

const DB_Event* EventMinigame::Event() const {
  return EventManager::Instance()->GetEventData(eventName, eventPosition);
}

int EventMinigame::Tickets() const {
  return DataManager::Instance()->GetRes(ticket);
}

int EventMinigame::AdsPerDay() const {
  return MinigameConfig::Get().*adsPerDay;
}

int EventMinigame::AdsLeft() const {
  // The limit comes from the config and may fall below what was already watched: a limit of 3
  // after 5 ads gives 0, not -2.
  return std::max(0, AdsPerDay() - MinigameDataManager::Record().*adsWatched);
}

void EventMinigame::WatchAds() const {
  ++(MinigameDataManager::Record().*adsWatched);
  MinigameDataManager::Save();
}

void EventMinigame::OfferPack(const DB_Event& event) const {
  const auto packs = AbsIAPManager::Find();
  // This return comes before the promo is marked as shown, so a later call can still show it.
  if (!packs) return;
  DataMinigame& record = MinigameDataManager::Record();
  if (!(record.*isPackBought)) packs->OfferDuring(pack, event);
  // Reads the old flag and sets it in one step. It is saved before the popup opens, so closing the
  // game there doesn't bring the promo again.
  if (std::exchange(record.*isPromoShown, true)) return;
  MinigameDataManager::Save();
  packs->ShowPopupPromo(pack, place, false);
}

void EventMinigame::RecordPackBought() const {
  MinigameDataManager::Record().*isPackBought = true;
  setLastTimePurchase(MGTime::GetUtcTime());
  GameManager::OnAddProgressTask(taskOfPack, 1, false);
}
