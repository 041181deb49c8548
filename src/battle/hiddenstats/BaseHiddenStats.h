#pragma once

#include "engine/Component.h"
#include "records/HiddenStats.h"

class BaseCharacter;

namespace engine {
class Particles;
}

// An effect at work on a unit in battle. The registry makes one of the right kind for each record. It tries to start by
// itself, or with every hit that carries it, and goes with its unit.
class BaseHiddenStats : public engine::Component {
  DESCRIBED(BaseHiddenStats)

  HiddenStatsRef hiddenStats;                 // in the registry, its `hiddenType` says what the entry is for
  engine::Ref<engine::Particles> VFX_Visual;  // to be seen while it works
  engine::Ref<BaseCharacter> owner;           // whom it works on: for a debuff, who was hit
  bool isActive = false;                      // it has started
  bool isPlayVFX = false;
  int currentCount = 0;  // repetitions so far

  virtual void Initialize(HiddenStatsRef effect, BaseCharacter& unit);
  void onFrame() override { UpdateHiddenStats(); }
  void onStep() override { FixedUpdateHiddenStats(); }
  void onDisabled() override;
  virtual void UpdateHiddenStats() { OnPlayVFX(); }
  virtual void FixedUpdateHiddenStats() {}
  virtual void OnActionHiddenStats() {}  // starts it, if it can start now
  // Takes back what it has changed. A new set-up of its unit calls it, and so does its own end: once is enough.
  virtual void OnEndHiddenStats() {}
  virtual void SetOwner(BaseCharacter& unit);
  // While its unit turns into another one, its time runs on: it takes its change back, gets the new unit as its owner,
  // and makes its change again there.
  virtual void LetGo() {}
  virtual void GoOn() {}
  virtual void OnPlayVFX();
  virtual void PlayVFX_Visual();
  virtual void StopVFX_Visual();

  bool CheckActive() const;
  bool OnRate() const;  // draws once against the effect's chance
  // Health raised by the effect: by a share of all of it, or of what is missing when `typeHp` is 0.
  float ValueHpWithType(int typeHp) const;
  void OnReplayHiddenStats() { isActive = false; }

 protected:
  void SpawnText(std::string_view key) const;  // over its unit's health bar

 private:
  bool isShown = false;
};
