/*
 * Draws the state of one gacha's pulls, which it asks for anew at each Refresh instead of keeping
 * counts of its own. Refresh shows either the next milestone or the completed state, and then the
 * guarantee lines in both cases. A claim ends in another Refresh, which moves the bar on to
 * whatever comes next.
 */
#include "screens/gacha/GachaMilestone.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "framework/ui/Localized.h"
#include "framework/ui/NumberText.h"
#include "framework/ui/UIManager.h"
#include "widgets/FillBar.h"
#include "widgets/resources/ResUi.h"

DESCRIBE(GachaMilestone, engine::Component, gacha, claimTag, progressBar, txtProgress, txtDesProgress, mileStoneReward,
         rewardAnimation, rewardNoti, txtCountReceiveEpic, txtCountReceiveLegend)

void GachaMilestone::Refresh() {
  const auto milestone = Gacha(gacha).NextMilestone();
  mileStoneReward->object().setActive(milestone.has_value());
  if (milestone) {
    ShowMilestone(*milestone);
  } else {
    ShowCompleted();
  }
  ShowGuarantees();
}

void GachaMilestone::ShowMilestone(const PullMilestone& milestone) {
  // Pulls may go beyond the goal: 12 pulls for 10 would give -2, which becomes 0 and selects the
  // text for a reached milestone.
  const int missing = std::max(0, milestone.require - milestone.pulls);
  if (txtDesProgress) {
    txtDesProgress->setText(missing > 0 ? Localized("gacha_milestone_x", missing)
                                        : Localized("gacha_milestone_reached"));
  }
  txtProgress->setText(Reached(milestone.pulls, milestone.require));
  progressBar->setFill(ShareOf(milestone.pulls, milestone.require));
  rewardNoti->setActive(milestone.IsReached());
  if (milestone.IsReached()) {
    mileStoneReward->InitClaim(milestone.reward, [this] { OnClaimMilestoneProgress(); });
    rewardAnimation->play();
  } else {
    mileStoneReward->Init(milestone.reward);
    // Rewound as well as stopped, so that the reward doesn't stay frozen midway through its clip.
    rewardAnimation->rewind();
    rewardAnimation->stop();
  }
}

void GachaMilestone::ShowCompleted() {
  if (txtDesProgress) txtDesProgress->setText(Localized("gacha_milestones_done"));
  txtProgress->setText(Localized("gacha_completed"));
  progressBar->setFill(1);
}

void GachaMilestone::ShowGuarantees() {
  const char* const key = gacha == EGacha::Tank   ? "epic_tank_in_x"
                          : gacha == EGacha::Item ? "epic_item_in_x"
                                                  : "blue_item_in_x";
  // The slot machines count their pulls without ever meeting a guarantee, so a count may be overdue.
  const auto line = [](std::string_view key, int pulls) { return Localized(key, std::max(1, pulls)); };
  // A count of 0 or -3 is shown as 1.
  txtCountReceiveEpic->setText(line(key, Gacha(gacha).PullsToGuarantee()));
  if (!txtCountReceiveLegend) return;
  txtCountReceiveLegend->object().setActive(gacha == EGacha::Tank);
  txtCountReceiveLegend->setText(line("legend_tank_in_x", Gacha(gacha).PullsToLegend()));
}

void GachaMilestone::OnClaimMilestoneProgress() {
  // Claims first, since Refresh asks for the next milestone and would otherwise find this one
  // still open.
  Gacha(gacha).ClaimMilestone(claimTag);
  Refresh();
}
