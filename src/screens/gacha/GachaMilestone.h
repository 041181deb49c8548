#pragma once

#include "engine/Component.h"
#include "gacha/pulls/Gacha.h"

namespace engine {
class ClipPlayer;
class Image;
class Label;
}
class ResUi;

// What pulling again leads to: the bar to the week's next reward, and how far the guaranteed rarities are.
class GachaMilestone : public engine::Component {
  DESCRIBED(GachaMilestone)

  EGacha gacha = EGacha::Tank;
  std::string claimTag;  // the reason under which a reward is granted

  engine::Ref<engine::Image> progressBar;
  engine::Ref<engine::Label> txtProgress;
  engine::Ref<engine::Label> txtDesProgress;  // on the gacha screen; the shop has no room for it
  engine::Ref<ResUi> mileStoneReward;         // pressed, it is claimed
  engine::Ref<engine::ClipPlayer> rewardAnimation;
  engine::Ref<engine::Object> rewardNoti;
  engine::Ref<engine::Label> txtCountReceiveEpic;
  engine::Ref<engine::Label> txtCountReceiveLegend;  // only on the page of the tank cards

  void Refresh();

 private:
  void ShowMilestone(const PullMilestone& milestone);
  void ShowCompleted();
  void ShowGuarantees();
  void OnClaimMilestoneProgress();
};
