/*
 * Passes the place and the callback of the chest's drop straight on to dropChest; the rest is
 * inherited from UIGamePlay.
 */
#include "battle/hud/UiSecretTreasureGameplay.h"

#include "battle/hud/CountDown.h"
#include "battle/hud/DropChest.h"

DESCRIBE(UiSecretTreasureGameplay, UIGamePlay, countDown, dropChest)

void UiSecretTreasureGameplay::StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete) {
  dropChest->StartDropChest(dropWorldPosition, std::move(onComplete));
}
