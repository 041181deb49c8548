/*
 * Shows one quest and pays for it when its button is clicked. Whether it is complete or claimed is
 * asked of QuestManager each time and not kept in the row, so the refresh after a claim is enough
 * to redraw it.
 */
#include "screens/minigames/MinigameTask.h"

#include "data/DataManager.h"
#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/Localized.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "quests/tasks/QuestManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/ButtonSprite.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(MinigameTask, engine::Component, txtDes, btnClaim, background, spClaim, spBg, ui, txtAmount, questDone, noti)

namespace {

bool isComplete(const DB_Task& task) {
  return QuestManager::Instance()->GetProgressTask(task.type, task.name) >= task.require;
}
bool isClaimed(const DB_Task& task) {
  return QuestManager::Instance()->IsClaimTask(task.type, task.name, 0);
}

}

void MinigameTask::onCreated() {
  BindClick(btnClaim, this, &MinigameTask::OnClickClaim);
}

void MinigameTask::Init(const DB_Task& task) {
  // Only the address is kept, so the task has to outlive the row or its next Init.
  data = &task;
  txtDes->setText(Localized(task.des, task.require));
  SetButtonSprite(btnClaim, spClaim, isComplete(task));
  btnClaim->object().setActive(!isClaimed(task));
  btnClaim->setUsable(isComplete(task));
  UIExtention::SetSprite(background, spBg.at(isClaimed(task)));
  if (questDone) questDone->setActive(isClaimed(task));
  if (noti) noti->setActive(isComplete(task));
  // The lines below need a first gift. The row shows that one alone, while a claim pays the whole
  // list.
  if (task.gifts.empty()) return;
  if (ui) ui->Init(task.gifts.front());
  if (txtAmount) txtAmount->setText("+" + std::to_string(task.gifts.front().amount));
}

void MinigameTask::OnClickClaim() {
  const DB_Task& task = *data;
  // Asked again at the click, as the row may have been drawn before the state changed.
  if (!isComplete(task) || isClaimed(task)) return;
  // The claim is recorded before the gifts are paid, so another click in the meantime is turned
  // away by the check above.
  QuestManager::Instance()->SetClaimTask(task.type, task.name, 0, true);
  QuestManager::Instance()->AddMileStone(task.type, task.milestone, true);
  const std::string where = engine::format("{0}_{1}", LogServer::Quest, engine::nameOf(task.type));
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, where, task.gifts);
  UIManager::Instance()->RefreshUI();
}
