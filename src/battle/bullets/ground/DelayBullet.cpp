/*
 * Until it meets the ground the bullet behaves like a plain Projectile. Then Stick stops it and
 * starts CountDown, which ends in the burst, while onCol keeps Colision from doing anything more.
 */
#include "battle/bullets/ground/DelayBullet.h"

#include "battle/attacks/Battlefield.h"
#include "engine/drawing/Sprite.h"
#include "engine/physics/Collider.h"

DESCRIBE(DelayBullet, Projectile, timeDelay, tickCount, sprPart, subSpr)

void DelayBullet::Colision() {
  if (onCol) return;
  Touched(battlefield::Ground) ? Stick() : Projectile::Colision();
}

void DelayBullet::Stick() {
  onCol = true;
  Stop();
  if (subSpr) subSpr->switchOn(false);
  start(CountDown());
}

engine::Routine DelayBullet::CountDown() {
  // At least one tick, since the wait is divided by this number. A timeDelay of 3 with 3 ticks
  // waits 1 second before each.
  const int ticks = std::max(1, tickCount);
  for (std::size_t count = 0; count < static_cast<std::size_t>(ticks); ++count) {
    co_await engine::Seconds(timeDelay / static_cast<float>(ticks));
    if (sprPart.empty()) continue;
    // With fewer pins than ticks, the last pin is used again for the ticks that are left over.
    engine::Sprite& pin = *sprPart[std::min(count, sprPart.size() - 1)];
    pin.setColor({});
    pin.object().show();
  }
  ShowPicture(false);
  exploding = true;
  Explosding(nullptr, true);
  PlayHitSound();
}
