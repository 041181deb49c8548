#pragma once

#include <memory>
#include <vector>

#include "engine/Component.h"

class BaseAttack;
class BaseCharacter;

namespace engine {
class Collider;
class SkeletonData;
}

// The second half of a fight: below half its health, the unit beside it has another speed, other guns and another
// shape.
class SplitPhaseTank : public engine::Component {
  DESCRIBED(SplitPhaseTank)

  float moveSpeed = 45;
  std::vector<engine::Ref<BaseAttack>> attackSkillNews;  // its normal skills from then on; none: it keeps the old ones
  engine::Ref<engine::Collider> colReplace;              // switched on, with its object
  bool isDestroyColOld = false;
  std::vector<engine::Ref<engine::Collider>> colOld;
  std::shared_ptr<engine::SkeletonData> figure;  // may be missing: it looks as before

  void onStarted() override;
  void SwithToPhase2();

 private:
  void SetValueTank();
  void UpdateAttack();
  void SetCollider();

  engine::Ref<BaseCharacter> _baseChar;
};
