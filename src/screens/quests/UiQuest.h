/*
 * Declares a screen that uses one list of rows and one bar for two of its tabs and a second list
 * for the third.
 */
#pragma once

#include "framework/ui/UIBase.h"
#include "records/enums/Quests.h"

class QuestMilestones;
class TaskList;

// The daily quests, the weekly ones and the achievements, each under its tab.
class UiQuest : public UIBase {
  DESCRIBED(UiQuest)

  engine::Ref<engine::Button> btnDaily, btnWeekly, btnAchievement;
  std::vector<std::string> spBtnLeft;  // normal, selected
  engine::Ref<engine::Object> tabQuest, tabAchievement;
  engine::Ref<QuestMilestones> milestones;
  engine::Ref<TaskList> listTask, listTaskAchievement;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override;

 private:
  void OnClickDaily() { OnClickTab(EQuestType::Daily); }
  void OnClickWeekly() { OnClickTab(EQuestType::Weekly); }
  void OnClickAchievement() { OnClickTab(EQuestType::Achievement); }
  // Also scrolls the list to its top, which a plain RefreshUI leaves where it is.
  void OnClickTab(EQuestType list);

  // Show opens on this tab, so it is Daily until another one is clicked.
  EQuestType tab = EQuestType::Daily;
};
