#pragma once

#include "battle/hiddenstats/SelfStartingHiddenStats.h"

// More bullets in each shot of the normal skills, or of the automatic ones. They share its damage, which grows by the
// record's `maxAmount`.
class HS_IncreaseBullet : public SelfStartingHiddenStats {
  DESCRIBED(HS_IncreaseBullet)

 private:
  void Change() override { AddBullets(1); }
  void Undo() override { AddBullets(-1); }
  void AddBullets(int sign);
};
