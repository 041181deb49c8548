#pragma once

#include "engine/animation/Tween.h"
#include "gacha/SlotMachineCtrl.h"

namespace engine {
class ClipPlayer;
class Picture;
}
class SlotMachineBoard;

enum class Highlight { None, Win, BigWin };

// One cell of a reel.
class SlotMachineGrid : public engine::Component {
  DESCRIBED(SlotMachineGrid)

  engine::Ref<engine::Image> icon;
  engine::Ref<engine::Object> objBingo, objBigBingo;
  engine::Ref<engine::ClipPlayer> animBingo;

  // The blur goes from 0 at rest to 1 at full speed.
  void SetVisual(const std::shared_ptr<engine::Picture>& symbol, float blur);
  void SetVisualBingo(Highlight statusBingo);
};

// A reel. A spin is a strip of symbols that runs down past its cells: what it shows now, random ones, then the result.
class SlotMachineLine : public engine::Component {
  DESCRIBED(SlotMachineLine)

  engine::Ref<SlotMachineGrid> gridTemplate;

  void Init(const SlotMachineBoard& board);
  engine::Tween Spin(const SlotMachineCtrl::Column& result);
  SlotMachineGrid& MiddleCell() const;

 private:
  void ShowAt(float steps, float blur);

  const SlotMachineBoard* board = nullptr;          // it stands above this
  std::vector<engine::Ref<SlotMachineGrid>> Grids;  // from the top
  std::vector<int> strip;                           // from the top; a spin begins at its lower end
};
