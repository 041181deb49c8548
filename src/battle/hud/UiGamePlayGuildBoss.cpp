/*
 * Shows a damage total that starts from 0 at each Show and then counts up to what UpdateDamageDeal
 * is given. The chest's drop is passed on to dropChest.
 */
#include "battle/hud/UiGamePlayGuildBoss.h"

#include "battle/hud/CountDown.h"
#include "battle/hud/DropChest.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Label.h"
#include "widgets/shell/UITop.h"

DESCRIBE(UiGamePlayGuildBoss, UIGamePlay, txtDamageDeal, countDown, dropChest)

void UiGamePlayGuildBoss::Show(std::function<void()> onHideDone) {
  UIGamePlay::Show(std::move(onHideDone));
  // A count still under way would write over the "0".
  engine::tween::stop(*txtDamageDeal);
  txtDamageDeal->setText("0");
}

void UiGamePlayGuildBoss::UpdateDamageDeal(int curdmg, int newDmg) {
  engine::Label& label = *txtDamageDeal;
  // One count at a time may write the label. The new one starts from curdmg, wherever the old one
  // had got to.
  engine::tween::stop(label);
  engine::tween::count(label, curdmg, newDmg, 0.3f,
                       [&label](std::int64_t damage) { label.setText(UITop::ConvertMoneyToString(damage)); });
}

void UiGamePlayGuildBoss::StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete) {
  dropChest->StartDropChest(dropWorldPosition, std::move(onComplete));
}
