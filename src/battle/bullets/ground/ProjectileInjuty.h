#pragma once

#include "battle/bullets/ProjectileIgnoreGroundAndEnemy.h"

namespace engine {
class Skeleton;
}

// Falls to the ground through everyone in its way, and there fires the guns that it carries. They share its damage.
class ProjectileInjuty : public ProjectileIgnoreGroundAndEnemy {
  DESCRIBED(ProjectileInjuty)

  float angleRot = 0;      // degrees from straight down; above 0 it falls ahead
  float durationMove = 1;  // seconds of the fall
  engine::Easing ease = engine::Easing::InOutExpo;
  float delayTakeDamageInGround = -1;  // seconds on the ground in which it still hurts; -1: all its life

  engine::Ref<engine::Skeleton> skeleton;
  std::string nameAnimation;  // played from the landing on
  bool isLoop = false;        // it is repeated until the one at the end begins
  float delayAnimEnd = 0;     // seconds from the landing to that one
  std::string nameAnimationEnd;

  engine::Ref<engine::Object> obAllArea;  // shown when it fires
  std::vector<engine::Ref<BaseAttack>> baseAttacks;
  float firstDelay = 0;
  float delayShoot = 0;  // seconds between two of them

  void Init(engine::Vec2 direction, float speed, engine::LayerMask layerTarget, const ProjectileInfor& infor,
            HitCallback callback) override;
  void SetUpLayer() override { layerDetect = layerTarget; }
  void RotationInExplosing() override {}

 private:
  void Land();
  engine::Routine Animate();
};
