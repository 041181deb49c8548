#pragma once

#include <set>
#include <vector>

#include "battle/attacks/BaseAttack.h"
#include "battle/units/ICanTakeDamage.h"
#include "engine/animation/Easing.h"

namespace engine {
class Body;
class Collider;
class Sprite;
}

ENUM(BulletRotate, None = 0, Velocity, Circle)
ENUM(BulletScale, None = 0, Tween)

// A bullet. It flies by its body, looks for a target in a box at every step, hits once, explodes once and goes. Other
// bullets can hit it too. It stands under the level object, so it ends with the battle.
class Projectile : public engine::Component, public ICanTakeDamage {
  DESCRIBED(Projectile)

  engine::Ref<engine::Sprite> sprBullet;
  float LifeTime = 4;  // seconds; 0: until it hits
  bool isAutoMove = true;
  engine::Vec2 sizeDetect;  // of the box that looks for targets
  engine::Vec2 offset;
  engine::Ref<engine::Body> rbBullet;
  engine::Ref<engine::Collider> Col2D;
  BulletRotate BulletRotateType = BulletRotate::Velocity;
  float tRotate = 1;  // part of the way to its heading that it turns a step
  BulletScale bulletScale = BulletScale::None;
  engine::Vec2 ScaleMin{1, 1};
  engine::Vec2 ScaleMax{1, 1};
  float ScaleDuration = 0.5f;
  float ScaleDelay = 0;
  engine::Easing ScaleEase = engine::Easing::Linear;
  engine::Ref<engine::Object> sprExplosion;  // grown and faded at the hit
  float explosionRadius = 1;
  engine::Ref<engine::Particles> FXExplosion;
  float explosionDuration = 0.25f;
  bool isShaking = true;
  float shakeDuration = 0.25f;
  float shakeStreng = 0.25f;
  bool canTakeDame = false;    // other bullets can hit it
  bool canAbsorbDame = false;  // and vanish without exploding
  float forceKnockBack = 0;
  bool areaDmg = false;
  bool playSound = true;
  bool rapidFire = false;  // sounds of small hits
  std::vector<int> ListImpact;
  engine::TemplateRef VFXTrail;
  engine::Color color{0, 0, 0, 0};
  engine::Ref<engine::Object> MissleRoot;  // the trail's parent

  virtual void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
                    HitCallback callback);
  void onStep() override;
  virtual void Colision();
  virtual void Oncolision(engine::Collider& collider);
  virtual void Explosding(ICanTakeDamage* excluded, bool areaDamage);
  virtual void RotationInExplosing();
  virtual void Moving();

  void TakeDamage(int damage, engine::Vec2 direction, float knockBack, bool isDps, float timeDPS,
                  float timeDuration) override;
  std::optional<DataCBAttack> TakeDamage(ProjectileInfor& infor, engine::Vec2 direction, float knockBack, bool isDps,
                                         float timeDPS, float timeDuration) override;
  void TakeEffectDamage(float, float, int) override {}
  bool CanTakeDamage() override { return canTakeDame; }
  bool CanAbsorbDamage() override { return canAbsorbDame; }

  void DestroysOtherProjectile(Projectile& other);
  void SetQuality(EQuality quality);
  const ProjectileInfor& Infor() const { return projectileInfor; }

 protected:
  // The damage of an explosion to one unit, by the same formula as a hit. The shot itself stays as it was fired.
  int DamageArea(engine::Object& target, int damage) const;
  // Enemy bullets never hurt the scenery.
  bool GroundDamage(const engine::Object& target) const;
  void PlaySfx(bool land);
  engine::Ref<engine::Particles> SpawnVFX(const engine::TemplateRef& effect);
  void invokeCbResult1(const std::optional<DataCBAttack>& result) const;
  void ExplosingComplete();

  engine::Vec2 vel;  // its length scales the speed
  float speed = 0;
  float angle = 0;
  bool active = false;  // in flight, looking for a target
  bool exploding = false;
  float currentRadius = 0;
  engine::LayerMask layerTarget;
  ProjectileInfor projectileInfor;
  HitCallback cbResult1;
  engine::RoutineHandle _cor;  // its end by time
};
