/*
 * Turns the piercing bullet into a wave whose box grows with its picture. Init notes the starting
 * sizes, and each step searches with the present box before Grow enlarges it for the next.
 */
#include "battle/bullets/SoundWaveProjectile.h"

#include "engine/drawing/Sprite.h"
#include "engine/Time.h"

DESCRIBE(SoundWaveProjectile, ProjectileIgnoreGroundAndEnemy, valueScale, timeScale, isFade)

void SoundWaveProjectile::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                               const ProjectileInfor& infor, HitCallback callback) {
  baseScale = sprBullet->object().localScale().x;
  sizeDetectDefault = sizeDetect;
  ProjectileIgnoreGroundAndEnemy::Init(direction, bulletSpeed, targets, infor, std::move(callback));
}

void SoundWaveProjectile::onStep() {
  if (!active) return;
  Colision();
  if (!isAutoMove) return;
  Turn(1);
  if (timeScale > 0) Grow();
}

void SoundWaveProjectile::Grow() {
  // Growth is even: from 1 to 5 in 3 seconds, a step of 0.02 adds about 0.027. Fading multiplies
  // instead, so about 37% of the alpha is left after those 3 seconds.
  const float part = engine::Time::step() / timeScale;
  engine::Object& picture = sprBullet->object();
  picture.setLocalScale(picture.localScale() + engine::Vec2{1, 1} * ((valueScale - baseScale) * part));
  // Reckoned from the stored size, as scaling the current one would compound.
  sizeDetect = sizeDetectDefault * picture.localScale().x;
  if (isFade) sprBullet->setAlpha(engine::clamp01(sprBullet->alpha() * (1 - part)));
}
