#pragma once

#include "engine/Template.h"

class BaseCharacter;

// What a unit that faces nowhere stands on. It sinks into the ground when the unit dies.
class Tower : public engine::Component {
  DESCRIBED(Tower)

  engine::Vec2 offsetGround;  // of the tower, from here
  engine::TemplateRef PrefTower;

  // Builds the tower, once, and only for a unit whose facing is 0.
  void InitTower(BaseCharacter& unit, int facing);
  void TowerBreak();

 private:
  void StayInLevel();

  engine::Ref<engine::Object> tower;
};
