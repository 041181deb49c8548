#pragma once

#include "framework/ui/UIBase.h"

namespace engine {
class Label;
}
class QuestMilestones;
class TaskList;

// The button of one of the beginner's days.
class ButtonDayObj : public engine::Component {
  DESCRIBED(ButtonDayObj)

  engine::Ref<engine::Button> btn;
  engine::Ref<engine::Label> txtDay;
  engine::Ref<engine::Object> objLock, ohjNoti;

  void Init(int day, bool isLock, bool hasNoti);
};

// A new player's quests, day by day, under one bar of chests. It closes when their time is over.
class UibeginnerQuest : public UIBase {
  DESCRIBED(UibeginnerQuest)

  engine::Ref<ButtonDayObj> btnDayPf;
  engine::Ref<engine::Object> holdDayBtn;
  std::vector<std::string> spDayBtn;  // normal, selected
  engine::Ref<QuestMilestones> milestones;
  engine::Ref<TaskList> listTaskObj;
  engine::Ref<engine::Label> txtTime;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;
  void onStep() override;

 private:
  void onClickDayBtn(int idxDay);

  std::vector<engine::Ref<ButtonDayObj>> listDayBtn;
  int dayIdx = 0;  // on view
};
