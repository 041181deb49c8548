#pragma once

#include "engine/animation/Tween.h"
#include "engine/Component.h"
#include "records/enums/Resources.h"
#include "records/enums/Units.h"

class BaseCharacter;

namespace engine {
class Image;
class Label;
}

// The bar of a boss that can't be beaten, only hurt: it fills with the damage.
class HealthBarUI : public engine::Component {
  DESCRIBED(HealthBarUI)

  engine::Ref<engine::Image> imBarHP;
  engine::Ref<engine::Image> imShink;  // follows slowly
  engine::Ref<engine::Label> txPercent;

  void InitHealthBar(const engine::Ref<BaseCharacter>& unit);

 private:
  void SetUpHealthBar();
  void SetHealBarHP();
  void CheckSetHealth(ETeam team, RES_type resType, int dmg);

  engine::Ref<BaseCharacter> baseCharacter;
  bool hasRegisterEvent = false;
  int damageDeal = 0;
  float percentPrevious = 0;
  engine::Tween tweenShink;
};
