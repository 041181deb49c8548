/*
 * Each Refresh asks a manager whether its button or red dot should show. Most wait for home to
 * call them, while BtnEvent subscribes to the refresh event itself.
 */
#include "screens/home/RewardButtons.h"

#include "data/GameManager.h"
#include "quests/events/EventManager.h"
#include "quests/gifts/Gift7DayManager.h"
#include "quests/mail/MailManager.h"
#include "quests/tasks/QuestController.h"

DESCRIBE(BtnBeginnerQuest, HomeButton)
DESCRIBE(BtnGift7Day, HomeButton)
DESCRIBE(GiftMonthBtn, HomeButton)
DESCRIBE(MailBtn, HomeButton)
DESCRIBE(BtnEvent, HomeButton)

void BtnBeginnerQuest::Refresh() {
  object().setActive(QuestController::GetTimeSpanBeginnerQuest() > 0);
}

void BtnGift7Day::Refresh() {
  object().setActive(Gift7DayManager::Instance()->IsActive());
}

void GiftMonthBtn::Refresh() {
  QuestManager& quests = *QuestManager::Instance();
  // Must come before the two questions below, so that gifts which begin with this very refresh
  // already show.
  quests.ActiveGiftMonth();
  object().setActive(quests.IsActiveGiftMonth());
  noti->setActive(quests.HasNotiGiftMonth());
}

void MailBtn::Refresh() {
  noti->setActive(MailManager::Instance()->HasNoti());
}

void BtnEvent::onStarted() {
  GameManager::OnRefreshUI->add(this, &BtnEvent::Refresh);
  // The subscription brings later refreshes only, so the first state is set here.
  Refresh();
}

void BtnEvent::Refresh() {
  noti->setActive(EventManager::Instance()->HasNotiTabEvent());
}
