#pragma once

#include <functional>

#include "engine/Component.h"
#include "gacha/SlotMachineCtrl.h"
#include "records/DataResource.h"

class SlotMachineBoard;
enum class Highlight;

ENUM(ESlotMachineMatchType, LeftToRight = 0, RightToLeft, All)

// The machine of the slot event. It decides a spin before the reels move, and lights a line that wins.
class SlotMachine : public engine::Component {
  DESCRIBED(SlotMachine)

  engine::Ref<SlotMachineBoard> boardSlotMachine;
  // Only LeftToRight draws a result; with the others the reels stop on the same symbols every time.
  ESlotMachineMatchType slotMachineMatchType = ESlotMachineMatchType::LeftToRight;
  float timeDelayShowHighLight = 0;  // seconds for each winning line

  std::vector<DataResource> listReward;  // of the last spin, known from its start; none if no pattern matches

  // The callback comes when the reels have stopped and a winning line has been seen.
  void Spin(std::function<void()> onSeen);

 private:
  void OnEndSpin(std::function<void()> onSeen);
  void LightMiddleRow(Highlight highlight);

  SlotMachineCtrl::Grid rsSlotMachine{};
};
