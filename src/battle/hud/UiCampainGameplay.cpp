/*
 * Describes the countDown field; all behaviour is inherited from UIGamePlay unchanged.
 */
#include "battle/hud/UiCampainGameplay.h"

#include "battle/hud/CountDown.h"

DESCRIBE(UiCampainGameplay, UIGamePlay, countDown)
