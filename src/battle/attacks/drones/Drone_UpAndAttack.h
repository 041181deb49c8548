#pragma once

#include "battle/attacks/drones/Drone_Attack.h"

// The drone fires and glides to a place that is always the same way from where it was.
class Drone_UpAndAttack : public Drone_Attack {
  DESCRIBED(Drone_UpAndAttack)

  engine::Ref<engine::Object> posWantAttack;

  void InitAttack(BaseCharacter& owner, int index, float delay, int myLayer, engine::LayerMask layerTarget) override;
  void OnShoot(bool autoCalculateFireDir, ProjectileInfor& infor) override;
  void DontAutoMove() override;

 private:
  engine::Vec2 targetMove;  // from the drone to that place
  engine::Vec2 vtTo;        // where it is for this shot
};
