/*
 * Shows a value against its maximum as a bar with a trailing second bar, and a count of chests.
 * UpdateUI redraws the bars on each call, but the chest only when its count has changed.
 */
#include "battle/hud/UiBattleshipGameplay.h"

#include "battle/control/BaseController.h"
#include "battle/hud/CountDown.h"
#include "engine/interface/Button.h"
#include "engine/interface/Image.h"
#include "engine/interface/Label.h"
#include "engine/Text.h"
#include "widgets/FillBar.h"

DESCRIBE(UiBattleshipGameplay, UIGamePlay, countDown, holdHeathBar, imBarHP, imShink, txPercent, chest, txtChest,
         animChest)

void UiBattleshipGameplay::ActiveUI(bool isActive) {
  playerController->object().setActive(isActive);
  holdHeathBar->setActive(isActive);
  btnSetting->object().setActive(isActive);
}

void UiBattleshipGameplay::UpdateUI(int value, int maxValue, int chests) {
  updateHP(value, maxValue);
  // The new count is stored before updateChest reads it. As totalChest starts at -1, even a first
  // count of 0 is drawn.
  if (std::exchange(totalChest, chests) != chests) updateChest();
}

void UiBattleshipGameplay::updateHP(int value, int maxValue) {
  const float share = ShareOf(value, maxValue);
  imBarHP->setFill(share);
  // Without the stop, an earlier tween could still pull the same fill toward an old share.
  tweenShink.stop();
  tweenShink = engine::tween::fill(*imShink, share, 1).delay(0.25f);
  txPercent->setText(std::to_string(value) + "/" + std::to_string(maxValue));
}

void UiBattleshipGameplay::updateChest() {
  twChest.stop();
  // A punch that was cut short leaves the chest at an odd size, and the next would start from
  // there.
  chest->setLocalScale({1, 1});
  txtChest->setText(engine::format("x{0}", totalChest));
  twChest = engine::tween::punchScale(*chest, {1, 1}, 0.3f, {.vibrato = 2}).ease(animChest);
}
