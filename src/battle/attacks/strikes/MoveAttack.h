#pragma once

#include "battle/attacks/guns/ForwardAttack.h"
#include "engine/animation/Easing.h"

class BossShip;

// The ship's sweep: it backs off, marks where it will come to, rushes there, and strikes the ground before it.
class MoveAttack : public ForwardAttack {
  DESCRIBED(MoveAttack)

  float fallBackDistances = 0;  // to the right
  float fallBackDurations = 0;  // seconds
  engine::Easing easeFallBack = engine::Easing::Linear;
  float delayComeBacks = 0;     // seconds between the two ways
  float comeBackDistances = 0;  // to the left
  float comeBackDurations = 0;
  engine::Easing easeComeBack = engine::Easing::Linear;
  engine::TemplateRef PrefWarning;
  HiddenStatsList hiddenStatsDone;  // they act on the ship after each rush

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override { OnFallBack(autoCalculateFireDir, infor); }
  void ActiveWarning(engine::Vec2 point) const;
  void OnActionHiddenStats();
  HiddenStatsMap DicHiddenStatsDone() const;

 private:
  void OnFallBack(bool autoCalculateFireDir, const ProjectileInfor& infor);
  void OnComeBack(bool autoCalculateFireDir, const ProjectileInfor& infor);

  engine::Ref<BossShip> bossShip;
  engine::OrderedMap<EHiddenSkill, std::vector<engine::Ref<BaseHiddenStats>>> DicBaseHiddenStatsDone;
};
