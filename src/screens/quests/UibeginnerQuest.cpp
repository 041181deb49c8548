/*
 * Shows the beginner's quests of one chosen day, with a button for each day and a bar of chests
 * common to them. Show and the day buttons go through onClickDayBtn, which stores the day before
 * RefreshUI reads it for the selected button and the rows. onStep counts down the time left and
 * closes the screen at zero.
 */
#include "screens/quests/UibeginnerQuest.h"

#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/MasterHelper.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/TimeLeft.h"
#include "framework/ui/UIManager.h"
#include "quests/tasks/QuestController.h"
#include "screens/quests/QuestMilestones.h"
#include "screens/quests/TaskObj.h"
#include "widgets/ButtonSprite.h"

DESCRIBE(ButtonDayObj, engine::Component, btn, txtDay, objLock, ohjNoti)
DESCRIBE(UibeginnerQuest, UIBase, btnDayPf, holdDayBtn, spDayBtn, milestones, listTaskObj, txtTime)

void ButtonDayObj::Init(int day, bool isLock, bool hasNoti) {
  object().show();
  txtDay->setText(Localized("Day_x", day));
  objLock->setActive(isLock);
  btn->setUsable(!isLock);
  // A locked day shows no mark, even if it has something to tell.
  ohjNoti->setActive(hasNoti && !isLock);
}

// It opens on the day before the newest, whose quests are the likeliest to be done.
void UibeginnerQuest::Show(std::function<void()> onHideDone) {
  UIBase::Show(std::move(onHideDone));
  const int chests = engine::countOf(QuestManager::Instance()->_dbBeginnerQuest->milestones);
  // With 7 chests, a day index of 3 opens 2, an index of 0 is held at 0, and an index of 10 opens
  // 6, the last day that the chests allow.
  onClickDayBtn(std::max(std::min(QuestManager::dayIndexbeginnerQuest(), chests) - 1, 0));
}

void UibeginnerQuest::onClickDayBtn(int idxDay) {
  dayIdx = idxDay;
  RefreshUI();
  listTaskObj->ScrollToTop();
}

void UibeginnerQuest::RefreshUI() {
  const QuestManager& quests = *QuestManager::Instance();
  const DB_BeginnerQuestSO& table = *quests._dbBeginnerQuest;
  const int wired = engine::countOf(listDayBtn);
  MasterHelper::InitListObj(
      table.data.size(), btnDayPf, listDayBtn, holdDayBtn, [&](ButtonDayObj& day, std::size_t at) {
        const int i = static_cast<int>(at);
        // Buttons from before this refresh already have their handler, and a second one would run
        // the click twice.
        if (i >= wired) BindClick(day.btn, this, [this, i] { onClickDayBtn(i); });
        // Days count from 0 here and from 1 on the label: at day index 2, the buttons for days 1
        // to 3 are open and day 4 is locked.
        day.Init(i + 1, i > QuestManager::dayIndexbeginnerQuest(), quests.HasNotiBeginnerQuest(i));
        SetButtonSprite(day.btn, spDayBtn, i == dayIdx);
      });
  milestones->InitMilestone(table.milestones);
  listTaskObj->InitTask(quests.TiersOnOffer(engine::at(table.data, dayIdx).data));
}

void UibeginnerQuest::onStep() {
  const std::int64_t left = QuestController::GetTimeSpanBeginnerQuest();
  txtTime->setText(Localized("time_remain_x", TimeLeft::GreenClock(left)));
  if (left > 0) return;
  Hide();
  UIManager::Instance()->RefreshUI();
}
