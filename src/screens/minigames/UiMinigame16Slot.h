#pragma once

#include "data/Prize.h"
#include "engine/animation/Curve.h"
#include "framework/ui/UIBase.h"
#include "quests/events/LuckyBoard.h"

namespace engine {
class Label;
}
class MinigameSlot;

// The lucky board of the Halloween event: a light runs over the cells that are still open, slows down and stops on the
// prize. It is a part of a screen, which calls Init when it shows the board and Refresh when it refreshes.
class UiMinigame16Slot : public engine::Component {
  DESCRIBED(UiMinigame16Slot)

  engine::Ref<MinigameSlot> minigameSlot;  // the original, hidden
  engine::Ref<engine::Object> holdSlot;
  float slotSide = 0;
  std::vector<int> slotXFactor, slotYFactor;  // where each cell stands, in slotSides
  engine::Curve rollCurve;                    // seconds on a cell, over the run from 0 to 1
  engine::Ref<engine::Button> spinButton, btnInapp, btnReceiceDaily, infoButton, closeInfoButton;
  std::vector<std::string> sprite;  // of the spin button: disabled, enabled
  engine::Ref<engine::Label> ticketRequired, txTime;
  engine::Ref<engine::Object> noti, infoGo;
  engine::Ref<engine::Object> mask;  // takes the touches during a run

  // Hides the board when there is no event.
  void Init();
  void Refresh();

  void onCreated() override;
  void onStep() override;
  // A run that is cut short pays at once.
  void onDisabled() override;

 private:
  void OnSpinClick();
  void Spin();
  engine::Routine RunTo(int chosen, std::vector<int> open);
  void HandOver();
  void ReceiveDaily();
  void ShowInapp();

  std::optional<LuckyBoard> board;
  std::vector<engine::Ref<MinigameSlot>> _slotList;
  engine::Ref<MinigameSlot> wonSlot;  // of the running spin
  Prize prize;
};

// The board on a screen of its own.
class UiMinigame12Slot : public UIBase {
  DESCRIBED(UiMinigame12Slot)

  engine::Ref<UiMinigame16Slot> board;

  void Show(std::function<void()> onHideDone = {}) override;
  void RefreshUI() override { board->Refresh(); }
};
