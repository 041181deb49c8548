/*
 * Adds a boss's health bar, a ticket counter and a chest to the common battle display. Show hides
 * the bar and the counter, and each comes back on its own call: the bar with InitHealBar, the
 * counter with UpdateTextDropTicket, which FlyTicket calls when its ticket lands. Setup has to run
 * before InitHealBar, as it finds the frame that is moved there.
 */
#include "battle/hud/UILevelBossSecret.h"

#include "battle/camera/CameraController.h"
#include "battle/hud/CountDown.h"
#include "battle/hud/DropChest.h"
#include "battle/hud/DropObjUi.h"
#include "battle/hud/HealthBarUI.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "engine/World.h"

DESCRIBE(UILevelBossSecret, UIGamePlay, countDown, dropChest, dropTicket, healthBar)

void UILevelBossSecret::Setup() {
  UIGamePlay::Setup();
  rectHealthBar = healthBar->object().get<engine::Frame>();
}

void UILevelBossSecret::Show(std::function<void()> onHideDone) {
  UIGamePlay::Show(std::move(onHideDone));
  healthBar->object().hide();
  dropTicket->object().hide();
  dropTicket->UpdateText(0, true);
}

void UILevelBossSecret::InitHealBar(BaseCharacter& boss) {
  // Set back to 200 first, so that the slide down to -140 starts from the same place on each call.
  rectHealthBar->setPosition({0, 200});
  engine::tween::move(*rectHealthBar, {0, -140}, 1);
  healthBar->object().show();
  healthBar->InitHealthBar(&boss);
}

void UILevelBossSecret::FlyTicket(engine::Vec2 posDrop, int count) {
  constexpr float Speed = 1300, Height = 15;  // pixels
  const engine::Vec2 from = CameraController::Instance()->cameraMain->toScreen(posDrop);
  const engine::Vec2 to = dropTicket->icon->object().position();
  // A copy of the counter's icon flies, so the counter itself stays where it is. The copy is
  // destroyed on landing.
  engine::Object& ticket = *engine::World::copy(dropTicket->icon->object(), &object());
  ticket.setPosition(from);
  // The time follows from the distance: 650 pixels at 1300 a second take half a second.
  engine::tween::jump(ticket, to, Height, 1, from.distance(to) / Speed)
      .ease(engine::Easing::Linear)
      .onComplete([this, &ticket, count] {
        // The count was fixed at take-off and replaces the text, so of several tickets in the air
        // the last to land sets the number.
        UpdateTextDropTicket(count);
        ticket.destroy();
      });
}

void UILevelBossSecret::UpdateTextDropTicket(int value) {
  dropTicket->object().show();
  dropTicket->UpdateText(value, true);
}

void UILevelBossSecret::StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete) {
  dropChest->StartDropChest(dropWorldPosition, std::move(onComplete));
}
