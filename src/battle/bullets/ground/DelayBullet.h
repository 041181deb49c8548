#pragma once

#include "battle/bullets/Projectile.h"

// Sticks where it touches the ground, counts down and bursts. What it meets before that is hit as by any bullet.
class DelayBullet : public Projectile {
  DESCRIBED(DelayBullet)

  float timeDelay = 3;  // seconds on the ground; its lifetime covers these and the flight
  int tickCount = 3;
  std::vector<engine::Ref<engine::Sprite>> sprPart;  // one lights up at every tick
  engine::Ref<engine::Sprite> subSpr;                // only seen in flight

  void Colision() override;

 private:
  void Stick();
  engine::Routine CountDown();

  bool onCol = false;
};
