/*
 * Puts the light on the player's tank after each frame and tells the tank's UnitGroup which
 * skeleton is lit.
 */
#include "battle/effects/Lamplight.h"

#include "battle/effects/UnitGroup.h"
#include "battle/levels/LevelBase.h"
#include "battle/levels/LevelManager.h"
#include "battle/units/BaseCharacter.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Sprite.h"

DESCRIBE(Lamplight, engine::Component)

void Lamplight::onAfterFrame() {
  const auto level = LevelManager::Instance()->currentLevel;
  const auto tank = level ? level->player : nullptr;
  const bool isLit = tank && !tank->IsDeath && tank->object().activeInTree();
  // Set every frame, so the light goes out with a dead or hidden tank and returns with a living
  // one.
  object().get<engine::Sprite>()->switchOn(isLit);
  if (!isLit) return;
  object().setPosition(tank->object().position());
  if (const auto whole = tank->object().get<UnitGroup>()) whole->lit = tank->skeletonAnimation;
}
