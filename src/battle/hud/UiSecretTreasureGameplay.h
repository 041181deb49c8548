#pragma once

#include "battle/hud/UIGamePlay.h"

class CountDown;
class DropChest;

// A clock, and a chest at the end.
class UiSecretTreasureGameplay : public UIGamePlay {
  DESCRIBED(UiSecretTreasureGameplay)

  engine::Ref<CountDown> countDown;
  engine::Ref<DropChest> dropChest;

  void StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete);
};
