/*
 * The bomb moves by a chain of jump tweens and not by its speed or by onStep, which is empty.
 * OnJump starts a hop, and its end calls Land, which bursts and then starts the next hop or stops
 * the bomb. CurrentJumpCount ties them together, as it picks the height in JumpP and tells when
 * the hops are used up. DamageAt makes each burst weaker with distance.
 */
#include "battle/bullets/ground/GroundJumpBullet.h"

#include "battle/attacks/Battlefield.h"
#include "engine/animation/Tween.h"
#include "engine/Log.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Text.h"

DESCRIBE(GroundJumpBullet, Projectile, eJump, JumpDistance, JumpP)

using engine::Vec2;

void GroundJumpBullet::Init(Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                            HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  StandUpright();
  // OnJump divides by speed and reads the first height, so without either of them the bomb never
  // sets out.
  if (speed > 0 && !JumpP.empty()) OnJump();
}

void GroundJumpBullet::OnJump() {
  // The speed only sets how long a hop takes: a JumpDistance of 40 at a speed of 20 lasts 2
  // seconds.
  Jump(JumpP[CurrentJumpCount], 1, JumpDistance / speed, [this] { Land(); });
}

void GroundJumpBullet::Jump(float jumpPower, int jumpNum, float duration, std::function<void()> onLanded) {
  engine::tween::jump(object(), PointJump(), jumpPower, jumpNum, duration).ease(eJump).onComplete(std::move(onLanded));
}

// The next place on the ground. Over a gap, where there is none, the bullet keeps its height.
Vec2 GroundJumpBullet::PointJump() const {
  const Vec2 ahead = Position() + Vec2{JumpDistance * Side(), 0};
  // The search starts JumpDistance above the place ahead, so that ground which rises by up to that
  // much is still found.
  return battlefield::groundBelow(ahead + Vec2{0, JumpDistance}, engine::Physics::Unbounded).value_or(ahead);
}

void GroundJumpBullet::Land() {
  constexpr float Afterglow = 0.1f;
  battlefield::play(SpawnVFX(FXExplosion));
  PlaySfx(true);
  Explosding(nullptr, areaDmg);
  // The count goes up before it is compared. Three heights thus give three hops, and the third
  // landing, with the count at 3, is the last.
  if (++CurrentJumpCount < JumpP.size()) {
    Shake();
    return OnJump();
  }
  Stop();
  object().destroyAfter(Afterglow);
}

void GroundJumpBullet::Oncolision(engine::Collider& collider) {
  if (!battlefield::isOffScreen(Position().x)) Strike(collider);
}

void GroundJumpBullet::Explosding(const ICanTakeDamage* excluded, bool areaDamage) {
  // This override doesn't end the bomb, because it has to hop on after a burst. Land ends it.
  exploding = false;
  RotationInExplosing();
  currentRadius = explosionRadius + projectileInfor.extraReach;
  if (areaDamage) DamageAround(excluded);
}

// A unit whose middle lies outside the blast isn't hurt, however far its wheels reach into it.
int GroundJumpBullet::DamageAt(const engine::Collider& collider) const {
  constexpr float Most = 0.9f;
  // Guards the division below.
  if (explosionRadius <= 0) return 0;
  const float distance = Position().distance(battlefield::aimOf(collider).position());
  // With a radius of 10, a distance of 4 gives 0.6 and one of 12 gives 0. A direct hit would give
  // 1 but is held to 0.9, so the full damage is never dealt.
  const float factor = std::clamp(1 - distance / explosionRadius, 0.0f, Most);
  engine::Log::information(engine::format("mulplier_{0}", factor));
  return engine::toInt(engine::roundHalfToEven(factor * static_cast<float>(projectileInfor.damage)));
}
