/*
 * Shows one of three lists of quests and switches between them. The tab buttons and Show go
 * through OnClickTab, which stores the tab before RefreshUI reads it to pick the buttons' sprites,
 * the page and the table. Daily and weekly quests share one list and one bar of chests, so each
 * refresh fills both anew from the chosen table.
 */
#include "screens/quests/UiQuest.h"

#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "framework/ui/BindClick.h"
#include "quests/tasks/QuestManager.h"
#include "screens/quests/QuestMilestones.h"
#include "screens/quests/TaskObj.h"
#include "widgets/ButtonSprite.h"
#include "widgets/FillBar.h"

DESCRIBE(UiQuest, UIBase, btnDaily, btnWeekly, btnAchievement, spBtnLeft, tabQuest, tabAchievement, milestones,
         listTask, listTaskAchievement)

void UiQuest::Setup() {
  UIBase::Setup();
  BindClick(btnDaily, this, &UiQuest::OnClickDaily);
  BindClick(btnWeekly, this, &UiQuest::OnClickWeekly);
  BindClick(btnAchievement, this, &UiQuest::OnClickAchievement);
  // The bar moves to its place from here, not from empty.
  const QuestManager& quests = *QuestManager::Instance();
  // The last chest's requirement is the full bar: 50 points of 200 start it at 0.25. back() needs
  // the table to have at least one chest.
  const int ofLastChest = quests._dbDailyQuest->milestones.back().require;
  milestones->fillMilestone->setFill(ShareOf(quests.GetMileStone(EQuestType::Daily), ofLastChest));
}

void UiQuest::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  OnClickTab(tab);
}

void UiQuest::OnClickTab(EQuestType list) {
  tab = list;
  RefreshUI();
  (tab == EQuestType::Achievement ? listTaskAchievement : listTask)->ScrollToTop();
}

void UiQuest::RefreshUI() {
  const QuestManager& quests = *QuestManager::Instance();
  const bool isAchievement = tab == EQuestType::Achievement;
  SetButtonSprite(btnDaily, spBtnLeft, tab == EQuestType::Daily);
  SetButtonSprite(btnWeekly, spBtnLeft, tab == EQuestType::Weekly);
  SetButtonSprite(btnAchievement, spBtnLeft, isAchievement);
  tabQuest->setActive(!isAchievement);
  tabAchievement->setActive(isAchievement);
  // Achievements have no chests, so the bar is left alone here.
  if (isAchievement) return listTaskAchievement->InitTask(quests.TiersOnOffer(quests._dbAchievementQuest->tasks));

  const DB_QuestSO& list = tab == EQuestType::Daily ? *quests._dbDailyQuest : *quests._dbWeeklyQuest;
  listTask->InitTask(list.data.tasks);
  milestones->InitMilestone(list.milestones);
}
