#pragma once

#include "battle/hud/UIGamePlay.h"

class CountDown;
class DropChest;

// The display of the treasure run, with its clock and the chest at its end.
class UiSecretTreasureGameplay : public UIGamePlay {
  DESCRIBED(UiSecretTreasureGameplay)

  engine::Ref<CountDown> countDown;
  engine::Ref<DropChest> dropChest;

  void StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete);
};
