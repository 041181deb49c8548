#pragma once

#include "battle/hud/UIGamePlay.h"

class UiTowerOfTrialsGameplay : public UIGamePlay {
  DESCRIBED(UiTowerOfTrialsGameplay)
};
