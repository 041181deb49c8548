/*
 * Describes the saved place on the skill tree for the engine.
 */
#include "records/saved/DataSkillTree.h"

DESCRIBE(DataSkillTree, void, curIdx, curState, listCountDailyAdsCystalBlue)
