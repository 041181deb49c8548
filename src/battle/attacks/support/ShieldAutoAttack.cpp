/*
 * Raises a shield around the unit and takes it down when its time is over. onStep either counts
 * down a shield that is up or, when the skill is ready, searches the circle and fires, which leads
 * to ActiveShield. Death and Interrupt take the shield down early.
 */
#include "battle/attacks/support/ShieldAutoAttack.h"

#include "battle/units/BaseCharacter.h"
#include "engine/physics/Physics.h"
#include "engine/Time.h"
#include "records/Const.h"

DESCRIBE(ShieldAutoAttack, AutoAttack, Shield, takeDmgRate, scaleValue, shieldDuration, scaleDuration, easeScale)

using engine::LayerMask;

void ShieldAutoAttack::InitAttack(BaseCharacter& owner, int place, float cooldown, int myLayer, LayerMask targets) {
  AutoAttack::InitAttack(owner, place, cooldown, myLayer, targets);
  const bool isFriendly = owner.Team == ETeam::Friendly;
  // A friendly unit reacts to enemy bullets and wheels, an enemy to the player's, on top of the
  // layers already in the mask.
  layerDetect = layerDetect |
                LayerMask::of(isFriendly ? Const::Layer_ProjectileEnemies : Const::Layer_ProjectilePlayer) |
                LayerMask::of(isFriendly ? Const::Layer_WheelEnemies : Const::Layer_WheelPlayer);
  Shield->setLocalScale({});
  Shield->setLayer(isFriendly ? Const::Layer_ShieldPlayer : Const::Layer_ShieldEnemies);
}

void ShieldAutoAttack::onStep() {
  if (!isUnlock || !baseCharacter) return;
  if (baseCharacter->IsDeath) return DeatctiveShield();
  const bool isReady = HasCooledDown();
  if (curentDuration > 0) {
    curentDuration -= engine::Time::step();
    if (curentDuration <= 0) DeatctiveShield();
  } else if (isReady && skillType == SkillType::AUTO &&
             engine::Physics::firstInCircle(object().position(), rangeAttack, layerDetect)) {
    FireByItself();
  }
}

void ShieldAutoAttack::ActiveShield() {
  Shield->show();
  PlaySFXShoot();
  growing.stop();
  // Protection and countdown both begin when the growth is complete. With scaleDuration 0.5 and
  // shieldDuration 3, the shield is seen for about 3.5 seconds and protects for the last 3.
  growing = engine::tween::scale(*Shield, scaleValue, scaleDuration).ease(easeScale).onComplete([this] {
    baseCharacter->HoldDmgReduce(*this, takeDmgRate);
    curentDuration = shieldDuration;
  });
}

void ShieldAutoAttack::DeatctiveShield() {
  // Comes first, so that a shield taken down while growing does not finish and begin to protect
  // after all.
  growing.stop();
  curentDuration = 0;
  if (baseCharacter) baseCharacter->ReleaseDmgReduce(*this);
  Shield->setLocalScale({});
  Shield->hide();
}
