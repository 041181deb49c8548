/*
 * Registers a gameplay screen without described fields of its own.
 */
#include "screens/UiTowerOfTrialsGameplay.h"

DESCRIBE(UiTowerOfTrialsGameplay, UIGamePlay)
