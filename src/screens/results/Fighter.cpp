#include "screens/results/Fighter.h"

#include "battle/levels/LevelManager.h"
#include "battle/levels/LevelWithTank.h"
#include "data/DataManager.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(Fighter, engine::Component, tank)

DataUnitRef Fighter::OfLastBattle() {
  const auto battle = LevelManager::Instance()->currentLevel.as<LevelWithTank>();
  return battle ? battle->PlayersTank() : DataManager::Instance()->GetCurrentDataUnit();
}

void Fighter::onEnabled() {
  const DataUnitRef fought = OfLastBattle();
  tank->ShowTank(fought->type, fought->skin);
}
