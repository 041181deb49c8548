#pragma once

#include "records/tables/DB_Quest.h"
#include "screens/quests/ClaimRow.h"

namespace engine {
class Image;
class Label;
}

// The row of a quest, or of the tier of an achievement.
class TaskObj : public ClaimRow {
  DESCRIBED(TaskObj)

  engine::Ref<engine::Image> fill;
  engine::Ref<engine::Label> txtDes, txtProgress;
  engine::Ref<engine::Object> imgMilestone;  // hidden for a quest without points
  engine::Ref<engine::Label> txtMilestone;

  void Init(const DB_Task& d);

 private:
  void OnClickClaim() override;

  std::optional<DB_Task> data;
};

// Rows of quests: the claimable ones first, the claimed ones last.
class TaskList : public engine::Component {
  DESCRIBED(TaskList)

  engine::Ref<TaskObj> taskPf;
  engine::Ref<engine::Object> holdAllTask;

  void InitTask(std::vector<DB_Task> tasks);
  void ScrollToTop();

 private:
  std::vector<engine::Ref<TaskObj>> listTask;
};
