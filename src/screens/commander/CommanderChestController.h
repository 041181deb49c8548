#pragma once

#include "engine/Component.h"

namespace engine {
class Button;
class Image;
}

class ListResUi;

// The chest of one rank. It can be claimed once in each tournament, when the player's best elo has reached the rank.
class CommanderChest : public engine::Component {
  DESCRIBED(CommanderChest)

  engine::Ref<engine::Button> notOpenedButton, openingButton, openedButton;  // locked, to be claimed, claimed
  engine::Ref<engine::Image> rankIcon;

  void Init(int idx);
  void ClaimReward();

  void onCreated() override;

 private:
  int _idx = 0;
};

// The row of chests in the lobby. While a finger is on one, a strip shows what is in it.
class CommanderChestController : public engine::Component {
  DESCRIBED(CommanderChestController)

  std::vector<engine::Ref<CommanderChest>> commanderChests;  // by rank
  engine::Ref<engine::Image> rewardBarFill;
  std::vector<float> progressBarFillForChest;  // by rank
  engine::Ref<ListResUi> listReward;           // the strip: a grid beside the chests
  engine::Vec2 offsetRwMilestone;

  void Init();
  void onPointerDownMilestone(int idx, int max);
  void onPointerUpMilestone();

  void onCreated() override;
};
