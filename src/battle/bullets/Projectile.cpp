/*
 * Carries a bullet from its shot to its end. Init stores the shot through Load and sets the body
 * in motion; each step then looks for a collider and, if the bullet moves by itself, turns it to
 * its heading. The first contact goes through Oncolision to Strike, which hurts the target, bursts
 * and plans the object's removal. Two flags keep the order: active ends with the first contact,
 * and exploding, raised by Strike, lets Explosding through once. Derived bullets that replace a
 * stage have to keep both flags in step.
 */
#include "battle/bullets/Projectile.h"

#include "battle/attacks/Battlefield.h"
#include "battle/effects/VFXTankManager.h"
#include "battle/units/BaseCharacter.h"
#include "data/ConfigStats.h"
#include "engine/animation/Tween.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Sprite.h"
#include "engine/Numbers.h"
#include "engine/physics/Physics.h"
#include "framework/audio/AudioManager.h"
#include "records/Const.h"

DESCRIBE(Projectile, engine::Component, sprBullet, LifeTime, isAutoMove, sizeDetect, offset, rbBullet, Col2D, tRotate,
         bulletScale, ScaleMin, ScaleMax, ScaleDuration, ScaleDelay, ScaleEase, sprExplosion, explosionRadius,
         FXExplosion, explosionDuration, isShaking, shakeDuration, shakeStreng, canTakeDame, canAbsorbDame,
         forceKnockBack, areaDmg, playSound, rapidFire, ListImpact, hitSound, VFXTrail, color, MissleRoot)

using engine::Easing;
using engine::Ref;
using engine::Vec2;
namespace tween = engine::tween;

// ---- Flight

void Projectile::Init(Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                      HitCallback callback) {
  Load(direction, bulletSpeed, targets, infor, std::move(callback));
  JoinItsSide();
  if (isAutoMove) {
    Moving();
    // A frame is drawn before its first step, and a bullet that flies to the left would point backward in it.
    if (tRotate >= 1) object().setRotation(direction.angle());
    if (sprBullet) sprBullet->flipY = tRotate > 0 && Side() < 0;  // turned round, it would stand on its head
  }
  if (bulletScale == BulletScale::Tween) {
    object().setLocalScale(ScaleMin);
    tween::scale(object(), ScaleMax, ScaleDuration).ease(ScaleEase).delay(ScaleDelay);
  }
  AddTrail();
}

void Projectile::Load(Vec2 direction, float bulletSpeed, engine::LayerMask targets, const ProjectileInfor& infor,
                      HitCallback callback) {
  cbResult1 = std::move(callback);
  projectileInfor = infor;
  vel = direction;
  speed = bulletSpeed;
  layerTarget = targets;
  active = true;
  exploding = false;
  currentRadius = 0;
  // GrowExplosion scales the picture up from the size it has, so it has to start from nothing.
  if (sprExplosion) sprExplosion->setLocalScale({});
  // Strike cancels this timer and starts the lifetime anew, so a bullet of 4 seconds that hits
  // after 3 goes at 7.
  if (LifeTime != 0) _cor = engine::Delay::call(*this, LifeTime, [this] { object().destroy(); });
  if (sprBullet) battlefield::showSide(sprBullet->object(), targets);
}

void Projectile::JoinItsSide() {
  object().setLayer(battlefield::bulletLayer(layerTarget));
}

void Projectile::AddTrail() {
  if (VFXTrail) engine::instantiate(VFXTrail, MissleRoot ? MissleRoot.get() : &object());
}

float Projectile::Side() const {
  return vel.x < 0 ? -1 : 1;
}

// A mask that holds both sides gives the enemies' layer. The ground is never part of the answer.
engine::LayerMask Projectile::OtherSide() const {
  return engine::LayerMask::of(layerTarget.has(Const::Layer_Enemies) ? Const::Layer_Enemies : Const::Layer_Player);
}

// Needs vel, so it comes after Load. It multiplies the scale, so a second call would mirror a
// bullet that flies to the left back again.
void Projectile::StandUpright() {
  object().setRotation(0);
  object().setLocalScale(object().localScale() * Vec2{Side(), 1});
  if (sprBullet) sprBullet->flipY = false;
}

// A static body is left alone, so a bullet that Stop has halted can't be set off again.
void Projectile::Moving() {
  if (rbBullet && rbBullet->kind() != engine::BodyKind::Static) rbBullet->setVelocity(vel * speed);
}

void Projectile::onStep() {
  if (!active) return;
  // The search comes before the turn, so its box has the heading of the step before.
  Colision();
  if (isAutoMove) Turn(tRotate);
}

