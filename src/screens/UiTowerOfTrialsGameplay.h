/*
 * Adds no fields or behaviour of its own to UIGamePlay.
 */
#pragma once

#include "screens/UIGamePlay.h"

class UiTowerOfTrialsGameplay : public UIGamePlay {
  DESCRIBED(UiTowerOfTrialsGameplay)
};
