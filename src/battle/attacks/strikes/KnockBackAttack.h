#pragma once

#include "battle/attacks/guns/NormalAttack.h"

namespace engine {
class Body;
class Collider;
}

// The unit is its own bullet: it hurls itself forward, heavier than it is, and stops after a distance or a time.
class KnockBackAttack : public NormalAttack {
  DESCRIBED(KnockBackAttack)

  bool isMove = true;
  float forceMove = 99999;  // of the impulse
  float disTanceMoveMax = 20;
  float lifeTimemove = 1.5f;             // seconds
  float massCharHit = 50;                // of the unit, while it charges
  engine::Ref<engine::Collider> colHit;  // on its front, there only while it charges
  bool isSetgravityEnemy = false;        // pins the enemies around it to the ground for a second, each once
  float distanceEnemyGra = 30;           // how far from the unit enemies are pinned
  float gravityEnemy = 10;

  void ResetAttack() override;
  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;

 private:
  void HitKnockBack();
  void StopMove();  // once the charge has gone far or long enough
  engine::Routine IEStopMove();
  void StopSlide();
  void SetStatusColHit(bool shown);
  void SetGravityColEnemy();
  void SetGravityEnemy(engine::Body& body) const;
  void HoldUpright(bool held) const;

  bool isCharging = false;
  float massBaseChar = 1, veloLimit = 1;  // what its unit had before
  engine::Vec2 vtPosFirst;
  engine::RoutineHandle corIEStopMove;
  bool isStop = false;
  std::vector<std::uint64_t> listColPart;  // numbers of the objects that have been pinned
};
