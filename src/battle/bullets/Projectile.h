#pragma once

#include <vector>

#include "battle/attacks/BaseAttack.h"
#include "battle/units/ICanTakeDamage.h"
#include "engine/animation/Easing.h"
#include "engine/Delay.h"

namespace engine {
class Body;
class Collider;
class Sprite;
}

ENUM(BulletScale, None = 0, Tween)

// A bullet. It flies by its body and looks for a target in a box at every step. It hits once, bursts once and goes; its
// own copy of the shot's packet goes to whom it hits. Other bullets can hit it too.
class Projectile : public engine::Component, public ICanTakeDamage {
  DESCRIBED(Projectile)

  engine::Ref<engine::Sprite> sprBullet;
  float LifeTime = 4;       // seconds; 0: until it hits
  bool isAutoMove = true;   // sets out at once and turns the way it flies
  engine::Vec2 sizeDetect;  // of the box that looks for targets
  engine::Vec2 offset;      // of its middle
  engine::Ref<engine::Body> rbBullet;
  engine::Ref<engine::Collider> Col2D;
  float tRotate = 1;  // part of the way to its heading that it turns a step
  BulletScale bulletScale = BulletScale::None;
  engine::Vec2 ScaleMin{1, 1};
  engine::Vec2 ScaleMax{1, 1};
  float ScaleDuration = 0.5f;
  float ScaleDelay = 0;
  engine::Easing ScaleEase = engine::Easing::Linear;
  engine::Ref<engine::Object> sprExplosion;  // grows to the radius and fades at the hit; a child has its picture
  float explosionRadius = 1;
  engine::Ref<engine::Particles> FXExplosion;
  float explosionDuration = 0.25f;  // of that picture
  bool isShaking = true;            // the camera, at the hit
  float shakeDuration = 0.25f;
  float shakeStreng = 0.25f;
  bool canTakeDame = false;    // other bullets can hit it
  bool canAbsorbDame = false;  // bullets that hit it vanish without bursting
  float forceKnockBack = 0;
  bool areaDmg = false;  // hurts everything within the radius
  bool playSound = true;
  bool rapidFire = false;  // sounds of small hits
  std::vector<int> ListImpact;
  std::string hitSound;  // its own, in place of the catalogue's; only rapid fire into the ground sounds all alike
  engine::TemplateRef VFXTrail;
  engine::Color color{0, 0, 0, 0};
  engine::Ref<engine::Object> MissleRoot;  // the trail's parent, if not the bullet

  // The length of the direction scales the speed, in units a second.
  virtual void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
                    HitCallback callback);
  void onStep() override;
  virtual void Colision();
  virtual void Oncolision(engine::Collider& collider);
  virtual void Explosding(const ICanTakeDamage* excluded, bool areaDamage);
  virtual void RotationInExplosing();
  virtual void Moving();

  void TakeDamage(int damage, engine::Vec2 direction, float knockBack, bool isDps) override;
  std::optional<DataCBAttack> TakeDamage(ProjectileInfor& infor, engine::Vec2 direction, float knockBack,
                                         bool isDps) override;
  void TakeEffectDamage(float, float, int) override {}
  bool CanTakeDamage() override { return canTakeDame; }
  bool CanAbsorbDamage() override { return canAbsorbDame; }

  // Bursts and then hits a target that it hasn't met by itself.
  std::optional<DataCBAttack> TakeDamage(ICanTakeDamage& target);
  // Removes a bullet, which may be this one, without a burst.
  void DestroysOtherProjectile(Projectile& other);
  void SetQuality(EQuality quality);
  const ProjectileInfor& Infor() const { return projectileInfor; }

  // The part of the damage that an explosion does at a distance: most at its rim.
  static float AreaFactor(float distance, float radius);

 protected:
  // The steps of `Init`, for bullets that need only some of them.
  void Load(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback);
  void JoinItsSide();
  void AddTrail();

  engine::Vec2 Position() const;
  float Side() const;                   // 1 when it was fired to the right, -1 to the left
  engine::LayerMask OtherSide() const;  // the layer of the units that it hits
  void StandUpright();                  // for one that runs along the ground: level, and facing its way
  // What its box, or a larger one, touches first.
  engine::Ref<engine::Collider> Touched(engine::LayerMask layers, float boxScale = 1) const;
  void Stop();  // stops the bullet where it is
  void ShowPicture(bool shown);
  void Turn(float part);  // turns it by that share of the angle to its heading
  void Shake() const;
  // Hurts whom it has met, bursts, sounds, and goes a while later.
  void Strike(engine::Collider& collider);
  void Hit(ICanTakeDamage& target, engine::Vec2 direction, float knockBack);
  void DamageAround(const ICanTakeDamage* excluded);
  virtual int DamageAt(const engine::Collider& collider) const;  // of the explosion
  // What the explosion does to a unit, by the same formula as a hit. The packet stays as it was fired.
  virtual int DamageArea(const BaseCharacter& unit, int damage) const;
  virtual bool GroundDamage(const engine::Object& target) const;  // as a rule, enemy bullets spare the scenery
  // A copy that stays where the bullet is now, and goes when it is over.
  engine::Ref<engine::Particles> SpawnVFX(const engine::Ref<engine::Particles>& effect) const;
  void GrowExplosion();
  void ExplosingComplete();
  void PlaySfx(bool land) const;
  void PlayHitSound() const;  // only its own: for bullets that pierce, roll or burn, and have none of the usual ones
  void invokeCbResult1(const std::optional<DataCBAttack>& result) const;

  engine::Vec2 vel;
  float speed = 0;
  float angle = 0;         // of its heading, in degrees
  bool active = false;     // in flight, looking for a target
  bool exploding = false;  // has hit and may burst once
  float currentRadius = 0;
  engine::LayerMask layerTarget;
  ProjectileInfor projectileInfor;
  HitCallback cbResult1;
  engine::Delay _cor;  // ends the bullet when its lifetime is over
};
