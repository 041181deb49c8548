#pragma once

#include "engine/Component.h"
#include "engine/Delay.h"
#include "gacha/SlotMachineCtrl.h"

class SlotMachineBoard;
enum class Highlight;

// Shows a pull of the gacha that is decided already: a symbol along a line, or no line at all.
class SlotMachine3x3 : public engine::Component {
  DESCRIBED(SlotMachine3x3)
  using Matches = std::vector<SlotMachineCtrl::Match>;

  engine::Ref<SlotMachineBoard> board;

  // Of several lines the reels show the last. The callback comes when they have stopped and the line has been seen.
  void Spin(const Matches& bingo, std::function<void()> onEndSpin);
  // The lines that match where the reels stop.
  Matches FindBingo() const;

 private:
  void SetPseudoResults(const Matches& bingo);
  void EndSpin(std::function<void()> onEndSpin);
  void Light(int line, Highlight highlight);

  SlotMachineCtrl::Grid PseudoResult{};
  engine::Delay lit;
};
