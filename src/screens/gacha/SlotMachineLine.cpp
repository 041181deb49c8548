/*
 * Scrolls a reel with just the few cells on view, by giving them new places and pictures as a
 * position moves along the strip. Spin lays the strip and runs the position from 0 to the number
 * of steps; ShowAt draws any position between. A finished spin leaves its result at the head of
 * the strip, where the next one finds what is on view.
 */
#include "screens/gacha/SlotMachineLine.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/At.h"
#include "engine/interface/Image.h"
#include "framework/MasterHelper.h"
#include "screens/gacha/SlotMachineBoard.h"

DESCRIBE(SlotMachineGrid, engine::Component, icon, objBingo, objBigBingo, animBingo)
DESCRIBE(SlotMachineLine, engine::Component, gridTemplate)

using SlotMachineCtrl::Cells;

void SlotMachineGrid::SetVisual(const std::shared_ptr<engine::Picture>& symbol, float blur) {
  icon->setPicture(symbol);
  icon->switchOn(symbol != nullptr);
  // At full speed the icon is 0.85 as wide, 1.6 as high and 0.8 opaque.
  icon->object().setLocalScale({1 - 0.15f * blur, 1 + 0.6f * blur});
  icon->setAlpha(1 - 0.2f * blur);
}

void SlotMachineGrid::SetVisualBingo(Highlight statusBingo) {
  objBingo->setActive(statusBingo == Highlight::Win);
  objBigBingo->setActive(statusBingo == Highlight::BigWin);
  if (statusBingo != Highlight::None) return animBingo->play();
  animBingo->rewind();
  animBingo->stop();
}

void SlotMachineLine::Init(const SlotMachineBoard& board) {
  this->board = &board;
  MasterHelper::InitListObj(Cells, gridTemplate, Grids, &object(), [&](SlotMachineGrid& cell, std::size_t) {
    cell.object().show();
    strip.push_back(board.GetRandomGridId());
  });
  ShowAt(0, 0);
}

engine::Tween SlotMachineLine::Spin(const SlotMachineCtrl::Column& result) {
  const int steps = std::max(board->revolutionsAmount, Cells);
  // Copied before the strip is overwritten, to go back in at its lower end.
  const std::vector<int> shown(strip.begin(), strip.begin() + Cells);
  strip.assign(result.begin(), result.end());
  while (engine::countOf(strip) < steps) strip.push_back(board->GetRandomGridId());
  strip.insert(strip.end(), shown.begin(), shown.end());

  const auto run = [this](int from, int to, float seconds, float blur) {
    return engine::tween::value(*this, from, to, seconds, [this, blur](float at) { ShowAt(at, blur); });
  };
  // With 40 steps the three runs go from 0 to 1, 1 to 39 and 39 to 40; only the middle one is
  // blurred.
  return engine::tween::sequence(*this)
      .append(run(0, 1, board->timeMoveOneTileOnStart, 0).ease(board->startEase))
      .append(run(1, steps - 1, board->timeGridMove * (steps - 2), 1).ease(board->midleEase))
      .append(run(steps - 1, steps, board->timeMoveOneTileOnEnd, 0).ease(board->endEase));
}

void SlotMachineLine::ShowAt(float steps, float blur) {
  const int lastTop = engine::countOf(strip) - Cells;
  // The back easings overshoot, say to -0.1 or 40.1. The clamp keeps the index within the strip,
  // while the cells still move by the excess.
  const int whole = std::clamp(static_cast<int>(steps), 0, lastTop);
  for (int k = 0; k < Cells; ++k) {
    // With 3 cells at position 5.25, the middle one gives 1 - 1 - 5 + 5.25 = 0.25, a quarter of a
    // cell below the centre. At position 6 it is back at the centre with the symbol one higher up
    // the strip, so the motion looks unbroken.
    const float belowMiddle = static_cast<float>(k - Cells / 2 - whole) + steps;
    Grids[k]->object().get<engine::Frame>()->setY(-board->height * belowMiddle);
    Grids[k]->SetVisual(engine::at(board->spriteGrid, strip[lastTop - whole + k]), blur);
  }
}

SlotMachineGrid& SlotMachineLine::MiddleCell() const {
  return *Grids.at(Cells / 2);
}
