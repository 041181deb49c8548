#include "screens/results/BattleField.h"

#include "battle/levels/LevelCampain1.h"
#include "data/DataManager.h"
#include "screens/campaign/LandUi.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(BattleField, engine::Component, land, tank, foe)

void BattleField::Show(int level) {
  land->ShowLevel(level);
  const auto unit = DataManager::Instance()->GetCurrentDataUnit();
  tank->ShowTank(unit->type, unit->skin);
  foe->ShowFoe(LevelCampain1::FoesOf(level).back());
}
