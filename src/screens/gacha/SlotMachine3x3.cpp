/*
 * Turns an outcome into a grid of symbols, lets the board spin to it and then lights the line. The
 * line to light is searched for in PseudoResult, the same grid that the reels were given, and not
 * taken from the matches passed in. Without a line the callback comes as soon as the reels stop,
 * otherwise 1.8 seconds later.
 */
#include "screens/gacha/SlotMachine3x3.h"

#include "framework/audio/AudioManager.h"
#include "screens/gacha/SlotMachineBoard.h"
#include "screens/gacha/SlotMachineLine.h"

DESCRIBE(SlotMachine3x3, engine::Component, board)

void SlotMachine3x3::Spin(const Matches& bingo, std::function<void()> onEndSpin) {
  // Drops the wait of an earlier win, whose callback would otherwise come in the middle of this
  // spin. The board puts out the lights of the middle cells itself.
  lit.cancel();
  SetPseudoResults(bingo);
  board->Spin(PseudoResult, [this, onEndSpin] { EndSpin(onEndSpin); });
}

void SlotMachine3x3::SetPseudoResults(const Matches& bingo) {
  const SlotMachineCtrl::Match shown = bingo.empty() ? SlotMachineCtrl::Match{.line = -1} : bingo.back();
  PseudoResult = SlotMachineCtrl::WithLine(shown.line, shown.symbol, board->Symbols());
}

SlotMachine3x3::Matches SlotMachine3x3::FindBingo() const {
  return SlotMachineCtrl::findMatch(SlotMachineCtrl::Match3x3, PseudoResult);
}

void SlotMachine3x3::EndSpin(std::function<void()> onEndSpin) {
  constexpr std::array listBigBingo{0};  // the straight line
  constexpr float SecondsLit = 1.8f;
  board->PlayIdle();
  const Matches bingo = FindBingo();
  if (bingo.empty()) return onEndSpin();

  const int line = bingo.front().line;
  const bool isBig = std::ranges::count(listBigBingo, line) > 0;
  Light(line, isBig ? Highlight::BigWin : Highlight::Win);
  if (isBig) {
    AudioManager::Instance()->PlaySFX(EAudioClip::slotMachineWin);
    board->PlayBigBingo();
  }
  const auto end = [this, line, onEndSpin] {
    Light(line, Highlight::None);
    onEndSpin();
  };
  lit = engine::Delay::call(*this, SecondsLit, end, engine::Clock::Real);
}

// Of a line, only the cells of the middle row light up.
void SlotMachine3x3::Light(int line, Highlight highlight) {
  using namespace SlotMachineCtrl;
  for (int reel = 0; reel < LINE; ++reel) {
    if (Match3x3[line][reel] == MiddleRow) board->MiddleCell(reel).SetVisualBingo(highlight);
  }
}
