/*
 * Registers a gameplay screen whose one described field is a countdown.
 */
#include "screens/UiCampainGameplay.h"

#include "screens/CountDown.h"

DESCRIBE(UiCampainGameplay, UIGamePlay, countDown)
