/*
 * Moves a bullet from target to target along a list made by one search. Entries before
 * currentJumpCount have been hit, and the one at that index is where the bullet is heading. onStep
 * moves it, Arrive deals the weakened damage and advances the index, and End stops the bullet and
 * has it removed a little later. Subclasses choose through SetOut when the search happens.
 */
#include "battle/bullets/JumpBullet.h"

#include "battle/attacks/Battlefield.h"
#include "engine/At.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"

DESCRIBE(JumpBullet, Projectile, jumpCount, reducPercent, Mul)

using engine::Vec2;

void JumpBullet::Init(Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                      HitCallback callback) {
  Projectile::Init(direction, bulletSpeed, targets, infor, std::move(callback));
  originalDmg = infor.damage;
  SetOut();
}

bool JumpBullet::FindingTarget() {
  const engine::Rect screen = battlefield::view();
  const auto found = engine::Physics::allInBox(screen.center(), screen.size() * Mul, 0, OtherSide());
  if (found.empty()) return false;
  // Drops the leaps still to come and keeps those done, so that a new search cannot pick a target
  // already hit.
  listTarget.resize(static_cast<std::size_t>(currentJumpCount));
  for (const auto& collider : found) {
    const auto target = battlefield::targetOf(*collider);
    // A target with several colliders also gets in just once this way.
    if (!target || !target->CanTakeDamage() || std::ranges::count(listTarget, target, &Leap::target)) continue;
    listTarget.push_back({target, &battlefield::aimOf(*collider), Position().distance(collider->object().position())});
  }
  // Sorts the new entries alone, since the index relies on the places of the old ones. Distances
  // are from where the bullet is during the search, not from one target to the next.
  std::ranges::sort(listTarget.begin() + currentJumpCount, listTarget.end(), {}, &Leap::distance);
  return true;
}

void JumpBullet::onStep() {
  active && !battlefield::isOffScreen(Position().x) ? MoveToTarget() : End();
}

void JumpBullet::MoveToTarget() {
  constexpr float Near = 0.1f;
  // With an empty list the bullet waits here, which lets JumpNormalBullet fly on before its first
  // touch.
  if (currentJumpCount >= jumpCount || currentJumpCount >= std::ssize(listTarget)) return;
  const Leap leap = engine::at(listTarget, currentJumpCount);
  // A target that is gone ends the whole chain; the bullet does not pass on to the next.
  if (!leap.target || !leap.aim) return End();
  object().setPosition(engine::moveTowards(Position(), leap.aim->position(), speed * engine::Time::step()));
  if (Position().distance(leap.aim->position()) <= Near) Arrive(*leap.target);
}

void JumpBullet::Arrive(ICanTakeDamage& target) {
  battlefield::play(SpawnVFX(FXExplosion));
  if (!target.CanTakeDamage()) {
    invokeCbResult1(DataCBAttack{});
    return End();
  }
  PlaySfx(false);
  // Each loss is reckoned from the first damage: 100 with reducPercent 0.25 deals 100, 75, 50.
  // After more than four leaps the result would be negative, hence the limit at 0.
  const float lost = reducPercent * static_cast<float>(originalDmg) * static_cast<float>(currentJumpCount);
  projectileInfor.damage = std::max(0, originalDmg - engine::toInt(lost));
  target.TakeDamage(projectileInfor, {}, 0, false);
  if (++currentJumpCount == jumpCount) ShowPicture(false);
  if (currentJumpCount == std::ssize(listTarget)) End();
}

void JumpBullet::End() {
  constexpr float Afterglow = 1;
  // Once inactive, the bullet comes here in every step until it is removed, so the rest must run
  // just once.
  if (std::exchange(hasEnded, true)) return;
  active = false;
  Stop();
  ShowPicture(false);
  object().destroyAfter(Afterglow);
}
