#pragma once

#include "battle/hud/UIGamePlay.h"

// The display of a tower's battle, which adds nothing to the usual one.
class UiTowerOfTrialsGameplay : public UIGamePlay {
  DESCRIBED(UiTowerOfTrialsGameplay)
};
