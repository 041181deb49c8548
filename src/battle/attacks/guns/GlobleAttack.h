#pragma once

#include "battle/attacks/BaseAttack.h"

// Bombs from the sky: a row of columns around a target. Each column is marked on the ground before its bullet falls. An
// odd number of bullets gives as many columns, an even one gives one more.
class GlobleAttack : public BaseAttack {
  DESCRIBED(GlobleAttack)

  float distanceBtwBullet = 5;  // between two columns
  float originalUp = 50;        // where bullets start, above the target
  engine::TemplateRef WarningPref;
  bool warningFirst = true;  // all marks before the first bullet; or each before its own
  bool startMiddle = false;  // bullets fall from the middle outward, not from one end to the other

  engine::Routine OnShootRoutine(bool autoCalculateFireDir, ProjectileInfor infor) override;
  // Where the bombs are aimed: at the player's tank.
  virtual engine::Vec2 Target();

 private:
  engine::Vec2 ThisTarget(engine::Vec2 middle, int column) const;
  engine::Vec2 ThisOriginal(engine::Vec2 target) const { return target + engine::Vec2{0, originalUp}; }
  // Goes through a range from its middle outward: -2 to 2 gives 0, 1, -1, 2, -2.
  static int GetValueFromMiddle(int index, int startValue, int endValue);
  static engine::Vec2 Hit(engine::Vec2 point);  // the ground below, or the point itself
  void ActiveWarning(engine::Vec2 point) const;
  void SpawnBulletCannon(engine::Vec2 start, const ProjectileInfor& infor);
};
