/*
 * Describes a UIGamePlay that has no fields or overrides of its own.
 */
#include "battle/hud/UiTowerOfTrialsGameplay.h"

DESCRIBE(UiTowerOfTrialsGameplay, UIGamePlay)
