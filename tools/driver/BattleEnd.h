#pragma once

#include "data/GameManager.h"

// Hears how a battle ends, for as long as it lives.
struct BattleEnd : engine::Handled {
  BattleEnd() {
    GameManager::OnEndGameplay->add(this, [this](GameMode, LevelPassStatus status, int, ELevelDiff, std::string where) {
      hasCome = true;
      isWon = status == LevelPassStatus::Win;
      reason = std::move(where);
    });
  }

  bool hasCome = false, isWon = false;
  std::string reason;
};
