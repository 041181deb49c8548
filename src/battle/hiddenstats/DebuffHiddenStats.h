#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"

// What a hit does to the unit for a time. A further hit starts the time anew, and adds nothing unless it is stronger.
class DebuffHiddenStats : public BaseHiddenStats {
  DESCRIBED(DebuffHiddenStats)

  void OnEndHiddenStats() override;

 protected:
  virtual void Apply() {}
  virtual void Lift() {}

  void Strike();
  void Release();
  // Ordinary enemies come in crowds, and texts over all of them would hide the battle.
  void Announce(const std::string& text) const;

 private:
  engine::Routine Last();

  HiddenStatsRef applied;  // the strongest of those that have hit
  engine::RoutineHandle corou;
};
