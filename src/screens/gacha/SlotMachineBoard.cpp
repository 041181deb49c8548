/*
 * Spins the reels as one sequence and plays the machine's own animation beside them. The reels are
 * made once, in onCreated, and each gets a pointer back to this board, from which it reads its
 * times, pictures and random symbols. Spin gives each reel its own column of the result.
 */
#include "screens/gacha/SlotMachineBoard.h"

#include "engine/animation/Skeleton.h"
#include "engine/At.h"
#include "engine/Random.h"
#include "framework/audio/AudioManager.h"
#include "framework/MasterHelper.h"
#include "screens/gacha/SlotMachineLine.h"

DESCRIBE(SlotMachineBoard, engine::Component, slotMachineAnimation, aminIdle, aminIdleToPush, aminPush, aminBigBingo,
         holder, lineTemplate, height, delaySpin, timeGridMove, timeMoveOneTileOnStart, timeMoveOneTileOnEnd, startEase,
         midleEase, endEase, revolutionsAmount, spriteGrid)

void SlotMachineBoard::onCreated() {
  // Zero means left out: with steps of 0.05 seconds the first takes 0.55 and the last 0.65.
  if (timeMoveOneTileOnStart == 0) timeMoveOneTileOnStart = timeGridMove + 0.5f;
  if (timeMoveOneTileOnEnd == 0) timeMoveOneTileOnEnd = timeGridMove + 0.6f;
  MasterHelper::InitListObj(SlotMachineCtrl::LINE, lineTemplate, lines, holder,
                            [this](SlotMachineLine& reel, std::size_t) {
                              reel.object().show();
                              reel.Init(*this);
                            });
}

void SlotMachineBoard::Spin(const SlotMachineCtrl::Grid& result, std::function<void()> onSpinDone) {
  AudioManager::Instance()->PlaySFX(EAudioClip::slotMachine);
  slotMachineAnimation->play(0, aminIdleToPush, false);
  slotMachineAnimation->queue(0, aminPush, true);

  // Stopped before the reels lay new strips, so that no old tween scrolls through them.
  spin.stop();
  engine::Sequence reels = engine::tween::sequence(*this);
  for (int reel = 0; reel < SlotMachineCtrl::LINE; ++reel) {
    MiddleCell(reel).SetVisualBingo(Highlight::None);
    // Inserted at a time rather than appended, so that the reels overlap. With the default times a
    // reel runs 0.55 + 38 * 0.05 + 0.65 = 3.1 seconds, and the third, starting at 2, stops at 5.1.
    reels.insert(delaySpin * static_cast<float>(reel), lines[reel]->Spin(result[reel]));
  }
  spin = reels.realTime().onComplete(std::move(onSpinDone));
}

void SlotMachineBoard::PlayIdle() {
  slotMachineAnimation->play(0, aminIdle, true);
}

void SlotMachineBoard::PlayBigBingo() {
  slotMachineAnimation->play(0, aminBigBingo, false);
  slotMachineAnimation->queue(0, aminIdle, true);
}

int SlotMachineBoard::Symbols() const {
  // A symbol is an index into the pictures.
  return engine::countOf(spriteGrid);
}

int SlotMachineBoard::GetRandomGridId() const {
  return engine::Random::shared().whole(0, Symbols());
}

SlotMachineGrid& SlotMachineBoard::MiddleCell(int reel) const {
  return engine::at(lines, reel)->MiddleCell();
}
