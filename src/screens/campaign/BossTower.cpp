/*
 * Places a keep with its boss on the map and shows whether he is beaten.
 */
#include "screens/campaign/BossTower.h"

#include "battle/levels/LevelCampain1.h"
#include "engine/interface/Frame.h"
#include "engine/interface/Image.h"
#include "framework/ui/UIExtention.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(BossTower, engine::Component, keep, boss)

void BossTower::Place(engine::Vec2 keepAt, engine::Vec2 bossAt) {
  object().get<engine::Frame>()->setPosition(keepAt);
  // Relative to the keep: 130 beside a keep at 100 becomes 30.
  boss->object().get<engine::Frame>()->setPosition(bossAt - keepAt);
}

void BossTower::Show(int level, bool isWon) {
  UIExtention::SetSprite(keep, isWon ? "commander/keep-blue" : "commander/keep-red");
  boss->object().setActive(!isWon);
  // The boss is the level's last foe, so the list mustn't be empty.
  if (!isWon) boss->ShowFoe(LevelCampain1::FoesOf(level).back());
}
