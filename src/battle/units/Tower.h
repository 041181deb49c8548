#pragma once

#include "engine/Template.h"

class BaseCharacter;

// What a unit that faces nowhere stands on. It sinks into the ground when the unit dies.
class Tower : public engine::Component {
  DESCRIBED(Tower)

  engine::Vec2 offsetGround;  // of the tower, from here
  engine::TemplateRef PrefTower;

  // Builds it for a facing of 0, once.
  void InitTower(BaseCharacter& unit, int facing);
  void TowerBreak();

 private:
  void StayInLevel();

  engine::Ref<engine::Object> tower;
};
