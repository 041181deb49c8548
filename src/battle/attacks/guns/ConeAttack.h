#pragma once

#include "battle/attacks/BaseAttack.h"

// A volley that spreads: a fan all at once, a random spray into a cone, or rows above each other. The directions aren't
// of one length, and a longer one makes its bullet faster.
class ConeAttack : public BaseAttack {
  DESCRIBED(ConeAttack)

  bool isCone1 = true;          // the fan
  float multipleDirect = 0.2f;  // between two aim points of the fan, or two rows
  bool randomDirec = false;     // each aim point of the fan is drawn at random, up to its usual place

  bool isCone2 = false;         // fires the spray; when neither this nor the fan is chosen, it fires rows
  bool randomStartPos = false;  // bullets start all over the muzzle
  float multipleAngle = 1;      // how much wider the cone is at its far end, to each side
  float multipleY = 1;          // half the width of the muzzle
  bool limitSfx = false;        // plays extra sounds, besides those of the bullets
  int multipleLimitSfx = 2;     // at every nth bullet
  int facing = 1;               // -1 sprays backward; enemies' points are turned round by themselves

  int numBull = 1;  // in a row

  void InitHiddenStatsProjectile(ProjectileInfor&) override {}
  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  void PlaySubVFX();  // the flash without a shot, for an animation

 private:
  struct Ray {
    engine::Vec2 randomPos;
    engine::Vec2 randomDir;
  };
  engine::Routine IE_Cone_1(ProjectileInfor infor);
  engine::Routine IE_Cone_2(ProjectileInfor infor);
  engine::Routine IE_Cone_3(ProjectileInfor infor);
  Ray RandomDir() const;
  void LimitSfx(int bulletIndex) const;
};