void Projectile::Turn(float part) {
  if (!rbBullet) return;
  // The search box takes the whole heading at once, while the object gets there by parts: with a
  // part of 0.5 and a heading of 90 degrees, a level bullet stands at 45, then at 67.5.
  angle = rbBullet->velocity().angle();
  object().setRotation(engine::lerpAngle(object().rotation(), angle, part));
}

void Projectile::Colision() {
  if (const auto found = Touched(layerTarget)) Oncolision(*found);
}

Ref<engine::Collider> Projectile::Touched(engine::LayerMask layers, float boxScale) const {
  return engine::Physics::firstInBox(Position() + offset, sizeDetect * boxScale, angle, layers);
}

Vec2 Projectile::Position() const {
  return object().position();
}

// ---- The hit

void Projectile::Oncolision(engine::Collider& collider) {
  if (!active) return;
  // Cleared first, so nothing that the hit sets off can make this bullet hit again. Off the screen
  // that is all that happens, and it flies on without effect.
  active = false;
  if (battlefield::isOffScreen(Position().x)) return;
  Stop();
  ShowPicture(false);
  Strike(collider);
}

void Projectile::Strike(engine::Collider& collider) {
  Shake();
  exploding = true;
  const auto target = battlefield::targetOf(collider);
  // A target that can't be hurt now leaves the removal to the timer from Load; the bullet is
  // already halted and hidden.
  if (target && !target->CanTakeDamage()) return;
  if (target && GroundDamage(collider.object())) Hit(*target, {vel.x, 0}, forceKnockBack);
  // The target is tested again because the hit ran its code and may have removed it. The burst
  // leaves it out, so that a direct hit doesn't count twice.
  if (target && target->CanAbsorbDamage()) {
    DestroysOtherProjectile(*this);
  } else {
    Explosding(target.get(), areaDmg);
  }

  constexpr float Afterglow = 3;  // seconds for the effects of one that has no lifetime
  _cor.cancel();
  PlaySfx(collider.layer() == Const::Layer_Ground);
  object().destroyAfter(LifeTime == 0 ? Afterglow : LifeTime);
}

void Projectile::Hit(ICanTakeDamage& target, Vec2 direction, float knockBack) {
  invokeCbResult1(target.TakeDamage(projectileInfor, direction, knockBack, false));
}

// The result goes back to the caller, not to the callback of the shot.
std::optional<DataCBAttack> Projectile::TakeDamage(ICanTakeDamage& target) {
  Explosding(&target, areaDmg);
  return target.TakeDamage(projectileInfor, {vel.x, 0}, forceKnockBack, false);
}

void Projectile::Shake() const {
  if (isShaking) battlefield::shake(shakeDuration, shakeStreng);
}

void Projectile::Stop() {
  tween::stop(object());
  if (rbBullet) rbBullet->setKind(engine::BodyKind::Static);
  if (Col2D) Col2D->switchOn(false);
}

// Hiding also hides the children, but showing doesn't bring them back.
void Projectile::ShowPicture(bool shown) {
  if (!sprBullet) return;
  sprBullet->switchOn(shown);
  if (shown) return;
  for (engine::Object* const part : sprBullet->object().children()) part->hide();
}

void Projectile::invokeCbResult1(const std::optional<DataCBAttack>& result) const {
  if (cbResult1) cbResult1(result);
}

// Only the ground can be spared, and only while the shooter still exists and is on the enemy team.
bool Projectile::GroundDamage(const engine::Object& target) const {
  const Ref<BaseCharacter>& shooter = projectileInfor.Owner;
  return target.layer() != Const::Layer_Ground || !shooter || shooter->Team != ETeam::Enemy;
}

// ---- The explosion

void Projectile::Explosding(const ICanTakeDamage* excluded, bool areaDamage) {
  if (!exploding) return;
  // Lowered before any damage is dealt, since that runs the code of others, which may lead back
  // here.
  exploding = false;
  RotationInExplosing();
  // The search for victims and the picture both read this radius, so it is set before them: 1 with
  // an extra reach of 0.5 gives 1.5.
  currentRadius = explosionRadius + projectileInfor.extraReach;
  if (areaDamage) DamageAround(excluded);
  battlefield::play(FXExplosion);
  GrowExplosion();
  object().setLayer(Const::Layer_Explosion);
}

void Projectile::RotationInExplosing() {
  object().setRotation(0);
}

// With a radius of 2, a distance of 1 gives 0.5, 2 gives 1, and 4 gives 0.5 again. The very centre
// gives 0. The first test also keeps a radius of 0 from dividing.
float Projectile::AreaFactor(float distance, float radius) {
  if (radius <= 0) return 0;
  return distance <= radius ? distance / radius : radius / distance;
}

