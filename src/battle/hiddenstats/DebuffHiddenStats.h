#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"

// What a hit does to the unit for a time. A further hit adds no strength, but its own time begins, unless more is left.
class DebuffHiddenStats : public BaseHiddenStats {
  DESCRIBED(DebuffHiddenStats)

  void UpdateHiddenStats() override;
  void OnEndHiddenStats() override { Release(); }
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

  HiddenStatsRef applied;  // the first of those that have hit
  double end = 0;          // in game time
};
