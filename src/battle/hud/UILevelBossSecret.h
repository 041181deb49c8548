#pragma once

#include "battle/hud/UIGamePlay.h"

class CountDown;
class DropChest;
class HealthBarUI;

namespace engine {
class Frame;
}

// The boss of an event: a clock, the damage that he took, and the tickets that his carriers lost.
class UILevelBossSecret : public UIGamePlay {
  DESCRIBED(UILevelBossSecret)

  engine::Ref<CountDown> countDown;
  engine::Ref<DropChest> dropChest;
  engine::Ref<DropObjUi> dropTicket;
  engine::Ref<HealthBarUI> healthBar;

  void Setup() override;
  void Show(std::function<void()> onHideDone = {}) override;
  void InitHealBar(BaseCharacter& boss);
  // A ticket jumps from a place in the world to its counter, which then shows the count.
  void FlyTicket(engine::Vec2 posDrop, int count);
  void UpdateTextDropTicket(int value);  // all that were found
  void StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete);

 private:
  engine::Ref<engine::Frame> rectHealthBar;
};
