#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"

// What a hit does to the unit for a time. Further hits add no strength, but it ends only when the last of them would.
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
