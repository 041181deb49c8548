#include "battle/hud/UILevelBossSecret.h"

#include "battle/hud/CountDown.h"
#include "battle/hud/DropChest.h"
#include "battle/hud/DropObjUi.h"
#include "battle/hud/HealthBarUI.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Tween.h"
#include "engine/interface/Frame.h"

DESCRIBE(UILevelBossSecret, UIGamePlay, countDown, dropChest, dropTicket, healthBar)

void UILevelBossSecret::Setup() {
  UIGamePlay::Setup();
  dropTicket->object().hide();
  dropTicket->UpdateText(0, true);
  rectHealthBar = healthBar->object().get<engine::Frame>();
}

void UILevelBossSecret::Show(std::function<void()> onHideDone) {
  UIGamePlay::Show(std::move(onHideDone));
  healthBar->object().hide();
}

void UILevelBossSecret::InitHealBar(BaseCharacter& boss) {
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
