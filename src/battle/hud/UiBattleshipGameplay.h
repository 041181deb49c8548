#pragma once

#include "battle/hud/UIGamePlay.h"
#include "engine/animation/Tween.h"

class CountDown;
namespace engine {
class Image;
}

// Against the ship: a bar that fills with the damage of her stage, and a chest for each stage that was cleared.
class UiBattleshipGameplay : public UIGamePlay {
  DESCRIBED(UiBattleshipGameplay)

  engine::Ref<CountDown> countDown;
  engine::Ref<engine::Object> holdHeathBar;
  engine::Ref<engine::Image> imBarHP;
  engine::Ref<engine::Image> imShink;  // follows the bar a little later
  engine::Ref<engine::Label> txPercent;
  engine::Ref<engine::Object> chest;
  engine::Ref<engine::Label> txtChest;
  engine::Easing animChest;

  // The pad, the bar and the pause button; they are hidden while the ship comes and goes.
  void ActiveUI(bool isActive);
  void UpdateUI(int value, int maxValue, int totalChest);

 private:
  void updateHP(int value, int maxValue);
  void updateChest();

  int totalChest = -1;  // as it is shown
  engine::Tween tweenShink, twChest;
};
