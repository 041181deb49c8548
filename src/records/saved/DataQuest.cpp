/*
 * Describes the quest records for the engine, with the list of claims in states marked as null
 * when empty.
 */
#include "records/saved/DataQuest.h"

REGISTER_TYPE(DataStateTask)
void DataStateTask::describe(engine::TypeBuilder<DataStateTask>& type) {
  ENGINE_FOR_EACH(ENGINE_ADD_MEMBER, DataStateTask, task, state, states, progress)
  type.nullWhenEmpty({"states"});
}
DESCRIBE(DataStateMilestone, void, id, state)
DESCRIBE(DataQuest, void, questType, milestone, stateTask, stateMilestone)
