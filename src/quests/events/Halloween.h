#pragma once

#include <optional>

#include "records/tables/DB_Event.h"

// What the Halloween event holds for the player today: entries to its boss, spins of its board, and its login gift.
class Halloween {
 public:
  static constexpr int LIMIT_DAILY = 2, LIMIT_ADS = 2;  // free entries a day, and those for a rewarded ad

  // Nothing while it doesn't run. Its days begin when the player looks, not when the game starts.
  static std::optional<Halloween> Find();

  const DB_Event& Event() const { return event; }
  bool IsActive() const;
  int FreeEntriesLeft() const;
  int AdEntriesLeft() const;

  bool HasNotiMode() const;  // a free entry, or a reward for the damage done
  static bool HasNotiBoard();
  bool CanClaimDailyGift() const;
  void ClaimDailyGift() const;

 private:
  explicit Halloween(DB_Event event) : event(std::move(event)) {}

  DB_Event event;  // a copy, because it may close at any lookup
};
