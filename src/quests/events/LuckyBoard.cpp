/*
 * Decides what a spin of the Halloween board costs and which cell it wins. The gifts of the
 * event's Vip track are the prizes, and a gift's place in that list is its cell number. Won cells
 * stand in the saved minigame record: their number sets the price, and the cells missing from it
 * are open. GetRandomGiftIdx only chooses, so its caller must take the price and record the win.
 */
#include "quests/events/LuckyBoard.h"

#include "data/DataManager.h"
#include "data/modes/MinigameConfig.h"
#include "data/modes/MinigameDataManager.h"
#include "data/Wallet.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "quests/events/EventManager.h"
#include "records/Clamped.h"
#include "sdk/analytics/LogServer.h"

namespace {

constexpr int TierOfPack = 6;  // buying the board's pack brings the only prize of this tier at once

int cellsWon() {
  return engine::countOf(MinigameDataManager::Record().claimedMinigame12Slot);
}

}

std::optional<LuckyBoard> LuckyBoard::Find() {
  const auto* const event = EventManager::Instance()->GetEventData(EEventName::Halloween, EEventPosition::Halloween);
  if (!event || !event->GetTrack(EEventGiftName::Vip)) return std::nullopt;
  return LuckyBoard(*event);
}

// Dereferences the Vip track, so it needs the check that Find makes first.
LuckyBoard::LuckyBoard(const DB_Event& event) : event(event), _listGift(event.GetTrack(EEventGiftName::Vip)->data) {}

const DataResource& LuckyBoard::PrizeOf(int cell) const {
  // Only the first resource of a cell's gift is its prize, and a gift without any throws here.
  return engine::at(_listGift, cell).data.at(0);
}

std::vector<int> LuckyBoard::OpenCells() const {
  std::vector<int> open;
  for (int cell = 0; cell < engine::countOf(_listGift); ++cell) {
    if (!IsClaimed(cell)) open.push_back(cell);
  }
  return open;
}

DataResource LuckyBoard::Price() const {
  const std::vector<int>& prices = MinigameConfig::Get().ticketRequiredPerSpin;
  // The cells won so far are the index: with none won the first price holds, with three won the
  // fourth.
  return {Ticket, Clamped(prices, cellsWon())};
}

bool LuckyBoard::CanSpin() const {
  // The price list also limits the spins. With 12 prices, the spin after 12 wins is refused even
  // if cells are still open.
  const bool hasSpinsLeft = engine::hasIndex(MinigameConfig::Get().ticketRequiredPerSpin, cellsWon());
  return hasSpinsLeft && !OpenCells().empty() && Wallet::CanPay(Price());
}

int LuckyBoard::GetRandomGiftIdx(engine::Random& luck) const {
  std::map<int, std::vector<int>> openByTier;
  // The map sorts by tier, so its first entry holds the open cells of the lowest one.
  for (const int cell : OpenCells()) openByTier[_listGift[cell].require].push_back(cell);
  if (openByTier.empty()) throw std::logic_error("every cell of the board is won");

  const auto ofPack = openByTier.find(TierOfPack);
  const bool hasPack = EventManager::Instance()->HasBuyEventPack(event.id, PackType::Minigame16SlotPack);
  // The pack's prize goes ahead of lower tiers. Once won it is no longer among the open cells, and
  // the next spin falls through to the lowest tier.
  if (hasPack && ofPack != openByTier.end() && ofPack->second.size() == 1) return ofPack->second.front();

  const std::vector<int>& lowest = openByTier.begin()->second;
  return luck.oneOf(lowest);
}

bool LuckyBoard::IsClaimed(int cell) {
  return std::ranges::count(MinigameDataManager::Record().claimedMinigame12Slot, cell) > 0;
}

bool LuckyBoard::HasDailyTicket() const {
  return !MinigameDataManager::Record().minigame12SlotDailyReceived && !OpenCells().empty();
}

void LuckyBoard::ReceiveDaily() const {
  if (!HasDailyTicket()) return;
  // Sets the day's flag before the ticket is given, so that a repeated call gives nothing.
  MinigameDataManager::ReceiveDailyReward12Slot();
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::DailyRewardHalloween, {{Ticket, 1}});
}
