/*
 * Tells the engine which fields a skill tree record has.
 */
#include "records/DataSkillTree.h"

DESCRIBE(DataSkillTree, void, curIdx, curState, listCountDailyAdsCystalBlue)
