/*
 * Extends the gameplay screen with a boss's health bar, a ticket counter and a falling chest.
 * Setup has to run before InitHealBar, because it fetches the frame that InitHealBar moves. The
 * counter stays hidden until its first update.
 */
#include "screens/UILevelBossSecret.h"

#include "battle/units/BaseCharacter.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Frame.h"
#include "screens/CountDown.h"
#include "screens/DropChest.h"
#include "screens/DropObjUi.h"
#include "screens/HealthBarUI.h"

DESCRIBE(UILevelBossSecret, UIGamePlay, countDown, dropChest, dropTicket, healthBar)

void UILevelBossSecret::Setup() {
  UIGamePlay::Setup();
  dropTicket->object().hide();
  dropTicket->UpdateText(0, true);
  rectHealthBar = healthBar->object().get<engine::Frame>();
}

void UILevelBossSecret::Show(std::function<void()> onHideDone) {
  UIGamePlay::Show(std::move(onHideDone));
  // Hidden again at every Show, so the bar stays away until InitHealBar brings in a boss.
  healthBar->object().hide();
}

void UILevelBossSecret::InitHealBar(BaseCharacter& boss) {
  // Placed at 200 before it is shown, so it slides down to -140 from there.
  rectHealthBar->setPosition({0, 200});
  engine::tween::move(*rectHealthBar, {0, -140}, 1);
  healthBar->object().show();
  healthBar->InitHealthBar(&boss);
}

void UILevelBossSecret::UpdateTextDropTicket(int value) {
  dropTicket->object().show();
  dropTicket->UpdateText(value, true);
}

void UILevelBossSecret::StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete) {
  dropChest->StartDropChest(dropWorldPosition, std::move(onComplete));
}
