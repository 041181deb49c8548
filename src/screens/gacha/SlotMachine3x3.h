#pragma once

#include "engine/Component.h"
#include "engine/Delay.h"

class SlotMachineBoard;
enum class Highlight;

// Shows a pull of the gacha that is decided already: a symbol along a line, or no line at all.
class SlotMachine3x3 : public engine::Component {
  DESCRIBED(SlotMachine3x3)

  engine::Ref<SlotMachineBoard> board;

  // The callback comes when the reels have stopped and the line has been seen.
  void Spin(int bingo, int bingoId, std::function<void()> onEndSpin);

 private:
  void EndSpin(int bingo, std::function<void()> onEndSpin);
  void Light(int bingo, Highlight highlight);

  engine::Delay lit;
};
