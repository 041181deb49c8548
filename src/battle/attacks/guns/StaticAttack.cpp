#include "battle/attacks/guns/StaticAttack.h"

#include "battle/attacks/Battlefield.h"
#include "battle/bullets/StaticBullet.h"
#include "battle/units/BaseCharacter.h"
#include "engine/Owned.h"
#include "engine/Time.h"

DESCRIBE(StaticAttack, BaseAttack, maxBullet)

void StaticAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, engine::LayerMask targets) {
  BaseAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  currentDelay = delay;
  fired.reset();
}

engine::Routine StaticAttack::OnShootRoutine(bool, ProjectileInfor) {
  PlayFXChannelling();
  co_await engine::Seconds(firstDelay);
}

// The bullets that still wait at the fire point go. Those that have set out fly on.
void StaticAttack::Interrupt() {
  for (const auto& waiting : std::exchange(listStaticBullet, {})) {
    if (waiting && waiting->object().standsUnder(*FirePoint)) waiting->object().destroy();
  }
}

void StaticAttack::SpawnStaticBullet() {
  if (currentDelay <= 0 || !isUnlock || !baseCharacter || baseCharacter->IsDeath) return;
  // Outside the picture a bullet goes at once, and the next one would come with the next frame, each with its sound.
  if (battlefield::isOffScreen(FirePoint->position().x)) return;
  currentDelay -= engine::Time::frame();
  if (std::ssize(listStaticBullet) >= maxBullet) return;

  PlayFXFire(AnyBullet);
  const auto waiting = SpawnBullet().as<StaticBullet>();
  waiting->object().setParent(FirePoint.get());
  waiting->object().show();
  listStaticBullet.push_back(waiting);
  const ProjectileInfor infor = fired ? *fired : BulletInfor(baseCharacter->SetProjectileInfo(false, false));
  waiting->Init(DirectionBullet(), speedBullet, layerTarget, infor, cbProjectile);
  waiting->InitOnDone(engine::owned(this, [this, waiting] {
    currentDelay = delay;
    std::erase(listStaticBullet, waiting);
  }));
}
