#include "records/saved/DataQuest.h"

DESCRIBE(DataStateTask, void, task, state, states, progress)
DESCRIBE(DataStateMilestone, void, id, state)
DESCRIBE(DataQuest, void, questType, milestone, stateTask, stateMilestone)
