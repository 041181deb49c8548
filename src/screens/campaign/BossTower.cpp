#include "screens/campaign/BossTower.h"

#include "battle/levels/LevelCampain1.h"
#include "engine/interface/Image.h"
#include "framework/ui/UIExtention.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(BossTower, engine::Component, keep, boss)

void BossTower::Show(int level, bool isWon) {
  UIExtention::SetSprite(keep, isWon ? "commander/keep-blue" : "commander/keep-red");
  boss->object().setActive(!isWon);
  if (!isWon) boss->ShowFoe(LevelCampain1::FoesOf(level).back());
}
