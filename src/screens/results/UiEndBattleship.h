#pragma once

#include <vector>

#include "battle/levels/IBattleResult.h"
#include "engine/animation/Tween.h"
#include "framework/ui/UIBase.h"
#include "records/DataResource.h"

class FigureUi;
class VisualResUI;
namespace engine {
class ClipPlayer;
class Frame;
class Label;
class Skeleton;
}

// The ship has left. The trip is paid and its stones are granted at once; then the chests are counted out into stones.
class UiEndBattleship : public UIBase, public IBattleResult {
  DESCRIBED(UiEndBattleship)

  engine::Ref<engine::Frame> holdChest;
  engine::Ref<engine::Label> txtTotalChest;
  engine::Vec2 startChest, endChest;
  engine::Easing animChestMove;
  engine::Ref<VisualResUI> visualStonePf;  // the original, hidden
  engine::Ref<engine::Object> holdReward;
  engine::Ref<engine::Object> objNothing;  // in its place where no chest was won
  engine::Ref<FigureUi> tank;
  engine::Ref<engine::ClipPlayer> joy;  // over its stones
  engine::Ref<engine::Skeleton> ske;    // comes when the chests are gone
  engine::Vec2 startSke, endSke;
  engine::Easing animSkeMove;
  engine::Ref<engine::Button> btnTapContinue;

  void Setup() override;
  void Hide(bool hasShowOutAnim = false) override;
  void Show(std::function<void()> onHideDone = {}) override;  // with the battle that has just ended
  void Init(int totalChest);                                  // with the stages that were cleared

 private:
  void GetRewardWin() override;
  void animEnd(int totalChest);

  std::vector<DataResource> reward;
  std::vector<engine::Ref<VisualResUI>> listStone;
  engine::Tween tw;
};
