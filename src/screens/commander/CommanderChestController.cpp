/*
 * Shows one chest for each rank, lets the player claim those that are full, and shows the content
 * of a chest while it is pressed. The index of a chest is also its rank, and the same number finds
 * its reward, its icon and its step of the progress bar. Init must run again after the best rank
 * or a claim has changed, because the chests keep no state but their index.
 */
#include "screens/commander/CommanderChestController.h"

#include "data/DataManager.h"
#include "data/modes/CommanderDataManager.h"
#include "data/modes/CommanderLevelConfig.h"
#include "engine/At.h"
#include "engine/interface/Button.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/interface/Layout.h"
#include "framework/ui/BindClick.h"
#include "framework/ui/UIExtention.h"
#include "framework/ui/UIManager.h"
#include "sdk/analytics/LogServer.h"
#include "widgets/resources/ListResUi.h"

DESCRIBE(CommanderChest, engine::Component, notOpenedButton, openingButton, openedButton, rankIcon)
DESCRIBE(CommanderChestController, engine::Component, commanderChests, rewardBarFill, progressBarFillForChest,
         listReward, offsetRwMilestone)

using engine::at;

namespace {

const std::vector<DataResource>& rewardOf(int chest) {
  return at(CommanderLevelConfig::Current().commanderChestReward, chest).chestReward;
}

}

// ---- A chest

void CommanderChest::onCreated() {
  BindClick(openingButton, this, &CommanderChest::ClaimReward);
}

void CommanderChest::Init(int idx) {
  _idx = idx;
  // With a best rank of 2, chests 0 to 2 are reached and chest 3 is locked. A reached chest that
  // isn't full has been claimed.
  const bool isReached = CommanderDataManager::Current().BestRank() >= idx;
  const bool isFull = CommanderDataManager::Current().IsChestFull(idx);
  UIExtention::SetSprite(rankIcon, at(CommanderLevelConfig::Current().rankIcon, idx));
  notOpenedButton->object().setActive(!isReached);
  openingButton->object().setActive(isFull);
  openedButton->object().setActive(isReached && !isFull);
}

void CommanderChest::ClaimReward() {
  // The claim is recorded before the reward is given, and the refresh comes last so that the
  // screens read the new state.
  CommanderDataManager::Current().ClaimCommanderChest(_idx);
  DataManager::Instance()->ReceiveRes(ETypeReceiveGiftt::popup, LogServer::OpenCommanderChest, rewardOf(_idx));
  UIManager::Instance()->RefreshUI();
}

// ---- The row

void CommanderChestController::onCreated() {
  const int count = engine::countOf(commanderChests);
  for (int idx = 0; idx < count; ++idx) {
    const CommanderChest& chest = *at(commanderChests, idx);
    // A chest changes its button with its state, so all three get the same handlers and the
    // content can be seen in each state.
    for (const auto& button : {chest.notOpenedButton, chest.openingButton, chest.openedButton}) {
      button->pressed.add(this, [=, this] { onPointerDownMilestone(idx, count); });
      button->released.add(this, &CommanderChestController::onPointerUpMilestone);
    }
  }
}

void CommanderChestController::Init() {
  listReward->object().hide();
  // The fill is looked up and not computed, so the list needs a value for each rank that can be
  // the best one.
  rewardBarFill->setFill(at(progressBarFillForChest, CommanderDataManager::Current().BestRank()));
  for (int idx = 0; const auto& chest : commanderChests) chest->Init(idx++);
}

// At the ends of the row the strip moves inward, to stay on the screen.
void CommanderChestController::onPointerDownMilestone(int idx, int max) {
  constexpr float Slack = 10;
  engine::Object& strip = listReward->object();
  strip.show();
  listReward->Init(rewardOf(idx));

  const engine::Grid& grid = *strip.get<engine::Grid>();
  const auto cells = static_cast<float>(rewardOf(idx).size());
  // A row of n cells has n - 1 gaps. Three cells of 100 with gaps of 10 and a padding of 20 in all
  // make 300 + 20 + 20 + 10 = 350.
  const float width = grid.cellSize.x * cells + grid.spacing.x * (cells - 1) + grid.padding.sum().x + Slack;
  // At a width of 350 the strip moves 175 to the left for the last chest and 175 to the right for
  // the first. A lone chest counts as the last.
  const float inward = idx == max - 1 ? -width / 2 : idx == 0 ? width / 2 : 0;
  const engine::Vec2 chest = engine::Frame::of(at(commanderChests, idx)->object())->position();
  engine::Frame::of(strip)->setWidth(width);
  engine::Frame::of(strip)->setPosition(chest + offsetRwMilestone + engine::Vec2{inward, 0});
}

void CommanderChestController::onPointerUpMilestone() {
  listReward->object().hide();
}
