#pragma once

#include <memory>
#include <vector>

#include "engine/animation/Easing.h"
#include "engine/Component.h"
#include "records/enums/Battle.h"

namespace engine {
class Particles;
class Picture;
class Sprite;
}

// What is left of a unit: an explosion, a flame, and parts that are flung away. When the unit comes back, they jump
// back onto it. Weak devices get the effects alone.
class CharacterDeath : public engine::Component {
  DESCRIBED(CharacterDeath)

  engine::Ref<engine::Object> PartClone;               // one part: a sprite with a body and a capsule
  std::vector<std::shared_ptr<engine::Picture>> Body;  // the first five are used
  engine::Ref<engine::Particles> FX_Death;
  engine::Ref<engine::Particles> FX_Reicarnation;
  engine::Ref<engine::Particles> FX_Flame;
  engine::Ref<engine::Object> PointExplosion;
  float scalePart = 1;  // a part's collider is that many times smaller than its picture
  float explosionForce = 1000;
  engine::Easing ease = engine::Easing::Linear;
  float jumpPower = 10;
  float jumpDuration = 0.25f;
  EQuality eQuality = EQuality::Hight;

  void SetQuality(EQuality quality);
  void OnExplosion(bool fadePart);
  void OnReincarnation();

  void onStarted() override { Init(explosionForce); }
  void Init(float force);  // makes the parts

 private:
  bool hasParts() const { return eQuality >= EQuality::Medium; }
  void ResetPart();
  void Fling(engine::Object& part) const;
  void PlayAt(const engine::Ref<engine::Particles>& effect) const;
  engine::Vec2 Middle() const;
  engine::Routine Fade(float delay);
  engine::Routine ComeBack();

  std::vector<engine::Ref<engine::Object>> parts;
};
