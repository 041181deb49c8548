#pragma once

#include "battle/hiddenstats/BaseHiddenStats.h"

// More damage for each enemy that has fallen in this battle, whoever has beaten it. A tank that is revived has it for
// the earlier ones too; one that is played late in the tournament hasn't.
class HS_DamageOnKill : public BaseHiddenStats {
  DESCRIBED(HS_DamageOnKill)

  void Initialize(HiddenStatsRef effect, BaseCharacter& unit) override;
  void SetOwner(BaseCharacter& unit) override;
  void UpdateHiddenStats() override;
  void OnActionHiddenStats() override;
  void OnEndHiddenStats() override;
  void LetGo() override;
  void GoOn() override { Apply(); }

 private:
  void Apply();

  int baseDamage = 0;         // of the unit without it
  int totalEnemyCurrent = 0;  // the kills of the battle that it has counted
  float collected = 0;        // so much more damage, which is cut to whole points only once
  int share = 0;              // what this effect has added
};
