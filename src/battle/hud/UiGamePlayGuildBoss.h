#pragma once

#include "battle/hud/UIGamePlay.h"

class CountDown;
class DropChest;

// Against a guild's boss the damage is counted, in place of the kills.
class UiGamePlayGuildBoss : public UIGamePlay {
  DESCRIBED(UiGamePlayGuildBoss)

  engine::Ref<engine::Label> txtDamageDeal;
  engine::Ref<CountDown> countDown;
  engine::Ref<DropChest> dropChest;

  void Show(std::function<void()> onHideDone = {}) override;
  void UpdateEnemyKill() override {}
  void UpdateDamageDeal(int curdmg, int newDmg);
  void StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete);
};
