/*
 * A gameplay screen with a countdown and a chest; StartDropChest hands position and callback on to
 * the chest.
 */
#include "screens/UiSecretTreasureGameplay.h"

#include "screens/CountDown.h"
#include "screens/DropChest.h"

DESCRIBE(UiSecretTreasureGameplay, UIGamePlay, countDown, dropChest)

void UiSecretTreasureGameplay::StartDropChest(engine::Vec2 dropWorldPosition, std::function<void()> onComplete) {
  dropChest->StartDropChest(dropWorldPosition, std::move(onComplete));
}
