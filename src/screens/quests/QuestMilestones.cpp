/*
 * Lays chests along a bar and fills the bar by the points reached. Each chest passes its pointer
 * events to the bar: a press shows its gifts, a release hides them, and a click claims them. The
 * milestones must share one questType, since the points are read for the first one's, and must
 * rise in their requirements, since each stretch of the bar starts where the last one ended.
 */
#include "screens/quests/QuestMilestones.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/interface/Pointer.h"
#include "framework/MasterHelper.h"
#include "framework/ui/UIExtention.h"
#include "quests/tasks/QuestController.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(QuestMilestoneBtn, engine::Component, bar, eventTrigger, objDone, objActive, noti, animator, txtMilestone,
         imgIcon)
DESCRIBE(QuestMilestones, engine::Component, milestoneBtnPf, holdAllMilestoneBtn, fillMilestone, fillTime, txtMilestone,
         listReward, offsetRwMilestone)

void QuestMilestoneBtn::onCreated() {
  // The handlers read bar when an event fires, not here, so it may be set after the chest is
  // created.
  eventTrigger->pressed.add(this, [this] { bar->onPointerDownMilestone(*this); });
  eventTrigger->released.add(this, [this] { bar->onPointerUpMilestone(); });
  eventTrigger->clicked.add(this, [this] { bar->onClickMilestoneBtn(*this); });
}

void QuestMilestoneBtn::Init(const DB_MilestoneQuest& d) {
  const QuestManager& quests = *QuestManager::Instance();
  const bool canClaim = quests.CanClaim(d);
  data = d;
  object().show();
  txtMilestone->setText(std::to_string(d.require));
  UIExtention::SetSprite(imgIcon, d.icon);
  objDone->setActive(quests.IsClaimMilestone(d.questType, d.Id));
  objActive->setActive(canClaim);
  noti->setActive(canClaim);
  animator->switchOn(canClaim);
  if (!canClaim) animator->rewind();
}

void QuestMilestones::InitMilestone(const std::vector<DB_MilestoneQuest>& milestones) {
  // An empty list has no first milestone to take the type from, so it counts as 0 points.
  const int points = milestones.empty() ? 0 : QuestManager::Instance()->GetMileStone(milestones.front().questType);
  // The chests stand at equal distances, each at the end of its share: on a width of 600, three of
  // them stand at 200, 400 and 600.
  const float share = holdAllMilestoneBtn->get<engine::Frame>()->size().x / static_cast<float>(milestones.size());
  MasterHelper::InitListObj(milestones.size(), milestoneBtnPf, listMilestone, holdAllMilestoneBtn,
                            [&](QuestMilestoneBtn& chest, std::size_t i) {
                              chest.Init(milestones[i]);
                              chest.object().get<engine::Frame>()->setX(share * static_cast<float>(i + 1));
                            });
  txtMilestone->setText(std::to_string(points));
  // A fill still running from an earlier call is stopped, so that two don't move the bar at once.
  engine::tween::stop(*fillMilestone);
  engine::tween::fill(*fillMilestone, FillOf(points, milestones), fillTime);
}

// Each stretch between chests weighs the same, however many points it takes. With requirements 20,
// 50 and 100 and 35 points, it adds ShareOf(35, 20) and ShareOf(15, 30), leaves out the third
// because 35 is below 50, and divides by 3.
float QuestMilestones::FillOf(int points, const std::vector<DB_MilestoneQuest>& milestones) {
  float shares = 0;
  for (int lower = 0; const DB_MilestoneQuest& chest : milestones) {
    if (points >= lower) shares += ShareOf(points - lower, chest.require - lower);
    lower = chest.require;
  }
  return milestones.empty() ? 0 : shares / static_cast<float>(milestones.size());
}

void QuestMilestones::onClickMilestoneBtn(const QuestMilestoneBtn& chest) {
  QuestController::Claim(DB_MilestoneQuest(chest.data));  // a copy, because the claim fills the chest anew
}

// The preview of a chest at the bar's end would hang over the edge.
void QuestMilestones::onPointerDownMilestone(const QuestMilestoneBtn& chest) {
  listReward->object().show();
  listReward->object().moveToEnd();
  listReward->Init(chest.data.gifts);
  engine::Frame& preview = *listReward->object().get<engine::Frame>();
  const engine::Vec2 place = chest.object().get<engine::Frame>()->position() + offsetRwMilestone;
  // Half the preview's width is kept free at the right end: with a width of 600 and a preview of
  // 200, x is at most 500. The left end has no such limit.
  const float furthest = holdAllMilestoneBtn->get<engine::Frame>()->size().x - preview.size().x / 2;
  preview.setPosition({std::min(place.x, furthest), place.y});
}

void QuestMilestones::onPointerUpMilestone() {
  listReward->object().hide();
}
