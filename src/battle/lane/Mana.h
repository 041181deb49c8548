#pragma once

#include <algorithm>

#include "data/modes/CommanderLevelConfig.h"

// What one side pays its cards with. It comes in ticks.
struct Mana {
  int amount = 0;
  float sinceTick = 0;  // seconds

  // Whether a tick came. What the frame had beyond it is dropped.
  bool Regenerate(float seconds, const CommanderLevelConfig& rules) {
    sinceTick += seconds;
    if (sinceTick <= rules.manaRegenTimeCd) return false;
    sinceTick = 0;
    amount = std::min(amount + rules.manaRegenPerTick, rules.maxMana);
    return true;
  }
};
