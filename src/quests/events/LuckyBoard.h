#pragma once

#include <optional>

#include "records/tables/DB_Event.h"

namespace engine {
class Random;
}

// The rules of the Halloween event's board of 16 cells. Each cell is won once, the low tiers first, and each spin costs
// more tickets than the one before.
class LuckyBoard {
 public:
  static constexpr DataTypeResource Ticket{RES_type::TicketPlayMode, 9};

  // Nothing while no Halloween event with prizes for the board runs.
  static std::optional<LuckyBoard> Find();

  const DB_Event& Event() const { return event; }
  const DataResource& PrizeOf(int cell) const;
  std::vector<int> OpenCells() const;
  DataResource Price() const;
  bool CanSpin() const;
  // The cell that the next spin wins.
  int GetRandomGiftIdx(engine::Random& luck) const;

  static bool IsClaimed(int cell);

  // One ticket a day is free, as long as there is something to win with it.
  bool HasDailyTicket() const;
  void ReceiveDaily() const;

 private:
  explicit LuckyBoard(const DB_Event& event);

  DB_Event event;                       // a copy, because the event may close while its board is shown
  std::vector<DB_EventGift> _listGift;  // by cell; what a gift requires is its tier
};
