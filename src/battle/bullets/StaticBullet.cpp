/*
 * Keeps a bullet waiting where it was placed until a unit comes near, then sends it after that
 * unit. It moves by its position instead of its velocity. Each step goes through LockOn, Home and
 * the base class's search for a hit; whichever clears active ends the flight, and the step then
 * hides the bullet and reports once.
 */
#include "battle/bullets/StaticBullet.h"

#include "battle/attacks/Battlefield.h"
#include "battle/units/parts/PlayRigAnimation.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(StaticBullet, Projectile, detectRadius, delayJump, rigAnimation, missleBullet, FXLockTarget)

using engine::Time;

void StaticBullet::Init(engine::Vec2 direction, float bulletSpeed, engine::LayerMask targets,
                        const ProjectileInfor& infor, HitCallback callback) {
  // Load alone is used, since the whole Init of the base class would set the body moving.
  Load(direction, bulletSpeed, targets, infor, std::move(callback));
  JoinItsSide();
  AddTrail();
  // Load has raised this flag; until LockOn raises it again, the bullet must not look for hits.
  active = false;
  if (sprBullet) sprBullet->flipX = Side() < 0;
}

void StaticBullet::onStep() {
  constexpr float Afterglow = 1;
  if (isDone) return;
  if (battlefield::isOffScreen(Position().x)) {
    TellDone();
    return object().destroy();
  }
  if (!onTarget) LockOn();
  if (!onTarget) return;
  Home();
  Projectile::onStep();
  if (active) return;
  ShowPicture(false);
  TellDone();
  object().destroyAfter(Afterglow);
}

void StaticBullet::LockOn() {
  const auto found = engine::Physics::firstInCircle(Position(), detectRadius, OtherSide());
  if (!found || !battlefield::targetOf(*found)) return;
  targetJump = &battlefield::aimOf(*found);
  if (FXLockTarget) battlefield::play(engine::instantiate<engine::Particles>(FXLockTarget, targetJump.get()));
  onTarget = active = true;
}

void StaticBullet::Home() {
  constexpr float Ahead = -90, PartOfTheWay = 0.1f, Near = 0.1f;
  if (!targetJump) return Explosding(nullptr, areaDmg);
  if (sprBullet) {
    engine::Object& picture = sprBullet->object();
    picture.setLocalRotation(engine::lerpAngle(picture.localRotation(), Ahead, PartOfTheWay));
  }
  // It faces its target during the delay as well.
  object().lookAt(targetJump->position());
  if (!hasSetOut) {
    // The delay starts to run only once a target is locked, and the flight begins a step after it
    // is over.
    delayJump -= Time::step();
    if (delayJump <= 0) SetOut();
    return;
  }
  // This can't overshoot: at a speed of 10, a step of 0.02 covers 0.2 units, or less if the target
  // is closer.
  object().setPosition(engine::moveTowards(Position(), targetJump->position(), speed * Time::step()));
  if (Position().distance(targetJump->position()) <= Near) Explosding(nullptr, areaDmg);
}

void StaticBullet::SetOut() {
  hasSetOut = true;
  if (rigAnimation) rigAnimation->OnPlayAnim();
  if (missleBullet) missleBullet->show();
  // Until now it moved along with its parent; from here it flies on its own.
  object().setParent(battlefield::level());
}

void StaticBullet::Explosding(const ICanTakeDamage* excluded, bool areaDamage) {
  Projectile::Explosding(excluded, areaDamage);
  // Tells onStep that the flight is over, also when no hit caused it.
  active = false;
}

void StaticBullet::TellDone() {
  // The flag is set before the call, so the action can't run twice even if it leads back here.
  if (!std::exchange(isDone, true) && actionOnDone) actionOnDone();
}
