#pragma once

#include "engine/Component.h"
#include "records/tables/DB_Quest.h"

namespace engine {
class ClipPlayer;
class Image;
class Label;
class Pointer;
}
class ListResUi;
class QuestMilestones;

// A chest on the bar of a list's points. A click claims it; while it is held, it shows what it holds.
class QuestMilestoneBtn : public engine::Component {
  DESCRIBED(QuestMilestoneBtn)

  engine::Ref<QuestMilestones> bar;
  engine::Ref<engine::Pointer> eventTrigger;
  engine::Ref<engine::Object> objDone, objActive, noti;
  engine::Ref<engine::ClipPlayer> animator;  // runs while it can be claimed
  engine::Ref<engine::Label> txtMilestone;
  engine::Ref<engine::Image> imgIcon;

  DB_MilestoneQuest data;

  void Init(const DB_MilestoneQuest& d);
  void onCreated() override;
};

// The points of a list of quests, on a bar of which each chest has an equal share.
class QuestMilestones : public engine::Component {
  DESCRIBED(QuestMilestones)

  engine::Ref<QuestMilestoneBtn> milestoneBtnPf;
  engine::Ref<engine::Object> holdAllMilestoneBtn;  // as wide as the bar
  engine::Ref<engine::Image> fillMilestone;
  float fillTime = 0.1f;  // seconds
  engine::Ref<engine::Label> txtMilestone;
  engine::Ref<ListResUi> listReward;  // stands beside the chests
  engine::Vec2 offsetRwMilestone;

  void InitMilestone(const std::vector<DB_MilestoneQuest>& milestones);
  static void onClickMilestoneBtn(const QuestMilestoneBtn& chest);
  void onPointerDownMilestone(const QuestMilestoneBtn& chest);
  void onPointerUpMilestone();
  void onEnabled() override { onPointerUpMilestone(); }

  static float FillOf(int points, const std::vector<DB_MilestoneQuest>& milestones);

 private:
  std::vector<engine::Ref<QuestMilestoneBtn>> listMilestone;
};
