#pragma once

#include "commander/CommanderManager.h"

// The screen that follows a lane battle, as the battle knows it.
class ICommanderResult {
 public:
  virtual ~ICommanderResult() = default;
  // The server has counted the battle. Its coins are paid at once, while the screen is still hidden, so that a game
  // which is killed before it opens loses nothing.
  virtual void PayCoins() = 0;
  // There is a result only after a success.
  virtual void Init(CommanderManager::EStatusRequest status, const std::optional<BattleResult>& result) = 0;
};
