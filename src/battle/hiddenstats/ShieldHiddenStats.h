#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"
#include "battle/units/BarCharacter.h"

// An effect that puts a shield on the health bar. A bar has room for one shield, so a second one waits for its turn
// instead of pushing the first away.
class ShieldHiddenStats : public SelfStartingHiddenStats {
  DESCRIBED(ShieldHiddenStats)

  void OnPlayVFX() override;
  void LetGo() override {}  // the health bar hands its shield over
  void GoOn() override {}

 protected:
  bool HasRoom() const;
  void Raise(int strength, HPBarType type, int segments);

 private:
  void Undo() override;
  bool IsUp() const;

  int raised = -1;  // the number that the bar gave this shield
};
