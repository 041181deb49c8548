#pragma once

#include "data/Prize.h"
#include "framework/ui/UIBase.h"
#include "gacha/minigames/ThreeChests.h"

namespace engine {
class Particles;
class Skeleton;
}
class ListResUi;

// One of the three chests.
class MinigameChestBehavior : public engine::Component {
  DESCRIBED(MinigameChestBehavior)

  engine::Ref<engine::Button> button;
  engine::Ref<engine::Skeleton> skeletonView;
  std::string openTap, open, idle;  // animations: opened by the player, revealed, waiting
  engine::Ref<ListResUi> listResUi;
  engine::Ref<engine::Object> glow, glow2;
  engine::Ref<engine::Particles> fxOpen;

  // Closed, and not yet to be tapped.
  void Init();
  void OnAnimationDone();  // the clip of its appearance calls it
  void OpenByTap(const std::vector<DataResource>& content);
  void Reveal(const std::vector<DataResource>& content);

 private:
  void ShowReward(const std::string& animation, const std::vector<DataResource>& content);
  engine::Routine Shine();
};

// The player opens one of three chests and sees what the others held; a rewarded ad gives him all three.
class UiMinigameOpenChest : public UIBase {
  DESCRIBED(UiMinigameOpenChest)

  std::vector<engine::Ref<MinigameChestBehavior>> chests;
  engine::Ref<engine::Button> claimAllButton;
  engine::Ref<engine::Object> hint;  // until a chest is opened

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  // However it hides, the player gets what he has opened.
  void Hide(bool hasShowOutAnim = false) override;

 private:
  void OnOneChestOpened(int chestIdx);
  engine::Routine RevealOthers(int chestIdx);
  void ClaimAllReward();
  void ShowExits(bool areShown);

  std::optional<ThreeChests> visit;
  Prize prize;
};
