#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"

// An effect that tries to start when it is made and again in every frame, until its condition holds. Started again, it
// first takes back what it had done, so that nothing counts twice.
class SelfStartingHiddenStats : public BaseHiddenStats {
  DESCRIBED(SelfStartingHiddenStats)

  void Initialize(HiddenStatsRef effect, BaseCharacter& unit) override;
  void UpdateHiddenStats() override;
  void OnActionHiddenStats() override;
  void OnEndHiddenStats() override;
  void LetGo() override;
  void GoOn() override;

 protected:
  // One change, which ends after the record's `durationUse` if it has one.
  virtual engine::Routine Run();
  virtual void Change() {}
  // Takes back this effect's own share only: other effects may have changed the same number in the meantime.
  virtual void Undo() {}

  void Begin();
  void Finish();
  // By how much the record raises a value.
  float Gain(float value) const;
  int WholeGain(int value) const;

 private:
  engine::RoutineHandle running;
  bool isChanged = false;
};
