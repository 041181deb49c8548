#pragma once

#include <optional>

#include "engine/Vector.h"
#include "records/ProjectileInfor.h"

// Whatever a bullet can hurt: units, and bullets that can be shot down.
class ICanTakeDamage {
 public:
  virtual ~ICanTakeDamage() = default;

  // Splash, reflected and effect damage.
  virtual void TakeDamage(int damage, engine::Vec2 direction, float knockBack, bool isDps) = 0;
  // A shot. Nothing when it can't be hurt now.
  virtual std::optional<DataCBAttack> TakeDamage(ProjectileInfor& infor, engine::Vec2 direction, float knockBack,
                                                 bool isDps) = 0;
  virtual void TakeEffectDamage(float slowDuration, float slowPercent, int directionInfluence) = 0;
  virtual bool CanTakeDamage() = 0;
  // A bullet that hits it is swallowed and doesn't explode.
  virtual bool CanAbsorbDamage() = 0;
};
