#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"

// What a hit does to the unit for a time. A further hit starts the time anew, and adds nothing unless it is stronger.
class DebuffHiddenStats : public BaseHiddenStats {
  DESCRIBED(DebuffHiddenStats)

  void OnEndHiddenStats() override;
  void LetGo() override;
  void GoOn() override;

 protected:
  virtual void Apply() {}
  virtual void Lift() {}
  virtual std::string_view Name() const { return {}; }  // the key of what is written over the unit

  void Strike();
  void Release();

 private:
  void Announce() const;
  engine::Routine Last();

  HiddenStatsRef applied;  // the strongest of those that have hit
  engine::RoutineHandle corou;
};
