#include "screens/results/Fighter.h"

#include "battle/levels/LevelManager.h"
#include "widgets/tanks/FigureUi.h"

DESCRIBE(Fighter, engine::Component, tank)

void Fighter::onEnabled() {
  const DataUnitRef fought = LevelManager::Instance()->PlayersTank();
  tank->ShowTank(fought->type, fought->skin);
}
