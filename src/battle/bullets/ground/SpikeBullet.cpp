/*
 * A spike grows out of nothing at a random tilt and size, and hurts targets as they touch it. Init
 * sets up the growth, and all damage is dealt in onTouch, which remembers the last target so as
 * not to hurt it twice in a row.
 */
#include "battle/bullets/ground/SpikeBullet.h"

#include "battle/attacks/Battlefield.h"
#include "data/GameManager.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Particles.h"
#include "engine/physics/Contact.h"
#include "engine/Random.h"

DESCRIBE(SpikeBullet, Projectile, endScale, scaleDuration, scaleDelay, easeScale)

void SpikeBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                       const ProjectileInfor& infor, HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  isAutoMove = false;
  engine::Random& random = engine::Random::shared();
  object().setLocalScale({});
  object().setRotation(static_cast<float>(random.whole(-40, 40)));
  // The size varies by a quarter at most: an endScale of 4 divided by 4 gives a change of 1, so it
  // ends at 3 or 5. The result is written back to endScale.
  const float change = endScale / static_cast<float>(random.whole(4, 7));
  endScale += random.whole(-1, 1) == 0 ? change : -change;
  engine::tween::scale(object(), endScale, scaleDuration).ease(easeScale).delay(scaleDelay);
}

void SpikeBullet::onTouch(const engine::Contact& contact) {
  if (GameManager::Instance()->gameState != GameState::PLAYING || !layerTarget.has(contact.other.layer())) return;
  const auto target = battlefield::targetOf(contact.other);
  // Only the latest target is remembered. One that comes back after another was hit is hurt again.
  if (!target || target == ictd || !target->CanTakeDamage()) return;
  ictd = target;
  PlayHitSound();
  if (FXExplosion) {
    // The effect is moved to the point of the target nearest to the spike, so it shows at the
    // contact and not at the spike's middle.
    FXExplosion->object().setPosition(contact.other.closestPoint(Position()));
    battlefield::play(FXExplosion);
  }
  target->TakeDamage(projectileInfor.damage, {}, 0, true);
}
