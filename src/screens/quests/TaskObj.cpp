/*
 * Draws rows of quests and passes a claim on one of them to QuestController. InitTask sorts its
 * own copy of the tasks and fills each row from the task at the same place, while the row asks
 * QuestManager for its progress and claim state. A row keeps the task it was last given, and a
 * claim hands that one over, so Init must come first.
 */
#include "screens/quests/TaskObj.h"

#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Scroll.h"
#include "framework/MasterHelper.h"
#include "framework/SortCtrl.h"
#include "framework/ui/Localized.h"
#include "framework/ui/NumberText.h"
#include "quests/tasks/QuestController.h"
#include "widgets/FillBar.h"

DESCRIBE(TaskObj, ClaimRow, fill, txtDes, txtProgress, imgMilestone, txtMilestone)
DESCRIBE(TaskList, engine::Component, taskPf, holdAllTask)

namespace {

std::string textOf(const DB_Task& task) {
  if (task.desValue.empty()) return Localized(task.des, task.require);
  const std::vector<engine::FormatValue> values(task.desValue.begin(), task.desValue.end());
  return engine::format(MutilLanguage::getStringWithKeyNormal(task.des), std::span(values));
}

}

void TaskObj::Init(const DB_Task& d) {
  const QuestManager& quests = *QuestManager::Instance();
  const int count = quests.GetProgressTask(d.type, d.name);
  ShowRow(d.gifts, quests.CanClaim(d), quests.IsClaimed(d));
  // The first Init finds data empty and puts the bar straight at its share, 0.3 for 3 of 10. A
  // later one leaves it to the tween to move the bar from where it stands.
  if (!std::exchange(data, d)) fill->setFill(ShareOf(count, d.require));
  engine::tween::stop(*fill);
  engine::tween::fill(*fill, ShareOf(count, d.require), 0.3f).delay(0.1f);
  txtDes->setText(textOf(d));
  txtProgress->setText(Reached(count, d.require));
  imgMilestone->setActive(d.milestone > 0);
  txtMilestone->setText(engine::format("x{0}", d.milestone));
}

void TaskObj::OnClickClaim() {
  QuestController::Claim(DB_Task(*data));  // a copy, because the claim fills this row anew
}

void TaskList::InitTask(std::vector<DB_Task> tasks) {
  const QuestManager& quests = *QuestManager::Instance();
  SortCtrl::Sort(tasks, [&](const DB_Task& x, const DB_Task& y) {
    return quests.IsComplete(x) ? !quests.IsClaimed(x) : !quests.CanClaim(y);
  });
  MasterHelper::InitListObj(tasks.size(), taskPf, listTask, holdAllTask,
                            [&](TaskObj& row, std::size_t i) { row.Init(tasks[i]); });
}

void TaskList::ScrollToTop() {
  object().get<engine::Scroll>()->setOffset({});
}
