/*
 * A press only stores the shot and sets isAutoMove to false; onStep then calls DontAutoMove at
 * each step, where derived kinds move the drone and call Shoot. Shoot leads through the end
 * animation and its delay to ShootAttack, which fires the children and starts the timer for the
 * way back.
 */
#include "battle/attacks/drones/Drone_Attack.h"

#include "battle/units/BaseDroneTank.h"
#include "engine/Time.h"

DESCRIBE(Drone_Attack, MixAttack, timeAttack, offsetAttack, firstDelayAnimEnd, Shoot)

using engine::Clock;
using engine::Delay;

void Drone_Attack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  MixAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  baseDrone = dynamic_cast<BaseDroneTank*>(&owner);
}

void Drone_Attack::OnShoot(bool, ProjectileInfor& infor) {
  constexpr float Patience = 5;
  projectile = infor;
  baseDrone->isAutoMove = false;
  isAttacked = true;
  // Without a volley within 5 real seconds the drone goes back; ShootAttack cancels this.
  twDelay = Delay::call(*this, Patience, [this] { baseDrone->isAutoMove = true; }, Clock::Real);
}

void Drone_Attack::onStep() {
  if (baseDrone && !baseDrone->isAutoMove) DontAutoMove();
}

void Drone_Attack::Glide(engine::Vec2 goal, float rate) {
  engine::Object& drone = baseDrone->object();
  // At a rate of 10 and a step of 0.02 seconds it covers a fifth of what is left, so it slows down
  // near the goal.
  drone.setPosition(engine::lerp(drone.position(), goal, engine::Time::step() * rate));
}

void Drone_Attack::Shoot() {
  // Derived kinds may call this step after step, so the flag is cleared as it is read.
  if (std::exchange(isAttacked, false)) PlayAnimationEnd();
}

void Drone_Attack::PlayAnimationEnd() {
  corIEAnimEnd.stop();
  corIEAnimEnd = start(IEWaitToAnimEnd());
}

engine::Routine Drone_Attack::IEWaitToAnimEnd() {
  if (!animationNameEnd.empty()) baseDrone->PlayAnimation(animationNameEnd, false, timeScale, trackIndex);
  if (firstDelayAnimEnd != 0) co_await engine::Seconds(firstDelayAnimEnd);
  ShootAttack();
}

void Drone_Attack::ShootAttack() {
  // Goes past MixAttack::OnShootRoutine, which would split the damage.
  OnMixAttack(autoCalculateFireDir, projectile);
  twDelay.cancel();
  Delay::call(*this, timeAttack, [this] { OnStopShoot(); }, Clock::Real);
}

void Drone_Attack::OnStopShoot() {
  baseDrone->isAutoMove = true;
}
