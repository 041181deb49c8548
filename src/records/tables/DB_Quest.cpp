#include "records/tables/DB_Quest.h"

DESCRIBE(DB_Task, void, des, name, require, milestone, gifts)
DESCRIBE(DB_Quest, void, questType, tasks)

void DB_Quest::Init() {
  for (int id = 0; DB_Task & task : tasks) {
    task.id = id++;
    task.type = questType;
  }
}
