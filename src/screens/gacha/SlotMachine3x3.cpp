#include "screens/gacha/SlotMachine3x3.h"

#include "engine/At.h"
#include "framework/audio/AudioManager.h"
#include "screens/gacha/SlotMachineBoard.h"
#include "screens/gacha/SlotMachineLine.h"

DESCRIBE(SlotMachine3x3, engine::Component, board)

void SlotMachine3x3::Spin(int bingo, int bingoId, std::function<void()> onEndSpin) {
  lit.cancel();
  board->Spin(SlotMachineCtrl::WithLine(bingo, bingoId, board->Symbols()),
              [this, bingo, onEndSpin] { EndSpin(bingo, onEndSpin); });
}

void SlotMachine3x3::EndSpin(int bingo, std::function<void()> onEndSpin) {
  constexpr int BigBingo = 0;  // the straight line
  constexpr float SecondsLit = 1.8f;
  board->PlayIdle();
  if (!engine::hasIndex(SlotMachineCtrl::Match3x3, bingo)) return onEndSpin();

  Light(bingo, bingo == BigBingo ? Highlight::BigWin : Highlight::Win);
  if (bingo == BigBingo) {
    AudioManager::Instance()->PlaySFX(EAudioClip::slotMachineWin);
    board->PlayBigBingo();
  }
  const auto end = [this, bingo, onEndSpin] {
    Light(bingo, Highlight::None);
    onEndSpin();
  };
  lit = engine::Delay::call(*this, SecondsLit, end, engine::Clock::Real);
}

// Of a line, only the cells of the middle row light up.
void SlotMachine3x3::Light(int bingo, Highlight highlight) {
  using namespace SlotMachineCtrl;
  for (int reel = 0; reel < LINE; ++reel) {
    if (Match3x3[bingo][reel] == MiddleRow) board->MiddleCell(reel).SetVisualBingo(highlight);
  }
}
