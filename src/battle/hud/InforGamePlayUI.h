#pragma once

#include "engine/animation/Gradient.h"
#include "engine/animation/Tween.h"
#include "engine/Component.h"

class BaseCharacter;
class HoldStarUi;

namespace engine {
class Frame;
class Image;
class Label;
}

// The player's tank: its portrait, its stars and its health, with a second bar that follows slowly, so that one sees
// what a hit has cost. When little is left, the tank is heard boiling over.
class InforGamePlayUI : public engine::Component {
  DESCRIBED(InforGamePlayUI)

  engine::Ref<engine::Image> imIcon;
  engine::Gradient gradient;  // of the bar, from no health to all of it
  engine::Ref<engine::Image> imBarHP;
  engine::Ref<engine::Image> imShink;
  engine::Ref<HoldStarUi> holdStar;
  engine::Ref<engine::Label> txHP;  // optional
  float valueFull = 255;            // width of the full bar

  void Init(const engine::Ref<BaseCharacter>& unit);
  void SetHealBarHP();

 private:
  void WarnOf(float health);

  engine::Ref<BaseCharacter> baseCharacter;
  float percentPrevious = 1;
  bool isBoiling = false;
  engine::Tween tweenShink;
};
