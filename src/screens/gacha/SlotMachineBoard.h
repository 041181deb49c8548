#pragma once

#include "engine/animation/Tween.h"
#include "gacha/SlotMachineCtrl.h"

namespace engine {
class Picture;
class Skeleton;
}
class SlotMachineGrid;
class SlotMachineLine;

// The body of a slot machine with its three reels, which stop on what they are told. The gacha and the minigame both
// play on one.
class SlotMachineBoard : public engine::Component {
  DESCRIBED(SlotMachineBoard)

  engine::Ref<engine::Skeleton> slotMachineAnimation;
  std::string aminIdle, aminIdleToPush, aminPush, aminBigBingo;
  engine::Ref<engine::Object> holder;
  engine::Ref<SlotMachineLine> lineTemplate;
  std::vector<std::shared_ptr<engine::Picture>> spriteGrid;  // by symbol
  float height = 0;                                          // of a cell

  // A reel moves in steps of one cell. All times are seconds.
  int revolutionsAmount = 40;                                  // steps of a spin
  float delaySpin = 1;                                         // between the starts of two reels
  float timeGridMove = 0.05f;                                  // of a step at full speed
  float timeMoveOneTileOnStart = 0, timeMoveOneTileOnEnd = 0;  // of the first and the last; left out, a little longer
  engine::Easing startEase = engine::Easing::InBack, midleEase = engine::Easing::Linear,
                 endEase = engine::Easing::OutBack;

  // A spin that is still running is dropped.
  void Spin(const SlotMachineCtrl::Grid& result, std::function<void()> onSpinDone);
  void PlayIdle();
  void PlayBigBingo();

  int Symbols() const;
  int GetRandomGridId() const;
  SlotMachineGrid& MiddleCell(int reel) const;

  void onCreated() override;

 private:
  std::vector<engine::Ref<SlotMachineLine>> lines;
  engine::Tween spin;
};