// A unit of several colliders is hurt once.
void Projectile::DamageAround(const ICanTakeDamage* excluded) {
  std::vector<Ref<ICanTakeDamage>> hurt;
  for (const auto& collider : engine::Physics::allInCircle(Position(), currentRadius, layerTarget)) {
    // Damage dealt earlier in this loop may have removed a collider that the search found.
    if (!collider) continue;
    const auto target = battlefield::targetOf(*collider);
    if (!target || target.get() == excluded || std::ranges::count(hurt, target)) continue;
    if (!GroundDamage(collider->object())) continue;
    hurt.push_back(target);
    target->TakeDamage(DamageAt(*collider), vel, 0, false);
  }
}

// Measured to the part that the explosion reaches first. A unit has its armour also when that part is a wheel.
int Projectile::DamageAt(const engine::Collider& collider) const {
  const auto unit = collider.object().getAbove<BaseCharacter>();
  const float factor = AreaFactor(Position().distance(collider.object().position()), explosionRadius);
  // Halves go to the even number: a factor of 0.5 makes 12 of 25 damage, and 14 of 27.
  const int damage = engine::toInt(engine::roundHalfToEven(factor * static_cast<float>(projectileInfor.damage)));
  return unit ? DamageArea(*unit, damage) : damage;
}

int Projectile::DamageArea(const BaseCharacter& unit, int damage) const {
  // Works on a copy, so that the next unit in the same burst is reckoned from the full damage.
  ProjectileInfor share = projectileInfor;
  share.damage = damage;
  return ConfigStats::CalculatorDamage(*unit.stats, share).DamageDeal;
}

void Projectile::GrowExplosion() {
  if (!sprExplosion) return;
  const auto inner = sprExplosion->child(0);
  const auto picture = inner ? inner->get<engine::Sprite>() : nullptr;
  if (!picture) return ExplosingComplete();
  // The two curves keep the picture visible while it spreads: at half the time it has 75% of its
  // growth behind it but only about 6% of its fading.
  tween::fade(*picture, 0, explosionDuration).ease(Easing::InQuart);
  tween::scale(*sprExplosion, currentRadius, explosionDuration).ease(Easing::OutQuad).onComplete([this] {
    ExplosingComplete();
  });
}

void Projectile::ExplosingComplete() {
  exploding = false;
  currentRadius = 0;
  if (sprExplosion) sprExplosion->hide();
}

// ---- Being hit itself

// A bullet that an explosion hurts is shot down.
void Projectile::TakeDamage(int, Vec2, float, bool) {
  // Nothing here cancels the timer from Load, which still removes the hidden bullet when its
  // lifetime is over.
  active = false;
  Stop();
  ShowPicture(false);
  object().setLayer(Const::Layer_Explosion);
  if (sprExplosion) sprExplosion->hide();
  Shake();
}

// The bullet that was hit has no result to report, so the callback of the other one gets an empty
// value.
std::optional<DataCBAttack> Projectile::TakeDamage(ProjectileInfor&, Vec2, float, bool) {
  Explosding(this, areaDmg);
  return std::nullopt;
}

// Halts and hides the bullet but leaves its object in place; the removal stays with its timer or
// with Strike.
void Projectile::DestroysOtherProjectile(Projectile& other) {
  other.active = false;
  other.Stop();
  other.ShowPicture(false);
  if (other.sprExplosion) other.sprExplosion->hide();
  battlefield::play(FXExplosion);
  if (other.isShaking) battlefield::shake(shakeDuration, shakeStreng);
}

// ---- Sounds and effects

void Projectile::PlaySfx(bool land) const {
  const auto audio = playSound ? AudioManager::Instance() : nullptr;
  if (!audio) return;
  // The order decides: rapid fire into the ground comes before the bullet's own sound, and that
  // before the general ones.
  if (rapidFire && land) return audio->PlayImpactRifleLand();
  if (!hitSound.empty()) return PlayHitSound();
  rapidFire ? audio->PlayImpactRifleMetal() : audio->PlayImpact(ListImpact);
}

void Projectile::PlayHitSound() const {
  // Tested here too, because derived bullets call this without going through PlaySfx.
  const auto audio = playSound && !hitSound.empty() ? AudioManager::Instance() : nullptr;
  if (audio) audio->PlayImpact(hitSound);
}

Ref<engine::Particles> Projectile::SpawnVFX(const Ref<engine::Particles>& effect) const {
  if (!effect) return nullptr;
  // The copy hangs from the level, so it neither follows the bullet nor goes with it.
  const auto copy = engine::World::copy(effect->object(), battlefield::level(), {.position = Position()});
  const auto particles = copy->get<engine::Particles>();
  particles->destroysItself = true;
  return particles;
}

void Projectile::SetQuality(EQuality quality) {
  if (FXExplosion) VFXTankManager::SetEmissionVFX(FXExplosion->object(), quality);
}
