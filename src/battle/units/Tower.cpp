/*
 * Sets a unit that faces nowhere on a tower, and sinks that tower on TowerBreak. InitTower freezes
 * the unit on each call with facing 0 but builds only once, and shortly afterwards StayInLevel
 * moves this object, tower included, under the level.
 */
#include "battle/units/Tower.h"

#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Tween.h"

DESCRIBE(Tower, engine::Component, offsetGround, PrefTower, StayInLevel)

void Tower::InitTower(BaseCharacter& unit, int facing) {
  if (facing != 0) return;
  unit.InitFreezeUnit();
  if (tower) return;
  tower = engine::instantiate(PrefTower, &object());
  tower->setLocalPosition(offsetGround);
  callLater("StayInLevel", 0.25f);
}

// The tower outlasts its unit, so it moves under the level.
void Tower::StayInLevel() {
  const auto level = LevelManager::Instance()->currentLevel;
  object().setParent(level ? &level->object() : nullptr);
}

void Tower::TowerBreak() {
  constexpr float Depth = 15;
  if (tower) engine::tween::moveY(*tower, tower->position().y - Depth, 1);
}
