/*
 * Registers a kind that adds no step of its own to BaseHiddenStats.
 */
#include "battle/hiddenstats/HS_KillImmediatly.h"

DESCRIBE(HS_KillImmediatly, BaseHiddenStats)
